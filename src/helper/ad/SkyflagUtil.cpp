/*
 * Sends the player to the offerwall in the browser and notices when he returns. showOfferwall gets
 * the advertising id under the busy screen, builds the address from it and the current setting,
 * opens it and then waits for a sign from the stage. One shared future stands for the open visit
 * and is cleared when that ends.
 */
#include "helper/ad/SkyflagUtil.h"

#include <QUrl>

#include "async/Futures.h"
#include "helper/ad/AdConfig.h"
#include "model/player/UserData.h"
#include "platform/ads/AdvertisingId.h"
#include "platform/base/App.h"
#include "platform/net/Servers.h"
#include "platform/stage/Stage.h"
#include "scenes/common/AboutTapjoyScene.h"
#include "util/TamveloSetting.h"
#include "util/TransitSceneUtil.h"
#include "util/WebViewUtil.h"
#include "util/waiting/BusyWait.h"
#include "zel/core/Director.h"
#include "zel/util/OsUtil.h"

namespace {

Future<>& openVisit() {
  static auto* visit = new PerProgram<Future<>>;
  return *visit;
}

/// It names the player and holds a token: it must never get into a log.
QString offerwallAddress(const QString& advertisingId) {
  const TamveloSetting::Offerwall& wall = TamveloSetting::current().offerwall;
  QString host = wall.staging ? wall.stagingHost : wall.host;
  // The order of the cases matters: staging overrides the rest, and the token for a platform is
  // used only while incentives are enabled.
  QString token = wall.staging                    ? wall.stagingToken
                  : !AdConfig::enabledInsentive() ? wall.nonIncentiveToken
                  : OsUtil::isIos()               ? wall.iosToken
                                                  : wall.androidToken;
  auto encoded = [](const QString& text) { return QString(QUrl::toPercentEncoding(text)); };
  // The path is appended directly, so the fallback from Servers::platform() has to end in a slash.
  // Values are percent-encoded, or an "&" in one would start a new parameter.
  QString address = (host.isEmpty() ? Servers::platform() : "https://" + host + "/") +
                    "ad/p/ow/index?_owp=" + encoded(token) +
                    "&suid=" + encoded(UserData::viewer()->skyfallId);
  return advertisingId.isEmpty() ? address : address + "&sad=" + encoded(advertisingId);
}

Future<> playerIsBack() {
  Completer<> back;
  // Both listeners hang on this object, and their lambdas keep it alive. Whichever signal comes
  // first completes the future and disposes of it.
  auto waiting = make<Object>();
  // On a desktop the game stays in sight beside the browser.
  for (Signal<>* sign : {&Stage::get().sigActivate, &Stage::get().sigReturn}) {
    sign->add(waiting.get(), [back, waiting] {
      back.complete();
      waiting->dispose();
    });
  }
  return back.future();
}

}  // namespace

void SkyflagUtil::transitCushionScene() {
  TransitSceneUtil::whenAllowed([] { Director::pushScene(make<AboutTapjoyScene>()); });
}

Future<> SkyflagUtil::showOfferwall() {
  if (openVisit()) return openVisit();
  Future<> visit = openVisit() =
      BusyWait::during(getIDFA()).chain(app(), [](const QString& advertisingId) {
        return WebViewUtil::openOutside(offerwallAddress(advertisingId))
                   ? playerIsBack()
                   : Futures::error(Error("no browser"));
      });
  // Runs after success and failure alike; otherwise a browser that didn't open would block later
  // visits.
  auto close = [] { openVisit() = {}; };
  return visit.then(app(), close, close);
}

Future<QString> SkyflagUtil::getIDFA() {
  if (!AdvertisingId::isSupported()) return Futures::success(QString());
  // The static makes the first call send the request, and later calls share its future, even while
  // it is pending.
  static const auto* query = [] {
    Completer<QString> id;
    AdvertisingId::request([id](const QString& given, bool isTrackingLimited) {
      id.complete(isTrackingLimited ? QString() : given);
    });
    return new Future<QString>(id.future());
  }();
  return *query;
}
