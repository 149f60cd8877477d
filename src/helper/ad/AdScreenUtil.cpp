/*
 * Works out a banner's height and strip, and moves nodes clear of one at the bottom.
 */
#include "helper/ad/AdScreenUtil.h"

#include "helper/ad/AdBannerManager.h"
#include "helper/ad/AdConfig.h"
#include "zel/screen/ScreenResolutionUtil.h"
#include "zel/util/ScreenUtil.h"

int AdScreenUtil::stripHeightDp() {
  double screen = ScreenUtil::pixelToDp(ScreenUtil::screenSizeInPixel().height());
  // With a maximum of 40, a screen 800 dp high gives 40 instead of 90, and one of 400 gives 32.
  return std::min(screen >= 720 ? 90 : screen > 400 ? 50 : 32, AdConfig::maxHeightDp);
}

QRectF AdScreenUtil::topStrip(double heightDp) {
  QRectF visible = ScreenResolutionUtil::getCoverRect();
  return {visible.x(), 0, visible.width(), ScreenUtil::dpToStagePoint(heightDp)};
}

double AdScreenUtil::adjustYNoOverlapBanner(Node& object, int offset) {
  const AdBannerManager& banners = AdBannerManager::instance();
  double before = object.y();
  if (!banners.checkOverlapBottomBanner(before + object.height())) return 0;
  // With a banner from 900 and a node 100 high at 850, the node goes to 792 and the result is -58.
  object.setY(banners.adAreaSize()->y() - object.height() + offset);
  return object.y() - before;
}
