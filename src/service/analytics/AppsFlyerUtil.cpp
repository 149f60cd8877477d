/*
 * Passes attribution events on to the device's own `Attribution`, or to the logging one where
 * there is none. `init` chooses the service, and the other calls do nothing until it has.
 * Parameters travel as JSON text.
 */
#include "service/analytics/AppsFlyerUtil.h"

#include <QJsonArray>
#include <QJsonDocument>

#include "model/player/UserData.h"
#include "service/analytics/AnalyticsSink.h"
#include "zel/core/Console.h"
#include "zel/util/OsUtil.h"

namespace {

/// No value at all counts as an empty object.
QString parametersAsJson(const Value& value) {
  if (value.isNothing()) return "{}";
  // A `QJsonDocument` holds only an array or an object, so the value is wrapped in an array and
  // the brackets are cut off again: 5 becomes "[5]" and then "5". The compact form matters, as it
  // puts exactly one byte at each end.
  QByteArray list = QJsonDocument(QJsonArray{value.toJson()}).toJson(QJsonDocument::Compact);
  return QString::fromUtf8(list.sliced(1).chopped(1));
}

}  // namespace

void AppsFlyerUtil::init(const QString& devKey, const QString& appStoreId, int attUserAuthTimeout) {
  // Set before `start` is tried, so later events still go to this service when starting has
  // failed.
  service_ = Attribution::system ? Attribution::system : AnalyticsSink::attribution();
  try {
    // The viewer's id is read here, so the player must be known by now. The store id is left empty
    // except on iOS.
    service_->start({.devKey = devKey,
                     .appStoreId = OsUtil::isIos() ? appStoreId : QString(),
                     .userId = UserData::viewer()->id,
                     .trackingWaitSeconds = attUserAuthTimeout});
  } catch (const std::exception&) {
    Console::log("attribution didn't start");  // what it says may hold the key
  }
}

void AppsFlyerUtil::trackEvent(const QString& name, const Value& parameters) {
  if (service_) service_->trackEvent(name, parametersAsJson(parameters));
}

void AppsFlyerUtil::validateAndTrackInAppPurchase(const QString& publicKey,
                                                  const QString& signature,
                                                  const QString& purchaseData, const QString& price,
                                                  const QString& currency,
                                                  const Value& additionalParameters) {
  if (!service_) return;
  service_->trackPurchase({publicKey, signature, purchaseData, price, currency,
                           parametersAsJson(additionalParameters)});
}
