#include "service/activity/AtelierService.h"

#include "model/Master.h"
#include "quorbi/model/Errors.h"

namespace {

int timesMade(int itemInfoId) {
  Ref<Item> item = UserData::viewer()->getItem(itemInfoId);
  return item ? item->makeNum : 0;
}

}  // namespace

template <class T>
Future<T> AtelierService::inSync(const RemoteCall<T>& remote) {
  return resyncing(
      remote, &UserData::makeItem,
      {Errors::MAKING, Errors::NOT_MAKING, Errors::MAKE_ENDED, Errors::NOT_MAKE_ENDED});
}

Future<MakeItem> AtelierService::startMakeItem(const ItemInfoRecipe& recipe) {
  const int productId = recipe.makeItemId;
  auto isBegun = [id = recipe.id, isMade = hasGot(productId)](const ChangeValues& changes) {
    return player().makeItem.recipeId == id || isMade(changes);
  };
  auto follow = [=, this, times = timesMade(productId) + 1](const MakeItem& making,
                                                            const Ref<ChangeValues>& changes) {
    if (making.recipeId != ItemInfoRecipe::ID_NO_RECIPE) {
      checkEnd();
    } else {
      player().getOrCreateItem(productId)->makeNum = times;
      *tmpChangeValues_ = changes;
    }
    return making;
  };
  return inSync(changeOnce(isBegun, &UserData::makeItem, "startMakeItem", recipe.id).apply(follow));
}

Future<MakeItem> AtelierService::shortenMakeItem() {
  auto isDone = [](const ChangeValues& changes) {
    return changes.availableShortenMakeItem.isValid();
  };
  return inSync(changeOnce(isDone, &UserData::makeItem, "shortenMakeItem")
                    .apply([this](const MakeItem& making, const Ref<ChangeValues>&) {
                      awaitEnd();
                      return making;
                    }));
}

Future<MakeItem> AtelierService::cancelMakeItem() {
  return inSync(changeOnce(isOver(), &UserData::makeItem, "cancelMakeItem")
                    .apply([this](const MakeItem& making, const Ref<ChangeValues>&) {
                      checkEnd();
                      return making;
                    }));
}

template <class... Args>
AtelierService::Outcome AtelierService::complete(const QString& method, const Args&... args) {
  auto recipe = player().makeItem.recipeInfo();
  int times = recipe ? timesMade(recipe->makeItemId) + 1 : 0;
  auto store = [=](const MakeItem&, const Ref<ChangeValues>& changes) {
    if (recipe) player().getOrCreateItem(recipe->makeItemId)->makeNum = times;
    logSpending(*changes, "製造即時完了");
  };
  return inSync(changeOnce(isOver(), &UserData::makeItem, method, args...).apply(store));
}

AtelierService::Outcome AtelierService::completeMakeItem() {
  return complete("completeMakeItem");
}

AtelierService::Outcome AtelierService::completeMakeItemImmediately(int verifyKmoney) {
  return complete("completeMakeItemImmediately", verifyKmoney);
}

AtelierService::Changes AtelierService::discardMaterials(const std::vector<int>& materialIds) {
  return inSync(changeOnce(hasSpent(materialIds), "discardMaterials", materialIds));
}

bool AtelierService::isExpandMaterialNumAvailable() const {
  constexpr int LargestBag = 100;
  return player().maxMaterialNum < LargestBag;
}

AtelierService::Changes AtelierService::expandMaxMaterialNum() {
  auto isDone = [](const ChangeValues& changes) { return changes.maxMaterialNum.add > 0; };
  return changeOnce(isDone, "expandMaxMaterialNum", Master::versions()->expandMaxMaterialNumCost())
      .apply([](const Ref<ChangeValues>& changes) { logSpending(*changes, "そざい所持枠拡張"); });
}

std::optional<QDateTime> AtelierService::endDate() const {
  return player().isMaking() ? std::optional(player().makeItem.endDate) : std::nullopt;
}
