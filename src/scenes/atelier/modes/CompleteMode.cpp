/*
 * Finishes a making: it waits until the app is in front and the scene active, sends the completing
 * call while the pot shakes, and then shows the result and the certificates. Each step starts the
 * next through a future or signal registered under the mode, so leaving the mode cuts the chain.
 * The way decides which call goes out and where the recipe comes from. The global tab is disabled
 * from the start, and released while the scene is inactive and after the result.
 */
#include "scenes/atelier/modes/CompleteMode.h"

#include "async/Tween.h"
#include "helper/item/MakableWishItemSignalHandler.h"
#include "helper/valentine/ValentineUtil.h"
#include "scenes/atelier/ShowMakeResultTask.h"
#include "scenes/atelier/UniverseSerifuHolder.h"
#include "scenes/atelier/modes/MakingMode.h"
#include "service/Services.h"
#include "service/activity/AtelierService.h"
#include "task/ShowCertsTask.h"
#include "ui/GlobalTab.h"
#include "util/TransitSceneUtil.h"
#include "zel/display/LoadingIconWithDark.h"
#include "zel/sound/XSoundManager.h"
#include "zel/ui/touch/TouchGuard.h"
#include "zel/util/NativeApplicationUtil.h"

namespace {

struct PotShake {
  double scaleX, scaleY, seconds, pause;
};
constexpr PotShake PotShakes[] = {{1.1, 0.9, 0.15, 0}, {1, 1, 0.1, 0.05},   {1.1, 0.9, 0.15, 0},
                                  {1, 1, 0.1, 0.4},    {1.1, 0.9, 0.15, 0}, {1, 1, 0.1, 0.05},
                                  {1.1, 0.9, 0.15, 0}, {1, 1, 0.1, 0.6},    {1.2, 0.8, 0.15, 0.3}};

}  // namespace

void CompleteMode::enterMode() {
  TouchGuard::of(this).disableGlobalTab(true);
  awaitForeground();
}

void CompleteMode::exitMode() {
  PotMode::exitMode();
  if (GlobalTab::alreadyInitialized()) GlobalTab::instance().refreshBalloon();
}

// The state is read before the delay: an active app leads to complete 0.1 seconds later, an
// inactive one to another look.
void CompleteMode::awaitForeground() {
  auto next =
      NativeApplicationUtil::isActive() ? &CompleteMode::complete : &CompleteMode::awaitForeground;
  Futures::delayed(0.1).then(this, next);
}

void CompleteMode::complete() {
  if (!scene_.isActive()) {
    TouchGuard::of(this).release();
    scene_.sigSceneActive.addOnce(this, &CompleteMode::takeUpAgain);
    return;
  }
  // The recipe is kept in the member before the call goes out, because showResult and end still
  // need it when the record may have moved on.
  if (way_ != Way::MadeAtOnce) recipe_ = UserData::viewer()->makeItem.recipeInfo();
  if (!recipe_ || !recipe_->makeItemInfo()) {
    // A new start brings the catalogue that knows it.
    return TransitSceneUtil::transitErrorScene(Error("製造中のアイテムが見つかりません。"));
  }
  view().actionUniverseNormal();
  begin(UniverseSerifuHolder::choiceAtComplete(*recipe_), 2.5);
  XSoundManager::playSe(AtelierScene::loadSound("sound/se/pot.mp3"));
  waitForBoth(callService(), shakePot()).then(this, &CompleteMode::showResult);
}

// Only a paid completion with time left goes back to MakingMode, where the player is asked again;
// otherwise everything starts over, including the guard that complete released.
void CompleteMode::takeUpAgain() {
  // Nothing was sent. The player may have spent his K-money since he agreed to pay.
  if (way_ == Way::ByKmoney && !UserData::viewer()->makeItem.isEnd()) {
    return scene_.changeMode(make<MakingMode>(scene_));
  }
  enterMode();
}

Future<> CompleteMode::callService() {
  if (way_ == Way::MadeAtOnce) {
    changeValues_ = $atelier().takeTmpChangeValues();
    return Futures::success();
  }
  // The price is worked out at the moment of sending, so it may be lower than the one agreed to.
  // At 0 the ordinary call goes out, as it does for InTime.
  int price =
      way_ == Way::ByKmoney ? UserData::viewer()->makeItem.getImmediatelyCompleteKmoney() : 0;
  auto call =
      price > 0 ? $atelier().completeMakeItemImmediately(price) : $atelier().completeMakeItem();
  return call.chain(this, [this](const AtelierService::WithChanges<MakeItem>& reply) {
    changeValues_ = std::get<1>(reply);
  });
}

// Each call plays one row and chains the next. Step 9 is past the table and ends with the jump and
// half a second of rest.
Future<> CompleteMode::shakePot(size_t step) {
  if (step == std::size(PotShakes)) return jumpOut().chain(this, [this] { return wait(0.5); });
  const PotShake& shake = PotShakes[step];
  view().tweenTuboScale(shake.scaleX, shake.scaleY, shake.seconds);
  return wait(shake.seconds + shake.pause).chain(this, [this, step] { return shakePot(step + 1); });
}

Future<> CompleteMode::jumpOut() {
  view().tweenTuboScale(0.9, 1.1, 0.1);
  wait(0.25).then(this, [this] { view().tweenTuboScale(1, 1, 0.3); });
  Node* icon = addPotIcon(recipe_->makeItemInfo(), {22, 196}).get();
  // The removal is bound to the icon and not to the mode, so leaving the mode does not drop it.
  Tween::to(icon, 0.5, {.y = -50}, Ease::SineOut)->done().then(icon, [icon] {
    icon->removeFromParent();
  });
  return wait(0.5);
}

// The call has already succeeded here, so an interruption resumes at this step instead of going
// back through enterMode, which would send it again.
void CompleteMode::showResult() {
  if (!scene_.isActive()) {
    TouchGuard::of(this).release();
    scene_.sigSceneActive.addOnce(this, &CompleteMode::showResult);
    return;
  }
  if (LoadingIconWithDark::isShowing()) {  // the K-money shop may be on its way
    wait(0.1).then(this, &CompleteMode::showResult);
    return;
  }
  // Disabled again because the branch for an inactive scene may have released the guard.
  TouchGuard::of(this).disableGlobalTab(true);
  make<ShowMakeResultTask>(recipe_->makeItemInfo(), changeValues_)
      ->start()
      .then(this, &CompleteMode::showCerts);
}

void CompleteMode::showCerts() {
  TouchGuard::of(this).release();
  make<ShowCertsTask>(/*offsetX=*/0)->start().then(this, &CompleteMode::end);
}

void CompleteMode::end() {
  ValentineUtil::showHelpAfterMakingIfNeed(recipe_->makeItemId);
  MakableWishItemSignalHandler::showToast();
  // The button was disabled in begin, and success alone does not give it back.
  view().closeBtn->setEnabled(true);
  scene_.showMaking();  // on another device he may have begun the next
}
