/*
 * Clears what a run has left in the interface and leads back to BootLoadingScene. The three ways
 * to restart all pass through restart(), which silences the running scene, resets everything by
 * reinitialize() and then replaces the scene.
 */
#include "helper/system/ReinitializeHelper.h"

#include "helper/ad/AdBannerManager.h"
#include "helper/party/ReplayGuard.h"
#include "helper/player/ProfileImageHelper.h"
#include "model/PerRun.h"
#include "platform/base/App.h"
#include "scenes/title/BootLoadingScene.h"
#include "ui/GlobalTab.h"
#include "ui/InfomationWindow.h"
#include "ui/ad/LoadingAdMiniKurage.h"
#include "ui/dialog/TamveloDialog.h"
#include "util/UiLoader.h"
#include "zel/core/Dialog.h"
#include "zel/core/Director.h"
#include "zel/display/LoadingIconWithDark.h"
#include "zel/ui/touch/ScreenTouchArea.h"
#include "zel/ui/touch/TouchManager.h"

namespace {

/// Nobody hears of it: what would follow belongs to the run before.
void closeWindows() {
  TamveloDialog::dismissAll();
  Dialog::closeAll(/*executeCallback=*/false);
  InfomationWindow::immediatelyHide();
  const Ref<TopLayer>& top = Director::topLayerSprite();
  // The loop walks a copy of the list, so a change to the children can't upset it. Callbacks are
  // dropped before the removal, because removal itself sets some off, such as those on
  // sigRemovedFromStage.
  for (const Ref<Node>& window : std::vector(top->children())) window->dropCallbacks();
  top->removeAllChildren();
  LoadingIconWithDark::hide(true);
  LoadingAdMiniKurage::hide();
}

void resetTab() {
  Director::setDisableGlobalTab(false);
  // The switch in Director is reset even when there is no tab yet; the rest needs one.
  if (!GlobalTab::alreadyInitialized()) return;
  GlobalTab& tab = GlobalTab::instance();
  tab.refreshBalloon();
  tab.resetLayout();
  tab.disableEndark = false;
  tab.setEnable(false);
}

void giveTouchBack() {
  TouchManager::removeArea(ScreenTouchArea::instance());
  TouchManager::setEnableTouchArea(true);
  TouchManager::enableStageTouchSignal = true;
}

}  // namespace

// The running scene stays in place here. The new run begins before the windows close.
void ReinitializeHelper::reinitialize() {
  beginNextRun();
  closeWindows();
  ReplayGuard::abandon();
  resetTab();
  giveTouchBack();
  AdBannerManager::instance().reset();
  AdBannerManager::instance().hideTopBanner();
  AdBannerManager::instance().isRestrict = false;
  ProfileImageHelper::reset();
  UiLoader::resetMyRoomBanner();
  Director::setOffset(0, 0);
}

void ReinitializeHelper::restart() {
  // It stays until the next frame, and a reply that comes before that might lead elsewhere.
  if (Ref<Scene> scene = Director::runningScene()) scene->dropCallbacks();
  reinitialize();
  Director::replaceScene(classOf<BootLoadingScene>());
}

void ReinitializeHelper::beginDay() {
  // The flag below is set after this call, in which the new run begins.
  restart();
  *BootLoadingScene::goesOn = true;
}

void ReinitializeHelper::restartToSignIn() {
  // Until the alert is done, the old run goes on.
  TamveloDialog::showAlert("", "ログインし直すため、アプリを再起動します。").then(app(), &restart);
}
