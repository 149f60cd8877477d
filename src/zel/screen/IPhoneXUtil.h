#pragma once

#include <QRectF>
#include <QString>

/// The phones whose screen has a notch, and how much of it is free of that.
class IPhoneXUtil {
 public:
  IPhoneXUtil() = delete;

  /// The model, or nothing for other devices.
  static QString getDeviceName();
  static bool isIPhoneXSeries() { return !getDeviceName().isEmpty(); }

  // In the device's own points, held sideways. Both are null for other devices.
  static QRectF getSafeArea();
  static QSizeF getLogicalResolution();
};
