/*
 * Shows one material in a panel beside the grid, with its counts, its next bonus and the buttons
 * that suit the scene's mode. open() stores the material and its entry, and refresh() fills the
 * view from those two, so they must be set first. followRecord() runs the same refresh after
 * re-reading the donation, for instance when the scene becomes active again. Closing is reported
 * through `closed_`, which is replaced when the panel opens.
 */
#include "scenes/museum/MuseumInfoPanel.h"

#include "helper/item/ItemInfoUtil.h"
#include "helper/item/RecipeUtil.h"
#include "helper/wish/WishHelper.h"
#include "model/itemInfo/ItemInfoHatena.h"
#include "model/itemInfo/ItemInfoInternal.h"
#include "scenes/museum/MuseumBonusListScene.h"
#include "scenes/museum/modes/SelectDonatedItemMode.h"
#include "scenes/museum/modes/SelectHasItemMode.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/image/LoaderWrapperPool.h"
#include "ui/item/ItemDisplay.h"
#include "ui/item/ItemIconWithGuageButton.h"
#include "ui/material/HowToGetMaterialWindow.h"
#include "ui/reward/BonusItemDetailDisplay.h"
#include "util/TextFieldHelper.h"
#include "zel/core/Director.h"

MuseumInfoPanel::MuseumInfoPanel(MuseumScene& scene) : SlidingPanel(this), scene_(scene) {}

MuseumInfoPanel::~MuseumInfoPanel() = default;

void MuseumInfoPanel::setUp() {
  Container::setUp();
  setName("infoPanel");
  // An opening gets a fresh completer and the old one is abandoned, so whoever still waits for an
  // overtaken closing isn't told that it is done.
  sigOpen.add(this, [this] { std::exchange(closed_, {}).abandon(); });
  view_ = addChild(make<MuseumInfoPanelView>());
  iconButton_ = view_->iconPlace->addChild(make<ItemIconWithGuageButton>(Ref<ItemInfo>(), 140));
  $(iconButton_).name("itemIcon").onTouch(this, &MuseumInfoPanel::showMakeableItems);
  bonusItem_ = make<ItemDisplay>(Item::create(ItemInfoInternal::ID_MILE, 0));
  $(bonusItem_).name("bonusItem").onTouch(this, &MuseumInfoPanel::showBonusDetail);
  view_->bonusPlace->addChild(bonusItem_);
  bonusItem_->text()->set(&TextStyle::width, 226.);
  bonusItem_->text()->set(&TextStyle::shrink, true);
  wishHelper_ = keep(make<WishHelper>(&scene_, view_->btnAddWishlist, view_->btnRemoveWishlist,
                                      view_->btnEditWishlist));

  view_->btnPlaceBonus->sigTouch.add(this, &MuseumInfoPanel::showBonusDetail);
  view_->btnBonusList->sigTouch.add(this, &MuseumInfoPanel::showBonusList);
  view_->btnHowToGet->sigTouch.add(
      this, [this] { HowToGetMaterialWindow::show(Ref(&scene_), entry_->itemInfo()); });
  // The wishlist may have changed on another screen.
  scene_.sigSceneActive.add(this, &MuseumInfoPanel::followRecord);
}

// Coming and going.

void MuseumInfoPanel::open(const Ref<ItemInfoMaterial>& material,
                           const Ref<CheckableMuseumItem>& entry) {
  material_ = material;
  entry_ = entry;
  refresh();
  SlidingPanel::open(scene_);
}

// The listener keeps its own copy of the completer, so one left from an overtaken closing can't
// complete the future of a later one. It is hooked up before the slide begins, so that the end
// can't be missed.
Future<> MuseumInfoPanel::close() {
  // After the listener of the scene.
  if (isOpen()) sigClosed.addOnce(this, [closed = closed_] { closed.complete(); });
  SlidingPanel::close();
  return closed_.future();
}

void MuseumInfoPanel::followRecord() {
  // Before the first opening there is no `entry_` to read.
  if (!isOpen()) return;
  entry_->readDonation();
  refresh();
}

void MuseumInfoPanel::setTouchable(bool touchable) {
  auto set = [&](const auto& button) {
    // A hidden button has its area removed even when the panel is touchable, or it could take taps
    // where nothing is seen.
    touchable && button->visible() ? button->refreshTouchArea() : button->removeTouchArea();
  };
  set(iconButton_);
  set(bonusItem_);
  for (auto* button : {&view_->btnPlaceBonus, &view_->btnBonusList, &view_->btnDonate,
                       &view_->btnHowToGet, &view_->btnClose, &view_->btnAddWishlist,
                       &view_->btnRemoveWishlist, &view_->btnEditWishlist}) {
    set(*button);
  }
}

// What it shows.

void MuseumInfoPanel::refresh() {
  iconButton_->replaceItem(material_, entry_,
                           {.wrapper = scene_.itemIconLoaderPool()->iconOf(*material_)});
  showGauge(*iconButton_, *material_, entry_->donation->num);
  view_->ftfName->setText(material_->name);
  view_->tfType->setText(ItemInfoUtil::getMaterialTypeName(*material_));
  view_->tfNum->setText(QString::number(ItemInfoUtil::getHaveItemNum(*material_)));
  view_->tfDonateNum->setText(QString::number(entry_->donation->num));
  showNextBonus();

  // The mode is asked at each refresh, so it has to be current before the panel opens. Donating is
  // offered for held materials, the ways to get one for exhibits, and the wishlist for both.
  bool isHeld = scene_.isIn<SelectHasItemMode>(), isExhibit = scene_.isIn<SelectDonatedItemMode>();
  view_->btnDonate->setVisible(isHeld);
  view_->btnHowToGet->setVisible(isExhibit);
  isHeld || isExhibit ? wishHelper_->refreshVisibleButton(material_) : wishHelper_->hideButtons();
}

void MuseumInfoPanel::showGauge(ItemIconWithGuageButton& cell, const ItemInfoMaterial& material,
                                int donated, int selected) {
  // A `num` of zero or less means that no bonus is left. Donated and ticked pieces count together:
  // 3 given and 2 ticked towards 10 show 5 of 10.
  if (int needed = MuseumHelper::getNextBonus(material)->num; needed > 0) {
    cell.refreshMeter(donated + selected, needed);
  } else {
    donated > 0 ? cell.refreshMeter(-1, -1) : cell.refreshBlank();
  }
}

void MuseumInfoPanel::showNextBonus() {
  Ref<const MuseumBonus> next = MuseumHelper::getNextBonus(*material_);
  bool isLeft = next->num > 0 && next->bonus;
  bool isPlace = isLeft && (next->isMaterialDecoBonus() || next->isMaterialCaseBonus());
  bool isItem = isLeft && !isPlace;

  // Pieces still to give: a bonus at 10 with 7 given reads 3. The text is set even when nothing is
  // left, but then it is hidden.
  view_->tfNextNum->setText(QString("あと%1個").arg(next->num - entry_->donation->num));
  view_->tfNextNum->setVisible(isLeft);
  TextFieldAutoFontSizeHelper(view_->tfPlaceBonus)
      .setText(isPlace ? next->createDisplayText(*material_) : "なし");
  // The text and the item icon never show together. With no bonus left the text stays, reading なし.
  view_->tfPlaceBonus->setVisible(!isItem);
  view_->btnPlaceBonus->setVisible(isPlace);
  bonusItem_->setVisible(isItem);
  isItem ? bonusItem_->replaceItem(next->bonus) : bonusItem_->removeTouchArea();
}

// Where it leads.

void MuseumInfoPanel::showMakeableItems() {
  // A silhouette, as the scene's createItemInfoHatena() makes it, is known by its class.
  if (material_.as<ItemInfoHatenaMaterial>()) {
    TamveloDialog::showAlert("寄贈していないそざいです",
                             "このそざいを寄贈しないと、製造できるアイテムを確認できません。");
    return;
  }
  bool ignoreDuring = material_->materialType == ItemInfoMaterial::TYPE_LIMITED ||
                      material_->materialType == ItemInfoMaterial::TYPE_VALUABLES;
  RecipeUtil::transitMakeItemSceneByMaterial(material_, ignoreDuring);
}

void MuseumInfoPanel::showBonusDetail() {
  Ref<const MuseumBonus> next = MuseumHelper::getNextBonus(*material_);
  if (!next->bonus) return;
  BonusItemDetailDisplay::show("ボーナス", next->bonus, nullptr,
                               MuseumBonusListScene::detailOptions(*next, material_));
}

void MuseumInfoPanel::showBonusList() {
  if (material_->bonus.empty()) {
    TamveloDialog::showAlert("", material_->name + "を寄贈しても、ボーナスはもらえません。");
    return;
  }
  Director::pushScene(make<MuseumBonusListScene>(material_));
}
