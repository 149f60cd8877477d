/*
 * Starts a loading screen again, or leads the player away once its tries are used up. After the
 * last try come `onGiveUp`, the message, and then the way out.
 */
#include "helper/party/LoadRetry.h"

#include "helper/party/ReplayGuard.h"
#include "scenes/common/LoadingBaseScene.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"

bool LoadRetry::again(SceneEgg loading, Value data) {
  Director::replaceScene(std::move(loading), std::move(data));
  return true;
}

void LoadRetry::leaveAfterLastTry(LoadingBaseScene& loading, std::function<void()> onGiveUp,
                                  std::function<void()> goBack) {
  auto leave = [goBack = std::move(goBack)] {
    // Cleared before any way out, so that the next loading screen starts counting from zero.
    LoadingBaseScene::retryCount = 0;
    if (ReplayGuard::isRunning()) return ReplayGuard::finish();
    goBack ? goBack() : TransitSceneUtil::transitHome();
  };
  loading.sigMAXRetry.addOnce(&loading, [&loading, onGiveUp = std::move(onGiveUp), leave] {
    onGiveUp();
    loading.tellGivingUp().then(&loading, leave);
  });
}
