#pragma once

#include <QStringList>

class QFont;
struct TextStyle;

/// The device's fonts.
class Fonts {
 public:
  /// The families installed on this device, in alphabetical order.
  static QStringList families();
  /// What texts without a font of their own get. A round face is taken first where a list names
  /// one.
  static const QString& standard();

  static QFont of(const TextStyle& style);
};
