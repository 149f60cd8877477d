/*
 * Sends the atelier's calls and does what has to follow once their answers are in the player's
 * record. Calls about making go through `inSync`, so that a refusal can correct the record as
 * well. The wait for the end rests on `endDate`, which reads the stored `makeItem`; whatever
 * changes that has to run `checkEnd` or `awaitEnd` afterwards to set the timer anew.
 */
#include "service/activity/AtelierService.h"

#include "model/Master.h"
#include "quorbi/model/Errors.h"

template <class T>
Future<T> AtelierService::inSync(const RemoteCall<T>& remote) {
  return resyncing(
      remote, &UserData::makeItem,
      {Errors::MAKING, Errors::NOT_MAKING, Errors::MAKE_ENDED, Errors::NOT_MAKE_ENDED});
}

Future<MakeItem> AtelierService::startMakeItem(const ItemInfoRecipe& recipe) {
  // The product's id is copied, since `recipe` is a reference that may be gone when the answer
  // comes.
  auto follow = [this, productId = recipe.makeItemId](const MakeItem& making,
                                                      const Ref<ChangeValues>& changes) {
    if (making.recipeId != ItemInfoRecipe::ID_NO_RECIPE) {
      checkEnd();
    } else {
      // No completing call will follow for an item made at once, so it is counted here.
      ++player().getOrCreateItem(productId)->makeNum;
      *tmpChangeValues_ = changes;
    }
    return making;
  };
  return inSync(changeOnce(&UserData::makeItem, "startMakeItem", recipe.id).apply(follow));
}

Future<MakeItem> AtelierService::shortenMakeItem() {
  return inSync(changeOnce(&UserData::makeItem, "shortenMakeItem")
                    .apply([this](const MakeItem& making, const Ref<ChangeValues>&) {
                      // With no time left this notes the end as known, so a later `checkEnd`
                      // doesn't tell of it either.
                      awaitEnd();
                      return making;
                    }));
}

Future<MakeItem> AtelierService::cancelMakeItem() {
  return inSync(changeOnce(&UserData::makeItem, "cancelMakeItem")
                    .apply([this](const MakeItem& making, const Ref<ChangeValues>&) {
                      // When nothing is being made any more, `endDate` is empty: the timer stops
                      // and no end is told.
                      checkEnd();
                      return making;
                    }));
}

AtelierService::Outcome AtelierService::complete(const Ref<JsonRpcRequest>& request) {
  // The recipe is looked up before the call, because the answer replaces `makeItem`.
  auto store = [recipe = player().makeItem.recipeInfo()](const MakeItem&,
                                                         const Ref<ChangeValues>& changes) {
    if (recipe) ++player().getOrCreateItem(recipe->makeItemId)->makeNum;
    // Without a change in K-money nothing is logged, so both ways of completing can share this.
    logSpending(*changes, "製造即時完了");
  };
  return inSync(changeOnce(&UserData::makeItem, request, request->method()).apply(store));
}

AtelierService::Outcome AtelierService::completeMakeItem() {
  return complete(make<JsonRpcRequest>("completeMakeItem"));
}

AtelierService::Outcome AtelierService::completeMakeItemImmediately(int verifyKmoney) {
  // The price falls as time goes by.
  return complete(make<JsonRpcRequest>("completeMakeItemImmediately", verifyKmoney));
}

AtelierService::Changes AtelierService::discardMaterials(const std::vector<int>& materialIds) {
  return inSync(changeOnce("discardMaterials", materialIds));
}

bool AtelierService::isExpandMaterialNumAvailable() const {
  constexpr int LargestBag = 100;
  // At 99 the bag can still grow, at 100 no more.
  return player().maxMaterialNum < LargestBag;
}

AtelierService::Changes AtelierService::expandMaxMaterialNum() {
  return changeOnce("expandMaxMaterialNum", Master::versions()->expandMaxMaterialNumCost())
      .apply([](const Ref<ChangeValues>& changes) { logSpending(*changes, "そざい所持枠拡張"); });
}

std::optional<QDateTime> AtelierService::endDate() const {
  return player().isMaking() ? std::optional(player().makeItem.endDate) : std::nullopt;
}
