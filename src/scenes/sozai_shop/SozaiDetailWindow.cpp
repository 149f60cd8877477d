/*
 * Fills a window with one material's name, icon and owned count, wires its wish and recipe
 * buttons, and opens it modally over whichever scene is running. The content is set once, when the
 * window opens, and the recipe button's handler captures the material, so the caller has nothing
 * to keep.
 */
#include "scenes/sozai_shop/SozaiDetailWindow.h"

#include "helper/item/ItemInfoUtil.h"
#include "helper/item/RecipeUtil.h"
#include "helper/wish/WishHelper.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "ui/item/ItemIcon.h"
#include "ui/window/ModalLayer.h"
#include "zel/core/Director.h"

class SozaiDetailWindowView : public ViewOf<SozaiDetailWindowView> {
 public:
  static constexpr auto File = "sozai_shop/detail.svg";

  Part<Text> ftfName{this, "ftfName"}, tfHasNum{this, "tfHasNum"};
  Part<Container> iconPlace{this, "iconPlace"};
  Part<TmButton> btnAddWishlist{this, "btnAddWishlist"},
      btnRemoveWishlist{this, "btnRemoveWishlist"}, btnEditWishlist{this, "btnEditWishlist"},
      btnMakableItem{this, "btnMakableItem"}, btnClose{this, "btnClose"};
};

void SozaiDetailWindow::show(const Ref<ItemInfo>& material) {
  auto view = make<SozaiDetailWindowView>();
  view->ftfName->setText(material->name);
  view->tfHasNum->setText(QString("%1個").arg(ItemInfoUtil::getHaveItemNum(*material)));
  view->iconPlace->addChild(make<ItemIcon>(material, 120));
  // The view keeps the helper because nothing else here holds it, while the three wish buttons it
  // was given stay in use until the window closes.
  view->keep(make<WishHelper>(material, view->btnAddWishlist.ref(), view->btnRemoveWishlist.ref(),
                              view->btnEditWishlist.ref()))
      ->refreshVisibleButton(material);
  view->btnMakableItem->sigTouch.add(
      view.get(), [material] { RecipeUtil::transitMakeItemSceneByMaterial(material); });

  auto layer = ModalLayer::open(Director::runningScene(), view);
  layer->closeOn(*view->btnClose);
  layer->closeOnPane();
}
