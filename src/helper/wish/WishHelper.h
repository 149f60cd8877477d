#pragma once

#include "async/Future.h"
#include "model/itemInfo/ItemInfo.h"
#include "zel/ui/component/TmButton.h"

class ItemSelectableScene;
class Scene;
class WishNumComponent;

/// Runs the three buttons by which an item gets onto the player's wishlist, changes its count
/// there, and leaves it. A recipe stands for what it makes. The screen keeps the helper, and
/// refreshes it whenever it shows another item:
///
///     wishes_ = keep(make<WishHelper>(this, view->btnAdd, view->btnRemove, view->btnEdit));
///     wishes_->refreshVisibleButton(selectedInfo());
///
/// A button that has done its work stays dark until then, or until the player returns from another
/// screen; after a failed call it comes back.
class WishHelper : public Object {
 public:
  static constexpr int MaxKinds = 40;

  // For what is chosen on that screen, or for one item. There need be no button that adds.
  WishHelper(ItemSelectableScene* scene, Ref<TmButton> add, Ref<TmButton> remove,
             Ref<TmButton> edit);
  WishHelper(Ref<ItemInfo> info, Ref<TmButton> add, Ref<TmButton> remove, Ref<TmButton> edit);

  /// Shows the one that fits, if any. With `refuseHatena` none does for a question mark.
  void refreshVisibleButton(const Ref<ItemInfo>& info, bool refuseHatena = false);
  void hideButtons();

  Signal<> sigFailed;                           // a call for which no number was asked
  Signal<const Ref<ItemInfo>&> sigStartRemove;  // before the server answers
  Signal<const Ref<ItemInfo>&, const Ref<Item>&, int> sigChangeNum;  // to 0: it has left the list

  /// Tells the player when decorations and materials are still to come for him. False if so.
  static bool checkLevel(const Ref<ItemInfo>& info);

  // What the buttons do. Decorations and materials are wished for by number, and the player is
  // asked for it. False when he cancels, or may not.

  /// For other kinds it is true on the next turn, whatever the server will say.
  Future<bool> addWishlist(const Ref<ItemInfo>& info);
  Future<bool> editWishlist(const Ref<ItemInfo>& info);
  void removeWishlist(const Ref<ItemInfo>& info);

 protected:
  void setUp() override;

 private:
  Ref<Scene> screen() const;
  Ref<ItemInfo> currentInfo() const;
  Ref<Item> currentItem() const;
  void onTouch(TmButton* button, Future<bool> (WishHelper::*action)(const Ref<ItemInfo>&));
  void onRemove();
  Ref<WishNumComponent> openChooser(const Ref<ItemInfo>& info, int min);
  Future<bool> answerOf(WishNumComponent& chooser);
  void send(const AnyFuture& call, const QString& notice);

  WeakRef<ItemSelectableScene> scene_;
  Ref<ItemInfo> fixed_;
  Ref<TmButton> add_, remove_, edit_;
  Ref<ItemInfo> shown_;  // for which a button shows
};
