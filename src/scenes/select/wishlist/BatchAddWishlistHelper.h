#pragma once

#include "scenes/select/wishlist/BatchWishlistable.h"

class ItemIconButton;
class SelectItemBaseScene;

/// Lets the player tick items of a grid, on any of its pages, and puts them onto his wishlist or
/// takes them off with one call. The screen keeps it, from when its cells are built:
///
///     batch_ = keep(make<BatchAddWishlistHelper>(*this, *this));
///
/// It never ends the ticking itself: it tells the list, which does.
class BatchAddWishlistHelper : public Object {
 public:
  BatchAddWishlistHelper(SelectItemBaseScene& scene, BatchWishlistable& list)
      : scene_(scene), list_(list) {}

  void startSelecting();
  /// All ticks go, and the buttons.
  void finishSelecting();

  /// What the player is told when the server has refused some of the ids, each with its reason.
  static QString warningMessage(const std::map<int, QString>& warnings,
                                const std::vector<int>& sent);

 protected:
  void setUp() override;

 private:
  std::vector<Ref<TmButton>> allButtons() const;
  void hideAllButtons();
  void onRefreshCell(ItemIconButton* cell, const Ref<ItemInfo>& info, const Value& data);
  void check(ItemIconButton& cell, bool checked);
  void checkPage(bool checked);
  void refreshCheckAllButtons();
  /// Each as often as its count. Tells the player when there is none.
  std::vector<int> collectIds() const;
  void add();
  void remove();
  void setUnderWay(bool underWay);
  void complete();

  SelectItemBaseScene& scene_;
  BatchWishlistable& list_;
  bool isSelecting_ = false;
  bool isUnderWay_ = false;  // the call may outlast the busy screen
};
