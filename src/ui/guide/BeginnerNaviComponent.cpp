/*
 * Takes a panel through its stay: show slides it in, wait makes it tappable and watches the time,
 * and hide slides it out, removes it, signals and disposes of it. slide_ carries the state: it is
 * set by the first slideIn and emptied by hide. A bottom banner that comes or goes in between
 * starts the slide again, followed by another wait.
 */
#include "ui/guide/BeginnerNaviComponent.h"

#include "async/Tween.h"
#include "helper/ad/AdBannerManager.h"
#include "platform/art/View.h"
#include "task/ScreenShotTask.h"
#include "zel/display/TransparentTouchButton.h"
#include "zel/display/text/FTETextFieldBuilder.h"
#include "zel/screen/ScreenResolutionUtil.h"

class BeginnerNaviView : public ViewOf<BeginnerNaviView> {
 public:
  static constexpr auto File = "ui/guide/beginner_navi.svg";
};

void BeginnerNaviComponent::setUp() {
  ActorSprite::setUp();
  setName("beginnerNavi");
  addChild(make<BeginnerNaviView>());
  FTETextFieldBuilder::build(message_)
      .width(420)
      .height(72)
      .size(24)
      .leading(8)
      .multiline()
      .color(0x534128)
      .pos(34, 45)
      .addTo(this);
  // Starts out of sight, where hide also sends it back to.
  setPosition(378, AboveScreen);
  ScreenResolutionUtil::keepToEdge(*this, 1);
}

void BeginnerNaviComponent::show() {
  AdBannerManager& banners = AdBannerManager::instance();
  banners.sigShowBottomBanner.add(this, &BeginnerNaviComponent::slideIn);
  banners.sigHideBottomBanner.add(this, &BeginnerNaviComponent::slideIn);
  // Keeps the hint out of screenshots.
  ScreenShotTask::sigBeforeCapture.add(this, [this] { setVisible(false); });
  ScreenShotTask::sigAfterCapture.add(this, [this] { setVisible(true); });
  slideIn();
}

/// To its place below the banner; again when that comes or goes.
void BeginnerNaviComponent::slideIn() {
  // Two tweens at once would both be setting y.
  if (slide_) slide_->stop();
  // A restY_ of 10 with a banner overlapping by 50 gives 60.
  double rest = restY_ + AdBannerManager::instance().topBannerOverlapHeight();
  slide_ = Tween::to(this, 0.5, {.y = rest}, Ease::QuadOut);
  slide_->done().then(this, &BeginnerNaviComponent::wait);
}

void BeginnerNaviComponent::wait() {
  // Runs after every completed slide, so the button of an earlier one is replaced, not stacked.
  if (button_) button_->removeFromParent();
  button_ = $(make<TransparentTouchButton>(int(width()), int(height())))
                .onTouch(this, &BeginnerNaviComponent::hide)
                .addTo(this);
  setUpdateFunc([this] {
    if (updateTime() >= 4.5) hide();
  });
}

void BeginnerNaviComponent::hide() {
  // Null before the first slide and once it is leaving, so a tap and the end of the time can't
  // both send it off.
  if (!slide_) return;
  // A banner that changed during the way out would otherwise call slideIn and bring the panel
  // back.
  AdBannerManager::instance().sigShowBottomBanner.removeOwner(this);
  AdBannerManager::instance().sigHideBottomBanner.removeOwner(this);
  std::exchange(slide_, nullptr)->stop();
  if (button_) button_->removeFromParent();
  clearUpdateFunc();
  Tween::to(this, 0.5, {.y = AboveScreen}, Ease::QuadOut)->done().then(this, [this] {
    removeFromParent();
    sigGone.dispatch();
    dispose();
  });
}
