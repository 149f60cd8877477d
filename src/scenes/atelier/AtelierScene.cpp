/*
 * Runs the atelier as a chain of modes, one current at a time: the list, a recipe shown directly,
 * a making under way and its completion. onActive() chooses the first mode, and from then on
 * changeMode() leaves the old one, sees to the tutorial's pointers and enters the new one. A mode
 * outlasts a visit to another screen, so a return first catches up with what may have changed
 * there. Shared helpers, such as the dark pane and the material pack's button, live here and not
 * in the modes.
 */
#include "scenes/atelier/AtelierScene.h"

#include "helper/item/AtelierSignalHandler.h"
#include "helper/player/DecoTutorialStatus.h"
#include "helper/shop/VipShopUtil.h"
#include "helper/system/MusicUtil.h"
#include "model/shop/VipShop.h"
#include "scenes/atelier/AtelierInfoPanel.h"
#include "scenes/atelier/GuestWishInfoPanel.h"
#include "scenes/atelier/ItemParameterPanel.h"
#include "scenes/atelier/MaterialPackButton.h"
#include "scenes/atelier/modes/CategoryListMode.h"
#include "scenes/atelier/modes/CompleteMode.h"
#include "scenes/atelier/modes/DirectRecipeMode.h"
#include "scenes/atelier/modes/MakingMode.h"
#include "scenes/select/wishlist/BatchAddWishlistHelper.h"
#include "scenes/shop/vip/PopupItemPack.h"
#include "ui/guide/TutorialFingerLeft.h"
#include "ui/guide/TutorialFingerRight.h"
#include "ui/level/AtelierLevelComponent.h"
#include "ui/reward/CertInfoPanel.h"
#include "util/DisplayStringUtil.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"
#include "zel/display/TransparentTouchButton.h"
#include "zel/sound/XSoundManager.h"

AtelierScene::AtelierScene() = default;

AtelierScene::~AtelierScene() = default;

void AtelierScene::initialize() {
  // Opened without a recipe, the scene leaves this null and starts by the state of the making.
  if (data.isMap()) directShowRecipe_ = elementAs<ItemInfoRecipe>(data["recipe"]);
  hasLimitedRecipes_ = !Master::findAvailableRecipe(/*limitedOnly=*/true).empty();
  bgm_ = loadSound("sound/bgm/atelier.mp3");
  XSoundManager::playBgm(bgm_);

  view_ = initializeGrid(make<AtelierSceneView>());
  initializeRecipes();
  levelComponent_ = keep(make<AtelierLevelComponent>(
      *this, LevelComponent::Parts{view_->ctfLevel, view_->ctfLevelMeter, view_->meterLevel}));
  UserData& player = *UserData::viewer();
  view_->ctfTolmi->setValue(player.tolmi);
  view_->ctfKmoney->setValue(player.kmoney);
  player.sigChangeValues.add(this, [this](const Ref<ChangeValues>& changes, const Ref<UserData>&) {
    refreshMoney(*changes);
  });

  // Once, so that a second touch while the scene goes can't pop the one below.
  view_->closeBtn->sigTouch.addOnce(this, [] { Director::popScene(); });
  view_->btnAddKMoney->sigTouch.add(this, &AtelierScene::openKmoneyShop);
  sigSceneActive.add(this, &AtelierScene::onActive);
  sigSceneDeactive.add(this, &AtelierScene::onDeactive);
}

void AtelierScene::finalize() {
  // currentMode_ is null before leave() runs, so nothing called from there takes the old mode for
  // the current one. This comes before the base class finalizes, while the scene is still whole
  // for the mode.
  if (currentMode_) std::exchange(currentMode_, nullptr)->leave();
  SelectItemBaseScene::finalize();
  // These may be off the stage, and then wouldn't end with it.
  if (infoPanel_) infoPanel_->dispose();
  if (materialPackButton_) materialPackButton_->dispose();
  if (bgm_) bgm_->dispose();
}

void AtelierScene::onActive() {
  // This signal is shared by the whole program, so onDeactive() has to take the listener off
  // again, or touches on a screen above would reach this one.
  TouchManager::sigUp.add(this, &AtelierScene::touchBg);
  AtelierSignalHandler::atelierScene = this;
  refreshProgress();
  // The flag skips the check for one activation and is cleared by being read. A making that has
  // ended sets CompleteMode here, and so goes ahead of a recipe to be shown directly.
  if (!std::exchange(skipTransitCompleteModeWhenSceneActive, false)) completeIfEnded();
  if (currentMode_) return;
  if (!directShowRecipe_) return showMaking();
  changeMode(make<DirectRecipeMode>(*this, directShowRecipe_));
}

void AtelierScene::onDeactive() {
  TouchManager::sigUp.remove(this, &AtelierScene::touchBg);
  AtelierSignalHandler::atelierScene = {};
}

/// Another atelier above this one, or the K-money shop, may have completed a making.
void AtelierScene::refreshProgress() {
  // A level-up that counts just now leads to another screen and back.
  if (currentMode_ && currentMode_->isBusy()) return;
  levelComponent_->showPresent();
  if (!infoPanel_ || !infoPanel_->isOpen()) return;
  // Filling the open panel again brings its counts and times up to date. A recipe has to be chosen
  // whenever it is open.
  infoPanel_->open(*this, *selectedRecipe());
  showSidePanels(selectedRecipe());
}

// Modes.

void AtelierScene::showMaking() {
  const UserData& player = *UserData::viewer();
  if (!player.isMaking()) return changeMode(make<CategoryListMode>(*this));
  if (player.makeItem.isEnd()) return changeMode(make<CompleteMode>(*this));
  changeMode(make<MakingMode>(*this));
}

void AtelierScene::changeMode(const Ref<AtelierMode>& mode) {
  constexpr int MostRemembered = 10;
  // currentMode_ already names the new mode while the old one leaves. The new one enters last,
  // when the pointers have been made or removed.
  Ref<AtelierMode> left = std::exchange(currentMode_, mode);
  if (left) left->leave();
  DecoTutorialStatus::notDoneStartMake() ? showTutorialPointers() : removeTutorialPointers();
  modeHistories_ << mode->className();
  // The eleventh name pushes out the first, so sceneInfo() tells the last ten modes.
  if (modeHistories_.size() > MostRemembered) modeHistories_.removeFirst();
  currentMode_->enterMode();
}

void AtelierScene::transitCompleteMode() {
  // Without a making there is nothing to complete, and a busy mode isn't broken off.
  if (!UserData::viewer()->isMaking() || (currentMode_ && currentMode_->isBusy())) return;
  changeMode(make<CompleteMode>(*this));
}

void AtelierScene::completeIfEnded() {
  if (isActive() && UserData::viewer()->makeItem.isEnd()) transitCompleteMode();
}

QString AtelierScene::sceneInfo() const {
  auto describe = [](const ItemInfo& recipe) {
    return QString("%1.").arg(recipe.id) + recipe.name;
  };
  const UserData& player = *UserData::viewer();
  QStringList facts;
  if (directShowRecipe_) facts << "direct:" + describe(*directShowRecipe_);
  facts << (player.isMaking() ? "isMaking:true" : "isMaking:false");
  if (auto recipe = player.isMaking() ? player.makeItem.recipeInfo() : nullptr) {
    facts << "makeItem:" + describe(*recipe)
          << "endDate:" + DisplayStringUtil::date_MDHMM(player.makeItem.endDate);
  }
  facts << "modeHistory=" + modeHistories_.join(" -> ");
  return facts.join("  ");
}

// Money.

void AtelierScene::refreshMoney(const ChangeValues& changes) {
  // initialize() has set both values, so one that didn't change can be left alone.
  if (changes.tolmi.isChanged()) view_->ctfTolmi->setValue(changes.tolmi.current);
  if (changes.kmoney.isChanged()) view_->ctfKmoney->setValue(changes.kmoney.current);
}

void AtelierScene::openKmoneyShop() {
  resumeMusicOnReturn(*this);
  TransitSceneUtil::transitVipshopScene(/*withoutClearStack=*/false, /*buyKmoney=*/true);
}

void AtelierScene::showMaterialPackButton(double x, double y) {
  if (!materialPackButton_) {
    Ref<VipShop> shop = VipShopUtil::getVipShopSoon();
    Ref<VipShopItem> pack = shop ? shop->recommendedSozaiPackItem() : nullptr;
    // Without a shop or a pack no button is made, and the next call tries again.
    if (!pack) return;
    materialPackButton_ = make<MaterialPackButton>(pack);
    materialPackButton_->sigTouch.add(this, [this, pack] {
      PopupItemPack::show(this, pack).then(this, [this] {
        // Hidden first, as hiding goes through the pointer. Once that is null, the next call asks
        // the shop for a pack anew.
        hideMaterialPackButton();
        materialPackButton_ = nullptr;
      });
    });
  }
  $(materialPackButton_).pos(x, y).addTo(view_->modeLayer.ref());
}

void AtelierScene::hideMaterialPackButton() {
  if (materialPackButton_) materialPackButton_->removeFromParent();
}

// What lies on top for a while.

void AtelierScene::darken() {
  // Darkening twice would otherwise lose the first pane's pointer and leave that pane on the
  // stage.
  undarken();
  darkFill_ = addChild(TransparentTouchButton::createPane(0.7));
}

void AtelierScene::undarken() {
  if (darkFill_) std::exchange(darkFill_, nullptr)->removeFromParent();
}

void AtelierScene::showTutorialPointers() {
  // rightFinger stands for the three made here, which come and go together, so a change of mode
  // during the tutorial keeps those already there.
  if (rightFinger) return;
  rightFinger = addChild(make<TutorialFingerRight>());
  leftFinger = addChild(make<TutorialFingerLeft>());
  $(rightFinger).name("rightFinger").visible(false);
  $(leftFinger).name("leftFinger").visible(false);
  textPleaseMakeitem_ = addChild(Art::make("atelier/please_make.svg"));
}

void AtelierScene::removeTutorialPointers() {
  // These are pointers to the members, so that exchange() empties the members themselves and
  // showTutorialPointers() can make new ones later.
  for (Ref<Node>* pointer : {&rightFinger, &leftFinger, &infoPanelFinger_, &textPleaseMakeitem_}) {
    if (*pointer) std::exchange(*pointer, nullptr)->removeFromParent();
  }
}

Ref<XSound> AtelierScene::loadSound(const QString& name) {
  auto sound = Sound::fromAsset(name);
  // A sound that can't be read costs a warning and gives null, which is why finalize() checks bgm_
  // first.
  if (sound) return make<XSound>(*sound, 1, name);
  qWarning().noquote() << sound.error().toString();
  return nullptr;
}
