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
  auto drawnBy = [shop](const ChangeValues& changes) {
    auto isGot = [&](const BottaItem& item) { return hasGot(item.itemInfoId)(changes); };
    return std::ranges::find_if(shop->items, isGot);
  };
  auto isDrawn = [=](const ChangeValues& changes) { return drawnBy(changes) != shop->items.end(); };
  auto request = make<JsonRpcRequest>("buy", shop, price, static_cast<int>(buyMethod));
  // The draw itself changes the set and the price.
  auto deed = make<JsonRpcRequest>("buy", static_cast<int>(buyMethod));
  auto draw = [=, this] {
    request->key = deed->key;
    return postWithAuth<Ref<ChangeValues>>(request).apply(
        [=, this, asked = Clock::now()](const Ref<ChangeValues>& changes) {
          applyChanges(changes);
          if (auto after = Json::read<Ref<BottaItems>>(changes->additional.toJson()))
            *shop_ = after;
          countDraw(buyMethod, asked);
          return Draw{changes, *shop_ ? *shop_ : shop};
        });
  };
  auto findDraw = [=, this](const Ref<ChangeValues>& found) {
    return Draw{found, *shop_ ? *shop_ : shop};
  };
  return once<Draw>(isDrawn, deed, draw, findDraw)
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
