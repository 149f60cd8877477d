/*
 * Fills the atelier's sliding panel with one recipe: what it makes, its materials, when it would
 * be done, how many more may be made and the wishlist buttons. setUp() makes the icons empty, and
 * refresh() fills them with the help of the scene's icon pool. open() fills the panel before it
 * slides in, and also renews one that is open already.
 */
#include "scenes/atelier/AtelierInfoPanel.h"

#include "helper/wish/WishHelper.h"
#include "model/DebugConfig.h"
#include "model/player/UserData.h"
#include "scenes/select/SelectItemBaseScene.h"
#include "ui/image/LoaderWrapperPool.h"
#include "ui/material/MaterialComponent.h"
#include "util/Development.h"
#include "util/DisplayStringUtil.h"
#include "zel/time/GameClock.h"

AtelierInfoPanel::AtelierInfoPanel() : RecipeSheet(this), SlidingPanel(this) {}

AtelierInfoPanel::~AtelierInfoPanel() = default;

void AtelierInfoPanel::setUp() {
  ViewOf::setUp();
  setName("infoPanel");
  itemIconButton_ = iconPlace->addChild(make<ItemIconButton>(Ref<ItemInfo>(), 120));
  $(itemIconButton_).name("itemIcon").onTouch(this, [this] { sigTouchPreview.dispatch(); });
  materialComponent_ = materialPlace->addChild(make<MaterialComponent>());
  $(materialComponent_).name("materials").onTouch(this, [this] { sigTouchMaterial.dispatch(); });
  if (Development::current() && (DebugConfig::rapidPlay() || DebugConfig::isTestPlay)) {
    btnAddMaterials_ = Development::current()->addMaterialsButton(
        *this, [this] { return itemIconButton_->itemInfo()->name; });
  }
}

void AtelierInfoPanel::open(SelectItemBaseScene& scene, const ItemInfoRecipe& recipe) {
  refresh(scene, recipe);
  SlidingPanel::open(scene);
}

void AtelierInfoPanel::setTouchable(bool touchable) {
  // A new button has to be listed below too, or it would keep its touch area when the others lose
  // theirs.
  auto set = [&](const auto& button) {
    touchable ? button->refreshTouchArea() : button->removeTouchArea();
  };
  set(itemIconButton_);
  set(materialComponent_);
  if (btnAddMaterials_) set(btnAddMaterials_);
  for (auto* button :
       {&btnMake, &btnClose, &btnAddWishlist, &btnRemoveWishlist, &btnEditWishlist}) {
    set(*button);
  }
}

void AtelierInfoPanel::refresh(SelectItemBaseScene& scene, const ItemInfoRecipe& recipe) {
  Ref<ItemInfo> made = recipe.makeItemInfo();
  const Ref<LoaderWrapperPool>& pool = scene.itemIconLoaderPool();
  itemIconButton_->replaceItem(made, scene.selectedData(), {.wrapper = pool->iconOf(*made)});
  materialComponent_->refreshIcons(recipe.needItems, pool);

  showRecipe(recipe, DisplayStringUtil::date_MDYHMM);
  // Counted as if the making began now: 90 minutes give 60 * 90 = 5400 seconds. 60LL does the sum
  // in 64 bits.
  QDateTime end = GameClock::now().addSecs(60LL * recipe.reduceNeedMin());
  tfCompleteTime->setText(DisplayStringUtil::date_MDYHMM(end) + "完了");
  tfCompleteTime->setVisible(tfAlert->text().isEmpty());
  int left = recipe.availableTimes - UserData::viewer()->makeItem.getRecipeUseCount(recipe);
  // Zero stands for no limit. The text below would then say that nothing is left, but it lies in
  // this hidden container. With 3 allowed and 1 used, left is 2.
  alertMakableNumText->setVisible(recipe.availableTimes > 0);
  tfMakableNum->setText(left > 0 ? QString("あと%1個 製造できます").arg(left)
                                 : "もう製造できません");

  // Made at the first filling, as it needs the scene, and kept from then on, so a panel belongs to
  // the scene that first opened it.
  if (!wishHelper_) {
    wishHelper_ =
        keep(make<WishHelper>(&scene, btnAddWishlist, btnRemoveWishlist, btnEditWishlist));
  }
  wishHelper_->refreshVisibleButton(made);
}
