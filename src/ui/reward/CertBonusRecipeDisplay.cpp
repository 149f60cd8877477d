/*
 * Lists what the recipes of a reward make, in a frame with two looks. One or two recipes also get
 * large icons; more use the other look, with eight entries at most and a line for the rest, so
 * eleven recipes end in a remainder of 3.
 */
#include "ui/reward/CertBonusRecipeDisplay.h"

#include "helper/ad/AdBannerManager.h"
#include "ui/item/ItemIcon.h"
#include "ui/reward/CertBonusItemsDisplay.h"
#include "zel/display/text/FTETextFieldBuilder.h"

namespace {

struct CertBonusRecipeView : ViewOf<CertBonusRecipeView> {
  static constexpr auto File = "ui/reward/recipes.svg";
  Part<Text> tfTitle{this, "tfTitle"};
  Part<TmButton> btnShowItems{this, "btnShowItems"}, closeBtn{this, "closeBtn"};
  Part<Node> few{this, "few"}, many{this, "many"};
};

}  // namespace

void CertBonusRecipeDisplay::setUp() {
  RecipeRewardDisplay::setUp();
  if (bgDark_) addDarkLayer();
  auto frame = addFrame<CertBonusRecipeView>();
  tfTitle->setMultiline(true);
  tfTitle->set(&TextStyle::leading, 6);
  // An overlap of 50 lifts the button by 32, as 18 of it are not counted.
  if (double overlap = AdBannerManager::instance().bottomBannerOverlapHeight(); overlap > 0) {
    btnShowItems->setY(btnShowItems->y() - (overlap - 18));
  }

  constexpr int Shown = 8;
  int count = int(recipes_.size());
  bool few = count <= 2;
  frame->few->setVisible(few);
  frame->many->setVisible(!few);
  auto list = $(make<CertBonusItemsDisplay>()).y(200).addTo(this);
  for (int i = 0; i < std::min(count, Shown); ++i) {
    Ref<ItemInfo> made = recipes_[i]->makeItemInfo();
    // A recipe without a known product is listed under its own name.
    list->add(made, (made ? made.get() : recipes_[i].get())->name);
    // The icons are 112 wide and 132 apart, centred on 480: one stands at 424, two at 358 and 490.
    if (few) $(make<ItemIcon>(made, 112)).pos(424 + 66 * (2 * i + 1 - count), 262).addTo(this);
  }
  if (count > Shown) {
    FTETextFieldBuilder::build(QString("ほか%1点").arg(count - Shown))
        .width(180)
        .color(0xFFFFFF)
        .pos(770, 456)
        .addTo(this);
  }
}

// The owner is about to close this display, so no tap may reach it in between.
void CertBonusRecipeDisplay::onReturned() {
  if (!autoClose_) return;
  if (dark_) dark_->removeTouchArea();
  btnShowItems->removeTouchArea();
  closeBtn->removeTouchArea();
}
