/*
 * Gets the device's token and sends it with requests that schedule messages or join groups. Each
 * of these goes through getPushToken first, which checks the permission, asks for it where it's
 * undecided and then registers the device, so a refusal ends the call before anything is posted.
 * The posts carry no login, but the setting's id and the token.
 */
#include "quorbi/rpc/PushNotificationsRpc.h"

#include "async/Futures.h"
#include "quorbi/Quorbi.h"
#include "zel/util/OsUtil.h"

namespace {

using Status = PushService::Status;

// The status goes along as a number in the error's data, where a missing service has false.
Error refusal(Status status) {
  return Error(Error::Kind::General, "the player doesn't want messages", 0, int(status));
}

// Milliseconds since 1970 in UTC, so one second after its start is 1000. A double holds present
// dates exactly, as they lie far below 2^53.
double wireDate(const QDateTime& date) {
  return double(date.toMSecsSinceEpoch());
}

}  // namespace

void PushNotificationsRpc::initAne() {
  static bool isStarted = false;
  // The flag is set before the service is looked for, so a second call does nothing, whatever the
  // first one found.
  if (std::exchange(isStarted, true) || !PushService::current()) return;
  const Setting& setting = Quorbi::current()->setting();
  PushService::current()->start(
      {.sandbox = OsUtil::isIos() && setting.development, .senderId = setting.gcmProjectNumber});
}

Future<Status> PushNotificationsRpc::requestAuthorisation() {
  Completer<Status> asked;
  PushService::current()->requestAuthorisation([asked](Status status) {
    // Any status but Authorised becomes an error, so steps chained to this future run only with
    // the player's consent.
    status == Status::Authorised ? asked.complete(status) : asked.completeError(refusal(status));
  });
  return asked.future();
}

Future<QString> PushNotificationsRpc::getPushToken() {
  if (!PushService::current()) {
    return Futures::error<QString>(Error(Error::Kind::General, "Not supported", 0, false));
  }
  // Android's players have agreed by installing the game.
  Status status = OsUtil::isAndroid() ? Status::Authorised : PushService::current()->status();
  switch (status) {
    case Status::Authorised:
      return registerDevice();
    case Status::NotDetermined:
      return requestAuthorisation().chain(this, [this](Status) { return registerDevice(); });
    default:
      return Futures::error<QString>(refusal(status));
  }
}

Future<QString> PushNotificationsRpc::registerDevice() {
  Completer<QString> registered;
  PushService::current()->registerDevice(
      [registered](QString token) {
        if (OsUtil::isAndroid()) return registered.complete("fcm:a:" + token);
        // The token may come in angle brackets, which are cut out: "<ab12>" is sent as
        // "fcm:i:ab12".
        for (char bracket : {'<', '>'}) {
          if (auto at = token.indexOf(bracket); at >= 0) token.remove(at, 1);
        }
        registered.complete("fcm:i:" + token);
      },
      [registered](const QString& reason) { registered.completeError(Error(reason)); });
  return registered.future();
}

// Puts the setting's id and the token before the given arguments, so a schedule call sends id,
// token, date, text and params in that order.
template <class... Args>
Future<> PushNotificationsRpc::postWithToken(const QString& method, const Args&... args) {
  // The arguments are captured by value, because the caller's references may be gone by the time
  // the player has answered and the token is there.
  return getPushToken().chain(this, [=, this](const QString& token) {
    return post(make<JsonRpcRequest>(method, quorbi->setting().id, token, args...));
  });
}

Future<> PushNotificationsRpc::scheduleNotification(const QDateTime& date, const QString& text,
                                                    const Params& params) {
  return postWithToken("scheduleNotification", wireDate(date), text, params);
}

Future<> PushNotificationsRpc::clearAndScheduleNotification(const QDateTime& date,
                                                            const QString& text,
                                                            const Params& params) {
  return postWithToken("clearAndScheduleNotification", wireDate(date), text, params);
}

Future<> PushNotificationsRpc::rescheduleNotification(const QDateTime& cancelDate,
                                                      const QDateTime& date, const QString& text,
                                                      const Params& params) {
  return postWithToken("rescheduleNotification", wireDate(cancelDate), wireDate(date), text,
                       params);
}

Future<> PushNotificationsRpc::unscheduleNotification(const QDateTime& cancelDate) {
  return postWithToken("unscheduleNotification", wireDate(cancelDate));
}

Future<> PushNotificationsRpc::subscribeGroup(const QString& groupId) {
  // Here the group stands between the setting's id and the token, an order that postWithToken
  // can't produce.
  return getPushToken().chain(this, [=, this](const QString& token) {
    return post(make<JsonRpcRequest>("subscribeGroup", quorbi->setting().id, groupId, token));
  });
}

Future<> PushNotificationsRpc::unsubscribeGroup(const QString& groupId) {
  return getPushToken().chain(this, [=, this](const QString& token) {
    return post(make<JsonRpcRequest>("unsubscribeGroup", quorbi->setting().id, groupId, token));
  });
}
