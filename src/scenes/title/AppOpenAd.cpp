#include "scenes/title/AppOpenAd.h"

#include <algorithm>

#include "helper/ad/AdmobHelper.h"
#include "model/ClientConfig.h"
#include "model/Master.h"
#include "platform/time/Clock.h"
#include "zel/core/Director.h"
#include "zel/util/Notice.h"
#include "zel/util/OsUtil.h"

namespace {
constexpr int LongToast = 4;  // seconds
}

void AppOpenAd::start(Ref<Scene> scene) {
  if (!ClientConfig::instance().isShowAppOpenAd()) return;
  busy_ = true;
  // An ad that is loaded already has to wait until the scene runs.
  Futures::later()
      .chain(this, [] { return AdmobHelper::loadAppOpenAd(); })
      .then(this, [this, scene] { show(scene); }, [this] { finish(false); });
}

void AppOpenAd::show(const Ref<Scene>& scene) {
  // Only the master tables say whether the server has these ads switched off.
  if (!Master::isKnown() && Director::runningScene() == scene) {
    Clock::after(this, 0.1, [this, scene] { show(scene); });
    return;
  }
  auto& config = ClientConfig::instance();
  if (Director::runningScene() != scene || !config.isShowAppOpenAd()) return finish(false);
  config.updateAppOpenAdExpire();
  AdmobHelper::showAppOpenAd().then(this, &AppOpenAd::finish);
  if (OsUtil::isAndroid()) Clock::after(this, 6, &AppOpenAd::hint);
}

void AppOpenAd::finish(bool shown) {
  busy_ = false;
  sigComplete.dispatch(shown);
}

void AppOpenAd::hint() {
  if (!AdmobHelper::isShowingAppOpenAd()) return;
  Notice::toast("右上の『アプリに移動』をタッチすると広告が消せます", LongToast);
  hintAgain(9);
}

/// More and more often, for as long as the player doesn't find the way out.
void AppOpenAd::hintAgain(double seconds) {
  Clock::after(this, seconds, [this, seconds] {
    if (!AdmobHelper::isShowingAppOpenAd()) return;
    Notice::toast("広告が消せない場合はアプリを終了してください", LongToast);
    hintAgain(std::max(seconds * 0.8, 4.5));
  });
}
