/*
 * Moves the room container and shows its position as a thumb on a track. The thumb listens to the
 * container and the stage, not to the buttons. Each start needs its finish, which drops the
 * listeners that start adds.
 */
#include "scenes/room/modes/ScrollUiHelper.h"

#include "async/Tween.h"
#include "platform/stage/Stage.h"
#include "scenes/room/RoomContainerBase.h"
#include "scenes/room/modes/ScrollModeView.h"
#include "zel/display/LayoutConst.h"
#include "zel/screen/ScreenResolutionUtil.h"

namespace {

constexpr double SCROLL_BAR_WIDTH = 382, SCROLL_EDGER_LEFT = 238;  // of the track
constexpr double FullRoomWidth = LayoutConst::MAX_SCREEN_WIDTH - LayoutConst::GLOBAL_TAB_WIDTH;
constexpr double PanStep = 8, CenterSpeed = 360;

}  // namespace

void ScrollUiHelper::start(const Ref<RoomContainerBase>& roomContainer) {
  roomContainer_ = roomContainer;
  view_->btnLeft->sigTouch.add(this, [this] { pan(PanStep); });
  view_->btnRight->sigTouch.add(this, [this] { pan(-PanStep); });
  view_->btnCenter->sigTouch.add(this, &ScrollUiHelper::center);
  roomContainer_->sigSetX.add(this, &ScrollUiHelper::placeThumb);
  Stage::get().sigResized.add(this, &ScrollUiHelper::placeThumb);
  placeThumb();
}

void ScrollUiHelper::finish() {
  dropCallbacks();
  // A slide to the middle may be under way, and its callback that would do this has just been
  // dropped.
  enableArrows(true);
  roomContainer_ = nullptr;
}

void ScrollUiHelper::pan(double step) {
  roomContainer_->setX(roomContainer_->x() + step);
}

void ScrollUiHelper::center() {
  // Arrow steps would fight the tween over x. From 180 off the middle it takes 0.5 seconds.
  enableArrows(false);
  double seconds = std::abs(roomContainer_->x()) / CenterSpeed;
  Tween::to(roomContainer_.get(), seconds, {.x = 0}, Ease::QuadOut)->done().then(this, [this] {
    enableArrows(true);
  });
}

void ScrollUiHelper::enableArrows(bool enabled) {
  view_->btnLeft->setEnabled(enabled);
  view_->btnRight->setEnabled(enabled);
}

void ScrollUiHelper::placeThumb() {
  constexpr double ToTrack = SCROLL_BAR_WIDTH / FullRoomWidth;
  double width = ToTrack * std::max(ScreenResolutionUtil::getMainScreenRect().width(),
                                    LayoutConst::MAIN_SCREEN_WIDTH);
  // With x at 0 and three quarters of FullRoomWidth in view, the thumb is 286.5 wide and stands at
  // 285.75. A room moved right shows more of its left side, so x is subtracted.
  view_->scrollBar->setWidth(width);
  view_->scrollBar->setX(SCROLL_EDGER_LEFT + (SCROLL_BAR_WIDTH - width) / 2 -
                         roomContainer_->x() * ToTrack);
}
