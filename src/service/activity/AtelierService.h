#pragma once

#include "service/activity/ActivityService.h"

/// The atelier, which makes things from materials, and the bag that holds those. The player's
/// record has what is being made, as `makeItem`; each call has stored that, and applied its
/// changes, before the caller hears of it.
class AtelierService : public ActivityService {
 public:
  using Outcome = Future<WithChanges<MakeItem>>;

  QString name() const override { return "atelier"; }

  /// When the record that comes has no recipe, the server has made the item at once.
  Future<MakeItem> startMakeItem(const ItemInfoRecipe& recipe);
  /// What such a start has changed, for the screen that shows the result. It is there once.
  Ref<ChangeValues> takeTmpChangeValues() { return std::exchange(*tmpChangeValues_, nullptr); }

  /// For a video. When no time is left after that, `sigEndMakeItem` stays silent: the caller moves
  /// on by himself.
  Future<MakeItem> shortenMakeItem();
  Future<MakeItem> cancelMakeItem();

  /// The item is ready, and waits to be taken.
  Signal<const MakeItem&> sigEndMakeItem;
  Outcome completeMakeItem();
  /// Before its time, at the price that the player was shown.
  Outcome completeMakeItemImmediately(int verifyKmoney);

  /// One piece for each id.
  Changes discardMaterials(const std::vector<int>& materialIds);
  bool isExpandMaterialNumAvailable() const;
  /// Sends the regular price, also where the server charges less.
  Changes expandMaxMaterialNum();

  /// For whoever has changed the player's `makeItem` himself.
  void updateMakeItemEndScheduler() { checkEnd(); }

 protected:
  std::optional<QDateTime> endDate() const override;
  Future<> fetch() override { return fetchInto(&UserData::makeItem, "getMakeItem"); }
  void tellEnd() override { sigEndMakeItem.dispatch(MakeItem(player().makeItem)); }
  /// Whatever else he pays for here has nothing to do with what is being made.
  QString standing(const QString& method) const override {
    static const QStringList making{"startMakeItem", "shortenMakeItem", "cancelMakeItem",
                                    "completeMakeItem", "completeMakeItemImmediately"};
    return making.contains(method) ? ActivityService::standing(method) : QString();
  }

 private:
  template <class T>
  Future<T> inSync(const RemoteCall<T>& remote);
  Outcome complete(const Ref<JsonRpcRequest>& request);

  PerPlayer<Ref<ChangeValues>> tmpChangeValues_;
};
