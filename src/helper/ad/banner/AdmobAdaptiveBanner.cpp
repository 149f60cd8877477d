/*
 * Wraps the network's banner view and its loader as an AdBanner. setUp creates both and starts
 * loading; without the ad service they stay null, and then load fails, show answers with sigFail
 * and no area is reported.
 */
#include "helper/ad/banner/AdmobAdaptiveBanner.h"

#include "helper/ad/AdConfig.h"
#include "helper/ad/AdLoad.h"
#include "helper/ad/AdmobHelper.h"
#include "service/analytics/TapjoyAnalyticsHelper.h"
#include "util/LocalLogUtil.h"
#include "util/TamveloSetting.h"
#include "zel/display/LayoutConst.h"
#include "zel/util/ScreenUtil.h"

void AdmobAdaptiveBanner::setUp() {
  if (!AdService::isSupported()) return;
  AdmobHelper::initialize();
  view_ = make<AdBannerView>(AdConfig::maxHeightDp);
  load_ = make<AdLoad>(view_, AdType::BANNER);
  load();
}

Future<> AdmobAdaptiveBanner::load() {
  if (!view_) return Futures::error(Error("adview is null"));
  const TamveloSetting& setting = TamveloSetting::current();
  return load_->start(setting.admobAdaptiveBannerId, /*timeout=*/0, setting.admobTestDevices)
      .onError(this, [](const Error& error) {
        // No fill gets a name of its own in the log, other errors their code.
        QString kind =
            AdmobHelper::isNoFill(error) ? "NoFill" : "errorCode" + QString::number(error.code);
        LocalLogUtil::log(kind + "  " + error.toString());
      });
}

void AdmobAdaptiveBanner::show() {
  if (!view_) return sigFail.dispatch();
  view_->show();
  sigShow.dispatch();
}

void AdmobAdaptiveBanner::hide() {
  if (view_) view_->hide();
}

std::optional<QRectF> AdmobAdaptiveBanner::adStageArea() const {
  if (!view_) return {};
  constexpr double Beyond = 300;  // wider than any screen
  // Starts at x = -300 and is 600 wider than the stage, so it reaches 300 past both edges. The
  // height is rounded down: 62.7 becomes 62.
  return QRectF(-Beyond, 0, LayoutConst::SCREEN_WIDTH + 2 * Beyond,
                std::floor(ScreenUtil::dpToStagePoint(view_->sizeInDp().height())));
}

void AdmobAdaptiveBanner::dispose() {
  if (load_) load_->dispose();
  AdBanner::dispose();
}
