#pragma once

#include "platform/device/PushService.h"
#include "quorbi/rpc/QuorbiRpc.h"

/// Messages that reach the player while he doesn't play. The game's own server sends them; this
/// tells by which token it finds the device.
class PushNotificationsRpc : public QuorbiRpc {
 public:
  QString name() const override { return "pushNotifications"; }

  /// Starts the device's service. Call it once, after the platform's client is there.
  static void initAne();

  /// Asks the player whether the game may. The error's data is what he decided instead.
  Future<PushService::Status> requestAuthorisation();
  /// The device's token as the servers take it; asks the player first where he has to be asked.
  /// When there is no such service, the error's data is false.
  Future<QString> getPushToken();

  // The platform can send messages at a given date by itself.

  using Params = std::map<QString, Value>;
  Future<> scheduleNotification(const QDateTime& date, const QString& text,
                                const Params& params = {});
  /// In place of all others.
  Future<> clearAndScheduleNotification(const QDateTime& date, const QString& text,
                                        const Params& params = {});
  Future<> rescheduleNotification(const QDateTime& cancelDate, const QDateTime& date,
                                  const QString& text, const Params& params = {});
  Future<> unscheduleNotification(const QDateTime& cancelDate);
  Future<> subscribeGroup(const QString& groupId);
  Future<> unsubscribeGroup(const QString& groupId);

 protected:
  bool isSecret(const JsonRpcRequest&) const override { return true; }

 private:
  Future<QString> registerDevice();
  template <class... Args>
  Future<> postWithToken(const QString& method, const Args&... args);
};
