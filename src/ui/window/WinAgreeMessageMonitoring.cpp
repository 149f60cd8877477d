/*
 * Finds out whether the player agrees to monitoring, with a dialog where the stored flag and the
 * message don't settle it. IsAgree() answers at once if it can and otherwise goes through
 * rechoice(), which adds the window and hands out the future of its answer. A tap on either button
 * takes the window away and then completes that future.
 */
#include "ui/window/WinAgreeMessageMonitoring.h"

#include "model/player/FlagId.h"
#include "model/player/UserData.h"
#include "platform/art/View.h"
#include "zel/display/Layouter.h"
#include "zel/display/TransparentTouchButton.h"
#include "zel/screen/ScreenResolutionUtil.h"
#include "zel/ui/component/TmButton.h"

namespace {

class WinAgreeMessageMonitoringView : public ViewOf<WinAgreeMessageMonitoringView> {
 public:
  static constexpr auto File = "ui/monitoring.svg";

  Part<TmButton> btnAccept{this, "btnAccept"}, btnDeny{this, "btnDeny"};
};

bool hasAgreed() {
  const auto& player = UserData::viewer();
  // Without a viewer the player counts as not having agreed.
  return player && player->flags.get(FlagId::AGREE_MONITOR_MESSAGE);
}

}  // namespace

Future<AgreeMessageMonitoringResult> WinAgreeMessageMonitoring::IsAgree(
    Container& container, const std::optional<QString>& message, int width) {
  static const QString ofEveryPresent = "プレゼントを送ります。よかったら使って下さい！";
  bool agreed = hasAgreed();
  bool nothingToRead = !message || *message == ofEveryPresent;
  if (!agreed && !nothingToRead) return rechoice(container, width);
  Completer<AgreeMessageMonitoringResult> known;
  // A player who agreed gets noNeedMonitoring false; one who didn't, but has nothing to read, gets
  // it true.
  known.complete({.agreed = agreed, .noNeedMonitoring = !agreed});
  return known.future();
}

Future<AgreeMessageMonitoringResult> WinAgreeMessageMonitoring::rechoice(Container& container,
                                                                         int width) {
  return container.addChild(make<WinAgreeMessageMonitoring>(width))->answer_.future();
}

void WinAgreeMessageMonitoring::setUp() {
  MSprite::setUp();
  ScreenResolutionUtil::keepFitted(*this, [this] { darken(); });
  auto view = $(make<WinAgreeMessageMonitoringView>()).centerX(width_).centerY().addTo(Ref(this));
  view->btnAccept->sigTouch.add(this, [this] { answer(true); });
  view->btnDeny->sigTouch.add(this, [this] { answer(false); });
}

/// All but the navigation bar, which the caller may have kept in use.
void WinAgreeMessageMonitoring::darken() {
  // The union never gets smaller than the window's own area, even if the screen's rectangle is.
  QRectF dark = QRectF(0, 0, width_, 640) | (width_ > LayoutConst::MAIN_SCREEN_WIDTH
                                                 ? ScreenResolutionUtil::getCoverRect()
                                                 : ScreenResolutionUtil::getMainScreenRect());
  // Each call replaces the pane, since two half-transparent ones would darken twice.
  if (blocker_) blocker_->removeFromParent();
  blocker_ = make<TransparentTouchButton>(
      static_cast<int>(dark.width()), 640,
      TransparentTouchButton::Options{.autoRemove = false, .alpha = 0.5});
  blocker_->setX(dark.x());
  // Index 0 keeps the pane beneath the view and its buttons.
  addChildAt(blocker_, 0);
}

void WinAgreeMessageMonitoring::answer(bool agreed) {
  removeFromParent();
  // Compared with the stored flag: agreeing once more gives isChanged false, refusing after an
  // agreement gives true.
  answer_.complete({.agreed = agreed, .isChanged = agreed != hasAgreed()});
}
