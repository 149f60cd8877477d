#pragma once

#include <QString>

/// Named deadlines on the device's clock. Nothing ticks: whoever cares asks whether one has passed.
/// By one of them the game begins anew at a return from the background, and by another it looks for
/// mail.
class Intervals {
 public:
  Intervals() = delete;

  /// Starts the deadline, or starts it again, suspended or not.
  static void add(const QString& id, qint64 milliseconds);
  static void remove(const QString& id);
  static bool has(const QString& id);

  /// A suspended deadline never counts as passed. With a delay in seconds the deadline takes the
  /// value of the latest call of that moment: a video ad that starts soon after another one keeps
  /// it suspended.
  static void setIgnore(const QString& id, bool value, double delay = 0);

  /// False for unknown names too.
  static bool isElapsed(const QString& id);
};
