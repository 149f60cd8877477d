/*
 * Plays the advertising network with practice ads. `load` only notes the wish, and `answer`
 * settles it on a later turn of the clock, so callers hear nothing inside their own call. A
 * full-screen ad likewise opens on a later turn, uses up what was loaded and passes the panel's
 * signals on as its own. A banner is a picture on the stage, scaled from dp to stage units.
 */
#include "platform/ads/AdService.h"

#include "platform/ads/PracticeAdPanel.h"
#include "platform/ads/PracticeAds.h"
#include "platform/art/Art.h"
#include "platform/base/App.h"
#include "platform/device/Device.h"
#include "platform/stage/Stage.h"
#include "platform/time/Clock.h"

namespace {

constexpr double BannerWidthDp = 400, BannerHeightDp = 50, PixelsPerInchAtOneDp = 160;

bool isServiceSetUp = false;

bool networkHasAds() {
  using enum PracticeAds::Outcome;
  auto outcome = PracticeAds::outcome();
  return isServiceSetUp && outcome != NoFill && outcome != Error && outcome != Silence;
}

}  // namespace

void AdService::setUp(const QString&) {
  isServiceSetUp = true;
  // Delayed, so that listeners added right after `setUp` still hear it.
  Clock::next(app(), [] { sigInitialized.dispatch(); });
}

void AdService::dispose() {
  isServiceSetUp = false;
  PracticeAdPanel::dismiss();
}

void AdSlot::setUp() {
  // A changed outcome can take away an ad that was loaded. It also asks again for a load still
  // waiting, which is how one that met silence gets its answer later.
  PracticeAds::sigChange.add(this, [this] {
    isLoaded_ = isLoaded_ && networkHasAds();
    if (isLoading_) Clock::next(this, &AdSlot::answer);
  });
}

void AdSlot::load(const QStringList&) {
  isLoading_ = true;
  Clock::next(this, &AdSlot::answer);
}

bool AdSlot::isLoaded() const {
  return isLoaded_;
}

void AdSlot::answer() {
  // Both `load` and a change of outcome may have queued an answer; the first clears the flag and
  // the others end here. Silence leaves the flag set, so the load stays open.
  if (!isLoading_ || PracticeAds::outcome() == PracticeAds::Outcome::Silence) return;
  isLoading_ = false;
  isLoaded_ = networkHasAds();
  if (isLoaded_) return sigLoaded.dispatch();
  bool isEmpty = PracticeAds::outcome() == PracticeAds::Outcome::NoFill;
  sigLoadError.dispatch(
      AdService::loadError(isEmpty ? AdService::NoFill : AdService::InternalError));
}

void FullScreenAd::show() {
  Clock::next(this, &FullScreenAd::open);
}

void FullScreenAd::open() {
  // Checked here and not in `show`, since the ad may be gone or another panel open by the time
  // this runs.
  if (!isLoaded() || PracticeAdPanel::isOpen()) return sigFailedToShow.dispatch();
  // Used up before any signal goes out, so a listener can load the next ad at once.
  useUp();
  auto panel = PracticeAdPanel::open(kind_ == Kind::RewardedVideo);
  // The captured reference keeps this ad alive while the panel's signal holds the handler.
  panel->sigReward.add(app(), [self = Ref(this)] { self->sigRewardEarned.dispatch(); });
  panel->sigClose.add(app(), [self = Ref(this)] { self->sigDismissed.dispatch(); });
  sigShown.dispatch();
}

QSizeF AdBannerView::sizeInDp() const {
  if (place_) return place_->size();
  // The width follows the height: a limit of 32 dp gives 256 by 32.
  double height = std::min(BannerHeightDp, maxHeightInDp_);
  return {height * BannerWidthDp / BannerHeightDp, height};
}

void AdBannerView::show() {
  if (!strip_) strip_ = Art::make("ad/practice_banner.svg");
  strip_->setName("practiceBanner");
  const Screen& screen = Stage::get().screen();
  // At 320 dpi one dp is 2 pixels, before the screen's own pixel ratio. Dividing by the stage's
  // scale below turns pixels into stage units.
  double pixelsPerDp = Device::get().dpi / PixelsPerInchAtOneDp * screen.pixelsPerUnit;
  QSizeF size = sizeInDp() * pixelsPerDp / screen.scale();
  strip_->setScale(size.width() / BannerWidthDp, size.height() / BannerHeightDp);
  // A given place is in screen pixels and has to be mapped back to the stage; without one the
  // banner is centred at the top.
  QPointF corner = place_ ? screen.toPixels().inverted().map(place_->topLeft())
                          : QPointF((Screen::StageWidth - size.width()) / 2, 0);
  strip_->setPosition(corner.x(), corner.y());
  Stage::get().addChild(strip_);
}

void AdBannerView::hide() {
  if (strip_) strip_->removeFromParent();
}

void AdBannerView::dispose() {
  hide();
  AdSlot::dispose();
}
