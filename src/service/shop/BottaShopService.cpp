#include "service/shop/BottaShopService.h"

#include "model/Master.h"
#include "platform/time/Clock.h"
#include "quorbi/model/Errors.h"

Future<Ref<BottaItems>> BottaShopService::getShop() {
  return upToDate([this] { return ask<Ref<BottaItems>>("getShop"); })
      .apply([this](const Ref<BottaItems>& shop) { *shop_ = shop; });
}

int BottaShopService::currentTolmiPrice() const {
  const std::vector<int>& prices = Master::miniMaster()->bottaShopPrices;
  if (prices.empty()) return 0;
  int last = static_cast<int>(prices.size()) - 1;
  return prices[std::clamp(player().bottaShopTolmiCounter.get(), 0, last)];
}

int BottaShopService::kmoneyRemainingCount() const {
  return DAILY_LIMIT_BUY_KMONEY - player().bottaShopKmoneyCounter.get();
}

bool BottaShopService::enableAdVideo() const {
  std::optional<DailyCounter>& freeDraws = player().bottaShopFreeCounter;
  return freeDraws && freeDraws->get() == 0;
}

Future<BottaShopService::Draw> BottaShopService::buy(const Ref<BottaItems>& shop,
                                                     BuyMethod buyMethod) {
  int price = buyMethod == BuyMethod::Kmoney ? currentKmoneyPrice() : currentTolmiPrice();
  const int method = static_cast<int>(buyMethod);
  auto store = [=, this, asked = Clock::now()](const Ref<ChangeValues>& changes) {
    applyChanges(changes);
    if (auto after = Json::read<Ref<BottaItems>>(changes->additional.toJson())) *shop_ = after;
    countDraw(buyMethod, asked);
    return Draw{changes, *shop_ ? *shop_ : shop};
  };
  // The draw itself changes the set and the price.
  return once<Ref<ChangeValues>>(make<JsonRpcRequest>("buy", shop, price, method), method)
      .apply(store)
      .onRefusal<Ref<BottaItems>>({Errors::SHOP_ITEM_CHANGED},
                                  [this](const Ref<BottaItems>& todays) {
                                    if (!todays) return;
                                    *shop_ = todays;
                                    sigShopItemChanged.dispatch(todays);
                                  });
}

void BottaShopService::countDraw(BuyMethod buyMethod, double asked) {
  switch (buyMethod) {
    case BuyMethod::Kmoney:
      return player().count(player().bottaShopKmoneyCounter, asked);
    case BuyMethod::Tolmi:
      return player().count(player().bottaShopTolmiCounter, asked);
    case BuyMethod::AdVideo:
      if (auto& freeDraws = player().bottaShopFreeCounter) player().count(*freeDraws, asked);
  }
}
