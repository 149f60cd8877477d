/*
 * Looks the job up and lays a dark pane and its display on the container; the close signal removes
 * the pane and completes the task.
 */
#include "task/ShowUnlockWorkTask.h"

#include "model/Master.h"
#include "ui/reward/CertBonusUnlockWorkDisplay.h"
#include "zel/display/TransparentTouchButton.h"
#include "zel/ui/touch/TouchGuard.h"

void ShowUnlockWorkTask::run(const Value&) {
  Ref<WorkInfo> work = Master::getWorkInfoById(workId_);
  // Comes before anything is added, so nothing needs taking away.
  if (!work) return complete();
  auto dark = container_->addChild(TransparentTouchButton::createPane(0.85));
  auto display = container_->addChild(make<CertBonusUnlockWorkDisplay>(work));
  TouchGuard::of(this).enableTouchArea(true);
  display->sigClose.addOnce(this, [this, dark] {
    dark->removeFromParent();
    complete();
  });
}
