/*
 * Passes an accepted recovery on to the job, provided that scene still runs.
 */
#include "ui/popup/FatigueRecoveryPopup.h"

#include "scenes/work/WorkingScene.h"
#include "zel/core/Director.h"

void FatigueRecoveryPopup::accept() {
  if (auto job = Director::runningScene().as<WorkingScene>()) job->fatigueRecovery();
}
