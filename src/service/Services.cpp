/*
 * Builds the one set of services and makes it reachable through the short names. `init` sets up
 * the client first, puts the registry in place and then has `makeServices` create, wire and set up
 * the services in the order of the `SERVICES` list. The same list, expanded with `REACH`, gives
 * the functions such as `$shop()`, which go through `instance()` and so need `init` to have run.
 */
#include "service/Services.h"

#include "model/aliases/RecordAliases.h"
#include "model/itemInfo/ItemInfo.h"
#include "model/player/UserData.h"
#include "quorbi/Quorbi.h"
#include "quorbi/QuorbiLogger.h"
#include "service/AnniversaryService.h"
#include "service/CacheService.h"
#include "service/CampaignService.h"
#include "service/DateService.h"
#include "service/DebugService.h"
#include "service/FourkomaService.h"
#include "service/GiftCodeService.h"
#include "service/HistoryService.h"
#include "service/LoaderService.h"
#include "service/MasterService.h"
#include "service/MessageService.h"
#include "service/PartyService.h"
#include "service/RecruitService.h"
#include "service/RewardService.h"
#include "service/RoomContestService.h"
#include "service/UserDataService.h"
#include "service/Valentine2018Service.h"
#include "service/VisitorHistoryService.h"
#include "service/activity/AtelierService.h"
#include "service/activity/TravelService.h"
#include "service/activity/WorkService.h"
#include "service/deco/DecoService.h"
#include "service/museum/MuseumService.h"
#include "service/purchase/AndroidPurchaseService.h"
#include "service/purchase/DebugPurchaseService.h"
#include "service/purchase/IosPurchaseService.h"
#include "service/shop/BottaShopService.h"
#include "service/shop/MedalShopService.h"
#include "service/shop/ShopService.h"
#include "service/shop/SlotService.h"
#include "service/shop/VipShopService.h"
#include "zel/core/GlobalErrorUtil.h"
#include "zel/time/GameClock.h"
#include "zel/util/OsUtil.h"

namespace {

Ref<Services>& registry() {
  static Ref<Services> services;
  return services;
}

Ref<AbstractPurchaseService> makePurchaseService() {
  if (OsUtil::isAndroid()) return make<AndroidPurchaseService>();
  if (OsUtil::isIos()) return make<IosPurchaseService>();
  return make<DebugPurchaseService>();
}

}  // namespace

Ref<Services> Services::init(const Setting& setting) {
  // The comma expression in a static's initializer registers the aliases once, even if `init` runs
  // again.
  static const bool registered = (RecordAliases::registerAll(), ItemInfo::registerAliases(), true);
  Q_UNUSED(registered);
  Setting known = setting;
  // Handed over as a function, so the id is that of whoever is the viewer when it is called.
  known.userId = [] { return UserData::viewer()->id; };
  Quorbi::init(known);
  // The registry is filled before `makeServices` runs, because a service may already use a short
  // name while it is set up.
  registry() = make<Services>();
  registry()->makeServices();
  GameClock::setSource([] { return $date().getDate(); });
  GlobalErrorUtil::setSender(
      [](const Value& report) { Quorbi::current()->logger->error("", report); });
  return registry();
}

const Ref<Services>& Services::instance() {
  return registry();
}

/// Who still waits for the store's word on a purchase holds its service, and that the store.
Services::~Services() {
  if (purchaseService) purchaseService->dispose();
}

void Services::makeServices() {
  // Both pointers lead to the same object, seen as two of its base classes. They are noted while
  // the concrete type is still known.
  std::vector<std::pair<QuorbiRpc*, TamveloService*>> unwired;
  auto add = [&]<class T>(Ref<T>& service) {
    // This class stands for one of three, chosen by the platform, so it can't be made from the
    // list's own type.
    if constexpr (std::is_same_v<T, AbstractPurchaseService>) {
      service = makePurchaseService();
    } else {
      service = make<T>();
    }
    if constexpr (std::is_base_of_v<TamveloService, T>) {
      unwired.emplace_back(service.get(), service.get());
    }
  };
#define ADD(Class, member, shortName) add(member);
  SERVICES(ADD)
#undef ADD

  for (auto [remote, service] : unwired) {
    // This second pass starts when all services exist, so that `setServices` can reach the others.
    wire(remote);
    service->setServices(this);
  }
}

void Services::wire(QuorbiRpc* service) {
  Quorbi::current()->wire(service, "tamvelo/");
}

#define REACH(Class, member, shortName)   \
  Class& shortName() {                    \
    return *Services::instance()->member; \
  }
SERVICES(REACH)
#undef REACH
