/*
 * Shows a strip for a drawn app inside a touch button on the director's own ad layer. load only
 * waits for the list of apps; show draws one, and reports sigFail when there is none.
 */
#include "helper/ad/banner/OwnAdBanner.h"

#include <QUrl>

#include "helper/ad/AdScreenUtil.h"
#include "helper/ad/banner/OwnAdSprite.h"
#include "util/WebViewUtil.h"
#include "zel/core/Director.h"
#include "zel/display/TouchButton.h"

namespace {

/// It works whatever the game has switched off, and outlives changes of scene. Buttons of the game
/// stand close below, so it takes no touches beside its picture.
class AdTouchButton : public TouchButton {
 public:
  explicit AdTouchButton(Ref<Node> strip) : TouchButton(std::move(strip), nullptr, 0, 0) {
    alwaysTouch = true;
  }
};

}  // namespace

void OwnAdBanner::setUp() {
  MiniBannerCreator::initialize();
}

Future<> OwnAdBanner::load() {
  return MiniBannerCreator::initialize();
}

void OwnAdBanner::show() {
  // The previous button must go first, or a second show would leave it on the layer.
  hide();
  std::optional<OwnBannerInfo> entry = MiniBannerCreator::choiceBanner();
  if (!entry) return sigFail.dispatch();
  strip_ = make<OwnAdSprite>(*entry);
  button_ = make<AdTouchButton>(strip_);
  button_->setPosition(strip_->area().x(), strip_->area().y());
  button_->sigTouch.add(this, &OwnAdBanner::openApp);
  Director::selfAdLayer()->addChild(button_);
  sigShow.dispatch();
}

void OwnAdBanner::openApp() {
  // Read at the tap and not at show, because the strip changes its app by itself.
  const QString& url = strip_->bannerInfo().url;
  // Other schemes are ignored, so an entry can't start anything but a web page.
  if (QString scheme = QUrl(url).scheme(); scheme == "http" || scheme == "https") {
    WebViewUtil::openOutside(url);
  }
}

void OwnAdBanner::hide() {
  // Only the button is given up; strip_ stays, and adStageArea goes on reporting its area.
  if (auto button = std::exchange(button_, nullptr)) {
    button->removeFromParent();
    button->dispose();
  }
}

std::optional<QRectF> OwnAdBanner::adStageArea() const {
  return strip_ ? strip_->area() : AdScreenUtil::topStrip(AdScreenUtil::stripHeightDp());
}

void OwnAdBanner::dispose() {
  hide();
  AdBanner::dispose();
}
