#include "task/ShowGetGiftWindowTask.h"

#include "async/Futures.h"
#include "async/Tween.h"
#include "zel/sound/SeAssets.h"
#include "zel/sound/XSoundManager.h"
#include "zel/ui/touch/TouchManager.h"

void ShowGetGiftWindowTask::setUp() {
  FutureTask::setUp();
  win->setPosition(137, -430);
  endWith(*container_->addChild(win));
}

void ShowGetGiftWindowTask::run(const Value&) {
  XSoundManager::playSe(SeAssets::getXSound("sys_money"));
  Futures::later().then(this, &ShowGetGiftWindowTask::dropIn);
}

void ShowGetGiftWindowTask::dropIn() {
  Tween::to(win.get(), 0.3, {.y = 107}, Ease::QuartOut)->done().then(this, [this] {
    TouchManager::enableStageTouchSignal = true;
    TouchManager::sigUp.addOnce(
        this, [this] { Futures::later().then(this, &ShowGetGiftWindowTask::dropOut); });
  });
}

void ShowGetGiftWindowTask::dropOut() {
  Tween::to(win.get(), 0.3, {.y = 650}, Ease::QuartIn)->done().then(this, [this] {
    complete();
    win->removeFromParent();
    win->dispose();
  });
}
