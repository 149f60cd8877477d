#pragma once

#include "model/player/UserData.h"
#include "platform/time/Clock.h"

class UserDataService;

/// Gives the player back a point of stroke power every three minutes, as the server does, so that
/// the display moves without calls. Only when he has none left, the server is asked.
class StrokePowerRecovery : public Object {
 public:
  explicit StrokePowerRecovery(UserDataService* service) : service_(service) {}

  /// From now on it is this record that recovers; its changes say from when on.
  void follow(const Ref<UserData>& player);
  /// The next point comes at that date. Without one, nothing changes.
  void update(const QDateTime& next);

 private:
  void onChange(const Ref<ChangeValues>& changes, const Ref<UserData>&);
  void begin();
  void recover();
  void ask();
  void setPower(int power);

  UserDataService* service_;
  Ref<UserData> player_;
  Clock::Timer timer_ = 0;
  bool isAsking_ = false;
};
