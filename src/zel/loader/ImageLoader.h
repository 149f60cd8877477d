#pragma once

#include "async/Future.h"
#include "platform/display/Bitmap.h"

/// Still pictures by their full address, such as other games' banners, kept on the device.
class ImageLoader {
 public:
  ImageLoader() = delete;

  static inline double requestTimeOut = 10;  // seconds

  /// From the device, or else from its server. What isn't a picture fails, and isn't kept.
  static Future<Ref<Bitmap>> getImage(const QString& url);
  /// Whether it is on the device.
  static bool hasImage(const QString& url);
  static void removeCache(const QString& url);
};
