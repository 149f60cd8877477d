#pragma once

#include "platform/base/Object.h"

class QuorbiRpc;
struct Setting;

/// All services: the class, what holds it in `Services`, and the short name by which the rest of
/// the game reaches it. A new one is a line here, and `Services.cpp` includes its header.
#define SERVICES(ONE)                                                \
  ONE(UserDataService, userDataService, $userData)                   \
  ONE(MasterService, masterService, $master)                         \
  ONE(DateService, dateService, $date)                               \
  ONE(ShopService, shopService, $shop)                               \
  ONE(VipShopService, vipShopService, $vipShop)                      \
  ONE(MedalShopService, medalShopService, $medalShop)                \
  ONE(DebugService, debugService, $debug)                            \
  ONE(WorkService, workService, $work)                               \
  ONE(TravelService, travelService, $travel)                         \
  ONE(AtelierService, atelierService, $atelier)                      \
  ONE(AnniversaryService, anniversaryService, $anniversary)          \
  ONE(LoaderService, loaderService, $loader)                         \
  ONE(CacheService, cacheService, $cache)                            \
  ONE(MessageService, messageService, $message)                      \
  ONE(VisitorHistoryService, visitorHistoryService, $visitorHistory) \
  ONE(HistoryService, historyService, $history)                      \
  ONE(FourkomaService, fourkomaService, $fourkoma)                   \
  ONE(SlotService, slotService, $slot)                               \
  ONE(AbstractPurchaseService, purchaseService, $purchase)           \
  ONE(GiftCodeService, giftCodeService, $giftCode)                   \
  ONE(DecoService, decoService, $deco)                               \
  ONE(CampaignService, campaignService, $campaign)                   \
  ONE(RecruitService, recruitService, $recruit)                      \
  ONE(RewardService, rewardService, $reward)                         \
  ONE(RoomContestService, roomContestService, $roomContest)          \
  ONE(Valentine2018Service, valentine2018Service, $v2018)            \
  ONE(PartyService, partyService, $party)                            \
  ONE(MuseumService, museumService, $museum)                         \
  ONE(BottaShopService, bottaService, $botta)

#define DECLARE(Class, member, shortName) \
  class Class;                            \
  Class& shortName();
SERVICES(DECLARE)
#undef DECLARE

/// There is one of each service for the whole program. The header of a service brings its short
/// name along:
///
///     #include "service/shop/ShopService.h"
///     $shop().getShop().then(this, &ShopScene::show);
class Services : public Object {
 public:
  /// Makes the platform's client and then the services. Call it once, at the start, before anything
  /// asks for a service.
  static Ref<Services> init(const Setting& setting);
  static const Ref<Services>& instance();

  /// Gives a service its address among those of the game, and the player's login.
  void wire(QuorbiRpc* service);

#define HOLD(Class, member, shortName) Ref<Class> member;
  SERVICES(HOLD)
#undef HOLD

  ~Services() override;

 private:
  void makeServices();
};
