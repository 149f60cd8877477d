/*
 * Loads the picture under the busy icon, lets the listeners of `sigCompleteLoad` change it, and
 * after a short pause hands it to `slideIn`. `isWaiting_` tells whether this task still has the
 * icon up; success, failure and dropped callbacks all take it down through `stopWaiting`.
 */
#include "task/ShowLoaderTask.h"

#include "async/Futures.h"
#include "platform/display/Shape.h"
#include "ui/dialog/TamveloDialog.h"
#include "util/FutureCreator.h"
#include "zel/display/LayoutConst.h"
#include "zel/display/LoadingIconWithDark.h"

void ShowLoaderTask::run(const Value&) {
  LoadingIconWithDark::show(90);
  isWaiting_ = true;
  // It is there already, still empty, so that the task ends when its screen goes during the wait.
  auto dark = container->addChild(make<Shape>());

  auto show = [this, dark] {
    stopWaiting();
    constexpr double Width = LayoutConst::MAX_SCREEN_WIDTH;
    // Centred on the layout: a `Width` 200 above `SCREEN_WIDTH` would begin at x = -100.
    dark->fill(0, darken_ ? darkAlpha : 0)
        .rect((LayoutConst::SCREEN_WIDTH - Width) / 2, 0, Width, LayoutConst::SCREEN_HEIGHT);
    // Must precede `slideIn`, which places the picture by its width and height.
    loader->setScale(scale_);
    slideIn(dark, loader, showX, showY);
  };
  constexpr double Patience = 20;
  FutureCreator::loaderFromPath(path_).within(Patience).then(
      this,
      [this, show](const Ref<Loader>& loaded) {
        loader = loaded;
        loader->setMouseEnabled(false);
        loader->setMouseChildren(false);
        sigCompleteLoad.dispatch(loader);
        Futures::delayed(0.1).then(this, show);
      },
      [this, dark](const Error& error) {
        stopWaiting();
        dark->removeFromParent();
        fail(error);
      });
}

void ShowLoaderTask::stopWaiting() {
  // The exchange lets `hide` run once for each `show`, however often this is called.
  if (std::exchange(isWaiting_, false)) LoadingIconWithDark::hide();
}

Future<> ShowLoaderTask::onErrorByExecutor(const Error&) {
  return TamveloDialog::showAlert("", "画像の取得に失敗しました");
}

void ShowLoaderTask::dropCallbacks() {
  stopWaiting();
  SlidingTask::dropCallbacks();
}
