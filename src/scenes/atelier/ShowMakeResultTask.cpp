/*
 * Shows the window of the made item, and once that is over moves the experience meter of the
 * running atelier. If a level was gained, the task lasts as long as the meter's animation;
 * otherwise it completes at once while the meter is still moving.
 */
#include "scenes/atelier/ShowMakeResultTask.h"

#include "scenes/atelier/AtelierScene.h"
#include "ui/item/GetItemWindow.h"
#include "ui/level/AtelierLevelComponent.h"
#include "zel/core/Director.h"
#include "zel/ui/touch/TouchGuard.h"

void ShowMakeResultTask::run(const Value&) {
  // The making may have ended under a window, whose pane would swallow the tap that this one needs.
  TouchGuard::of(this).enableTouchArea(false);
  GetItemWindow::showAtCompleteMaking(Director::runningScene(), makeItemInfo_)
      .then(this, &ShowMakeResultTask::fillMeter);
}

void ShowMakeResultTask::fillMeter() {
  auto scene = Director::runningScene().as<AtelierScene>();
  const ChangeValue &level = cv_->atelierLevel, &exp = cv_->atelierExp;
  int now = UserData::viewer()->atelierLevel, before = level.before(now);
  // The meter is left out when the running scene is not the atelier, when no experience was added,
  // or when the level before this making was already the highest.
  if (!scene || exp.add <= 0 || before >= int(Master::versions()->maxAtelierLevel)) {
    return complete();
  }
  Future<> filled = scene->levelComponent().addWithLevelupAnime({.fromLevel = before,
                                                                 .toLevel = level.after(now),
                                                                 .fromValue = exp.prev,
                                                                 .toValue = exp.current,
                                                                 .added = exp.add});
  level.isChanged() ? follow(filled) : complete();
}
