/*
 * Shows an explanation on iOS until its button has been tapped, then requests authorization and
 * notes in ClientConfig that this was done. The future of showIfNeed() completes on the tap,
 * without waiting for the system's answer, or at once when no page is needed.
 */
#include "ui/window/WindowAtt.h"

#include "model/ClientConfig.h"
#include "platform/art/View.h"
#include "platform/device/Tracking.h"
#include "service/analytics/AppsFlyerUtil.h"
#include "zel/display/Layouter.h"
#include "zel/display/TransparentTouchButton.h"
#include "zel/ui/component/TmButton.h"
#include "zel/util/OsUtil.h"

namespace {

class WindowAttView : public ViewOf<WindowAttView> {
 public:
  static constexpr auto File = "ui/tracking.svg";

  Part<TmButton> btnNext{this, "btnNext"};
};

}  // namespace

bool WindowAtt::isNeedShow() {
  return OsUtil::isIos() && !ClientConfig::instance().doneChoicePermissionAtt &&
         Tracking::isSupported();
}

Future<> WindowAtt::showIfNeed(Container& container) {
  Completer<> passed;
  if (isNeedShow()) {
    // Takes the window's own completer, so that next() settles the future returned here.
    passed = container.addChild(make<WindowAtt>())->passed_;
  } else {
    passed.complete();
  }
  return passed.future();
}

void WindowAtt::setUp() {
  MSprite::setUp();
  addChild(TransparentTouchButton::createPane(0.5));
  auto view = $(make<WindowAttView>()).centerX().centerY().addTo(Ref(this));
  view->btnNext->sigTouch.add(this, &WindowAtt::next);
}

void WindowAtt::next() {
  removeFromParent();
  if (Tracking::isSupported()) {
    Tracking::requestAuthorization(
        [](const QString& status) { AppsFlyerUtil::trackEvent("ReqIDFA_" + status, {}); });
  }
  auto& config = ClientConfig::instance();
  // Saved whatever the player tells the system, so the page doesn't come back at the next start.
  config.doneChoicePermissionAtt = true;
  config.save();
  passed_.complete();
}
