#pragma once

#include <QDateTime>

#include "service/AbstractService.h"

/// The game's date: the device's, moved by what the server's differs from it. Daily gifts, events,
/// sales and waiting times all go by it, so that setting the device's clock gains nothing.
class DateService : public AbstractService {
 public:
  QString name() const override { return "date"; }

  /// Learns the server's date, and brings it. When that fails, the clock goes on as before.
  Future<QDateTime> syncDate();
  QDateTime getDate() const;

  /// From now on it is that date; for developers, who travel in time.
  void setDate(const QDateTime& date);

 private:
  double offset_ = 0;  // milliseconds from the device's date to the server's; for all players
};
