/*
 * Runs the server call and the throwing of the materials side by side, and goes on only when both
 * are done. The call's answer is kept in `makedItem_`, which `onStarted` then reads to choose
 * between the running pot and `CompleteMode`. A refusal because the player holds too many of the
 * product is explained here; other errors go to `PotMode`.
 */
#include "scenes/atelier/modes/StartMakeMode.h"

#include "async/Tween.h"
#include "helper/player/DecoTutorialStatus.h"
#include "model/itemInfo/ItemInfoMaterial.h"
#include "quorbi/model/Errors.h"
#include "scenes/atelier/UniverseSerifuHolder.h"
#include "scenes/atelier/modes/CompleteMode.h"
#include "service/Services.h"
#include "service/activity/AtelierService.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/toast/Toast.h"
#include "util/DisplayStringUtil.h"
#include "util/TransitSceneUtil.h"
#include "zel/sound/XSoundManager.h"
#include "zel/ui/touch/TouchGuard.h"
#include "zel/util/RandomUtil.h"

void StartMakeMode::enterMode() {
  TouchGuard::of(this).disableGlobalTab(true);
  scene_.removeTutorialPointers();
  seThrow_ = AtelierScene::loadSound("sound/se/pot_throw.mp3");
  seShoot_ = AtelierScene::loadSound("sound/se/pot_shoot.mp3");
  begin(UniverseSerifuHolder::choiceAtStartMaking(*recipe_), 2.3);
  auto call = $atelier().startMakeItem(*recipe_).then(
      this, [this](const MakeItem& making) { makedItem_ = making; });
  waitForBoth(call, throwMaterials()).then(this, &StartMakeMode::onStarted);
}

// Sends one piece every 0.3 seconds, counting on from one material to the next. Three pieces start
// at 0, 0.3 and 0.6, which leaves `at` at 0.9, so the future ends at 1.7. The last icon is gone by
// about 1.55.
Future<> StartMakeMode::throwMaterials() {
  double at = 0;
  for (const Ref<Item>& needed : recipe_->needItems) {
    for (int piece = 0; piece < needed->num; ++piece, at += 0.3) {
      wait(at).then(this, [this, needed] { throwOne(needed->itemInfo()); });
    }
  }
  return wait(at + MOVE_TIME);
}

void StartMakeMode::throwOne(const Ref<ItemInfo>& material) {
  double x = RandomUtil::generateInt(300, 830) / 2.4;
  Node* icon = addPotIcon(material, {x, 670 / 2.4}).get();
  XSoundManager::playSe(seThrow_);
  wait(MOVE_TIME + 0.1).then(this, [this] { XSoundManager::playSe(seShoot_); });
  // Two curves, one after the other: the long one up and over, then a short one of 0.15 seconds
  // down into the pot. The steps hang on the icon, which removes itself at the end.
  Tween::curveTo(icon, MOVE_TIME, {x / 2 + 23, 60}, {30, 168})
      ->done()
      .chain(icon, [icon] { return Tween::curveTo(icon, 0.15, {16, 178}, {20, 196})->done(); })
      .then(icon, [icon] { icon->removeFromParent(); });
}

void StartMakeMode::onStarted() {
  // A making without a recipe has nothing to wait for, so neither the toast nor the end time below
  // applies.
  if (makedItem_.recipeId == ItemInfoRecipe::ID_NO_RECIPE) {
    return scene_.changeMode(make<CompleteMode>(scene_, recipe_));
  }
  QString started = recipe_->makeItemInfo()->name + "の製造を開始しました";
  Toast::show(started, 1);
  if (!DecoTutorialStatus::doneCompleteMake()) {
    TamveloDialog::showAlert("製造開始", started + "。" +
                                             DisplayStringUtil::date_HMM(makedItem_.endDate) +
                                             "に完成するので、しばらくお待ちください。");
  }
  view().closeBtn->setEnabled(true);
  scene_.showMaking();
}

void StartMakeMode::onFailure(const Error& ofCall) {
  if (ofCall.code != Errors::MAX_MATERIAL_NUM) return PotMode::onFailure(ofCall);
  // Null when the product isn't a material; then there is no limit to name, and the general
  // sentence is shown.
  auto material = recipe_->makeItemInfo().as<ItemInfoMaterial>();
  TamveloDialog::showAlert(
      "製造できません",
      material ? material->name + QString("は%1個までしか所持できません。").arg(material->limitNum)
               : "所持可能な個数を超えています")
      .then(this, [ofCall] { TransitSceneUtil::transitErrorScene(ofCall, /*isTold=*/true); });
}
