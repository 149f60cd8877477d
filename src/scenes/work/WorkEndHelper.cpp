#include "scenes/work/WorkEndHelper.h"

#include "service/Services.h"
#include "service/activity/WorkService.h"
#include "ui/parts/Toast.h"
#include "zel/sound/SeAssets.h"
#include "zel/sound/XSoundManager.h"
#include "zel/time/GameClock.h"

namespace {

Object* workEndListener() {
  static auto* listener = new Ref(make<Object>());
  return listener->get();
}

}  // namespace

void WorkEndHelper::addWorkEndFunction() {
  removeWorkEndFunction();
  $work().sigEndWork.add(workEndListener(), [](const Work& work) {
    if (!work.endDate.isValid() || work.endDate.secsTo(GameClock::now()) >= 60) return;
    Toast::show("バイトが終了しました。ホームに戻り、おむかえしましょう。", 8);
    XSoundManager::playSe(SeAssets::getXSound("sys_exp"));
  });
}

void WorkEndHelper::removeWorkEndFunction() {
  $work().sigEndWork.removeOwner(workEndListener());
}
