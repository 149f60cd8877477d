#pragma once

#include <QDateTime>
#include <functional>

#include "platform/time/Clock.h"

/// The date by which the game's rules go. The service that learns the server's date registers
/// itself here; until then it is the device's.
class GameClock {
 public:
  GameClock() = delete;

  static QDateTime now() { return source_(); }
  static void setSource(std::function<QDateTime()> source) { source_ = std::move(source); }

 private:
  static inline std::function<QDateTime()> source_ = Clock::date;
};
