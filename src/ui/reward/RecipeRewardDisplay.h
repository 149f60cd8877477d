#pragma once

#include "model/Item.h"
#include "model/itemInfo/ItemInfoRecipe.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "zel/display/MSprite.h"
#include "zel/display/TransparentTouchButton.h"
#include "zel/ui/component/TmButton.h"

/// What the displays of a reward with recipes have in common: a title, a button that opens the list
/// of all that the recipes make, and one that closes. While that list is open the display is out of
/// its parent; when it is closed it removes itself.
class RecipeRewardDisplay : public MSprite {
 public:
  Ref<Text> tfTitle;
  Ref<TmButton> btnShowItems, closeBtn;
  QString titleAtDetailScene = "新しく製造できるようになったアイテム";

  Signal<> sigClose, sigTransitDetailScene, sigReturnFromDetailScene;

 protected:
  /// All but the recipes of the reward is passed over.
  explicit RecipeRewardDisplay(const std::vector<Ref<Item>>& bonus, bool noShowMakeInfo = false);

  template <class Frame>
  Ref<Frame> addFrame() {
    auto frame = addChild(make<Frame>());
    tfTitle = frame->tfTitle;
    btnShowItems = frame->btnShowItems;
    closeBtn = frame->closeBtn;
    listen();
    return frame;
  }
  void addDarkLayer();
  /// It is back in its parent, and its buttons work again.
  virtual void onReturned() {}

  std::vector<Ref<ItemInfoRecipe>> recipes_;  // by id
  Ref<TransparentTouchButton> dark_;

 private:
  void listen();
  void showItems();
  void close();

  bool noShowMakeInfo_;
};
