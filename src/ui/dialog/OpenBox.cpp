#include "ui/dialog/OpenBox.h"

#include "async/Tween.h"
#include "helper/ad/AdBannerManager.h"
#include "platform/stage/Stage.h"
#include "platform/window/NativeViews.h"
#include "zel/core/Director.h"
#include "zel/display/LayoutConst.h"
#include "zel/display/TransparentTouchButton.h"
#include "zel/ui/touch/TouchGuard.h"

Ref<OpenBox> OpenBox::open(const Ref<TamveloDialogView>& box, bool darken, Place place) {
  return Director::dialogLayerSprite()->addChild(make<OpenBox>(box, darken, place));
}

Future<bool> OpenBox::answer() {
  Completer<bool> given;
  for (bool yes : {true, false}) {
    auto& button = yes ? box_->btnOk : box_->btnCancel;
    button->sigTouch.add(this, [this, given, yes] {
      close();
      given.complete(yes);
    });
  }
  return given.future();
}

void OpenBox::close() {
  box_->btnOk->sigTouch.removeAll();
  box_->btnCancel->sigTouch.removeAll();
  removeFromParent();
  dispose();
}

void OpenBox::setUp() {
  ActorSprite::setUp();
  auto pane = addChild(TransparentTouchButton::createPane(darken_ ? 0.7 : 0));
  pane->alwaysTouch = true;
  pane->setAlpha(0);
  Tween::to(pane.get(), 0.15, {.alpha = 1});
  addChild(box_);
  setUpdateFunc([] { TouchGuard::insist(); });
}

void OpenBox::onAddedToStage() {
  ActorSprite::onAddedToStage();
  Stage::get().breakOffTouch();
  TouchGuard::of(this)
      .aboveOthers()
      .enableMouseEvent(true)
      .enableStageTouchSignal(false)
      .enableTouchArea(false);
  NativeViews::hideAll();
  comeUp();
}

void OpenBox::onRemovedFromStage() {
  NativeViews::showAll();
  TouchGuard::of(this).release();
  ActorSprite::onRemovedFromStage();
}

void OpenBox::comeUp() {
  constexpr double Small = 0.8, Margin = 8;
  QSizeF size = box_->size();
  QPointF place((LayoutConst::SCREEN_WIDTH - size.width()) / 2,
                (LayoutConst::SCREEN_HEIGHT - size.height()) / 2);
  const AdBannerManager& banners = AdBannerManager::instance();
  double lowest = LayoutConst::SCREEN_HEIGHT - banners.bottomBannerOverlapHeight() - size.height();
  if (place_ == Place::Top) place.setY(banners.topBannerOverlapHeight() + Margin);
  if (place_ == Place::Bottom) place.setY(lowest - Margin);
  box_->setPosition(place.x() + size.width() * (1 - Small) / 2,
                    place.y() + size.height() * (1 - Small) / 2);
  box_->setScale(Small);
  Tween::to(box_.get(), 0.2, {.x = place.x(), .y = place.y(), .scaleX = 1, .scaleY = 1},
            Ease::BackOut);
}
