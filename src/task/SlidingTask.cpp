/*
 * Carries a picture through its stages: `slideIn` moves it from above the screen to its rest,
 * `awaitTap` waits, `slideOut` moves it out below, and `finish` clears up and completes.
 */
#include "task/SlidingTask.h"

#include "async/Futures.h"
#include "async/Tween.h"
#include "ui/dialog/TamveloDialog.h"
#include "zel/display/LayoutConst.h"
#include "zel/ui/touch/TouchManager.h"

Future<> SlidingTask::onErrorByExecutor(const Error&) {
  return TamveloDialog::showAlert("", "画像の表示に失敗しました");
}

void SlidingTask::slideIn(const Ref<Node>& backdrop, const Ref<Node>& picture, std::optional<int> x,
                          std::optional<int> y) {
  backdrop_ = container->addChild(backdrop);
  picture_ = picture;
  double left = x ? *x : (LayoutConst::SCREEN_WIDTH - picture->width()) / 2;
  // A picture 200 high starts at y = -200, just out of sight.
  picture->setPosition(left + offsetX, -picture->height());
  container->addChild(picture);
  Futures::delayed(0.1).then(this, [this, y] {
    // `offsetY` counts only when no y is given, unlike `offsetX`, which is added in both cases.
    double rest = y ? *y : (LayoutConst::SCREEN_HEIGHT - picture_->height()) / 2 + offsetY;
    Tween::to(picture_.get(), 0.4, {.y = rest}, Ease::QuadOut)->done().then(this, [this] {
      sigCompleteShow.dispatch();
      awaitTap();
    });
  });
}

void SlidingTask::awaitTap() {
  TouchManager::sigUp.addOnce(this, &SlidingTask::slideOut);
}

void SlidingTask::slideOut() {
  Tween::to(picture_.get(), 0.4, {.y = 1.1 * LayoutConst::SCREEN_HEIGHT}, Ease::QuadOut)
      ->done()
      .then(this, [this] { Futures::delayed(0.15).then(this, &SlidingTask::finish); });
  sigTapped.dispatch();
}

void SlidingTask::finish() {
  for (const Ref<Node>& node : {backdrop_, picture_}) {
    // A node that has meanwhile been removed or moved to another parent is left alone.
    if (node->parent() == container.get()) node->removeFromParent();
  }
  onGone();
  complete();
  sigEnd.dispatch();
}
