#pragma once

#include "platform/base/Object.h"

class QuorbiRpc;
struct Setting;

class AbstractPurchaseService;
class AnniversaryService;
class AtelierService;
class BottaShopService;
class CacheService;
class CampaignService;
class DateService;
class DebugService;
class DecoService;
class FourkomaService;
class GiftCodeService;
class HistoryService;
class LoaderService;
class MasterService;
class MedalShopService;
class MessageService;
class MuseumService;
class PartyService;
class RecruitService;
class RewardService;
class RoomContestService;
class ShopService;
class SlotService;
class TravelService;
class UserDataService;
class Valentine2018Service;
class VipShopService;
class VisitorHistoryService;
class WorkService;

/// All services of the game. There is one of each for the whole program, and the rest of the game
/// reaches them by short names. The header of a service brings its name along:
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

  Ref<UserDataService> userDataService;
  Ref<MasterService> masterService;
  Ref<DateService> dateService;
  Ref<ShopService> shopService;
  Ref<VipShopService> vipShopService;
  Ref<MedalShopService> medalShopService;
  Ref<DebugService> debugService;
  Ref<WorkService> workService;
  Ref<TravelService> travelService;
  Ref<AtelierService> atelierService;
  Ref<AnniversaryService> anniversaryService;
  Ref<LoaderService> loaderService;
  Ref<CacheService> cacheService;
  Ref<MessageService> messageService;
  Ref<VisitorHistoryService> visitorHistoryService;
  Ref<HistoryService> historyService;
  Ref<FourkomaService> fourkomaService;
  Ref<SlotService> slotService;
  Ref<AbstractPurchaseService> purchaseService;
  Ref<GiftCodeService> giftCodeService;
  Ref<DecoService> decoService;
  Ref<CampaignService> campaignService;
  Ref<RecruitService> recruitService;
  Ref<RewardService> rewardService;
  Ref<RoomContestService> roomContestService;
  Ref<Valentine2018Service> valentine2018Service;
  Ref<PartyService> partyService;
  Ref<MuseumService> museumService;
  Ref<BottaShopService> bottaService;

  ~Services() override;

 private:
  void makeServices();
};

UserDataService& $userData();
MasterService& $master();
DateService& $date();
ShopService& $shop();
VipShopService& $vipShop();
MedalShopService& $medalShop();
DebugService& $debug();
WorkService& $work();
TravelService& $travel();
AtelierService& $atelier();
LoaderService& $loader();
CacheService& $cache();
MessageService& $message();
VisitorHistoryService& $visitorHistory();
HistoryService& $history();
FourkomaService& $fourkoma();
AbstractPurchaseService& $purchase();
GiftCodeService& $giftCode();
DecoService& $deco();
CampaignService& $campaign();
RecruitService& $recruit();
RewardService& $reward();
RoomContestService& $roomContest();
Valentine2018Service& $v2018();
PartyService& $party();
MuseumService& $museum();
BottaShopService& $botta();
