/*
 * Puts a message box on the dialog layer and takes over input until it is closed. Entering the
 * stage breaks off the current touch, sets up the touch guard, hides the native views and starts
 * the box's entrance; leaving the stage shows the views again and releases the guard. `answer`
 * ties both buttons to one future, and `close` ends the box for good.
 */
#include "ui/dialog/OpenBox.h"

#include "async/Tween.h"
#include "helper/ad/AdBannerManager.h"
#include "platform/display/Shape.h"
#include "platform/stage/Stage.h"
#include "platform/time/Clock.h"
#include "platform/window/NativeViews.h"
#include "ui/dialog/TamveloQuestionDialog.h"
#include "zel/core/Director.h"
#include "zel/display/LayoutConst.h"
#include "zel/screen/ScreenResolutionUtil.h"
#include "zel/ui/touch/TouchGuard.h"

Ref<OpenBox> OpenBox::open(const Ref<TamveloDialogView>& box, bool darken, Place place) {
  return Director::dialogLayerSprite()->addChild(make<OpenBox>(box, darken, place));
}

Future<bool> OpenBox::answer() {
  Completer<bool> given;
  for (bool yes : {true, false}) {
    auto& button = yes ? box_->btnOk : box_->btnCancel;
    button->sigTouch.add(this, [this, given, yes] {
      // Closed first, so that the box has left the stage and released its guard before anyone
      // hears of the answer.
      close();
      given.complete(yes);
    });
  }
  return given.future();
}

void OpenBox::close() {
  // Without their handlers the buttons can't give a second answer.
  box_->btnOk->sigTouch.removeAll();
  box_->btnCancel->sigTouch.removeAll();
  removeFromParent();
  dispose();
}

void OpenBox::setUp() {
  ActorSprite::setUp();
  if (darken_) addDark();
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

void OpenBox::addDark() {
  auto dark = addChild(make<Shape>());
  ScreenResolutionUtil::keepFitted(*dark, [dark = dark.get()] {
    QRectF screen = ScreenResolutionUtil::getCoverRect();
    // Cleared first, or the half-transparent rectangles would pile up when this runs again.
    dark->clear().fill(0, 0.7).rect(screen.x(), 0, screen.width(), screen.height());
  });
  dark->setAlpha(0);
  Tween::to(dark.get(), 0.15, {.alpha = 1});
}

void OpenBox::comeUp() {
  constexpr double Small = 0.8, Margin = 8;
  QSizeF size = box_->size();
  QPointF place((LayoutConst::SCREEN_WIDTH - size.width()) / 2,
                (LayoutConst::SCREEN_HEIGHT - size.height()) / 2);
  const AdBannerManager& banners = AdBannerManager::instance();
  // The top edge at which the box just touches the bottom banner, or the screen's lower edge if
  // nothing overlaps.
  double lowest = LayoutConst::SCREEN_HEIGHT - banners.bottomBannerOverlapHeight() - size.height();
  if (place_ == Place::Top) place.setY(banners.topBannerOverlapHeight() + Margin);
  if (place_ == Place::Bottom) place.setY(lowest - Margin);
  // Scaling starts from the top left corner, so the small box is moved in by a tenth of its size:
  // one 500 wide starts 50 further right and grows to both sides.
  box_->setPosition(place.x() + size.width() * (1 - Small) / 2,
                    place.y() + size.height() * (1 - Small) / 2);
  box_->setScale(Small);
  Tween::to(box_.get(), 0.2, {.x = place.x(), .y = place.y(), .scaleX = 1, .scaleY = 1},
            Ease::BackOut);
  // The second tap of a quick finger isn't an answer to a question that it hasn't read.
  if (!box_.as<TamveloQuestionDialog>()) return;
  box_->setMouseChildren(false);
  // At 0.35 seconds the 0.2 second entrance is over, so the buttons are at rest when they begin to
  // react.
  Clock::after(this, 0.35, [this] { box_->setMouseChildren(true); });
}
