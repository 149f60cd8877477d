#pragma once

#include "async/Future.h"
#include "platform/display/Pixels.h"

/// How much a picture from outside may be. The usual ones leave room for 2048 × 2048 pixels.
struct PictureLimits {
  qint64 bytes = 4 << 20;
  qint64 pixels = 4 << 20;
  double seconds = 30;  // for the download
  bool jpegOnly = false;
};

/// The one way to a picture that isn't the game's own: a player's face, a photo, another game's
/// banner. Its server learns nothing of the player, neither a token nor a cookie, and what comes
/// back is read as PNG, JPEG, GIF, WebP or BMP alone, never as art.
///
///     OutsidePicture::load(url).then(this, [this](const Ref<Pixels>& photo) { show(photo); },
///                                          [this] { showPlaceholder(); });
///
/// What is too large, too slow or no such picture is an error of the future.
class OutsidePicture {
 public:
  OutsidePicture() = delete;

  /// `keep` gets the bytes once they have proved good, for whoever has a cache.
  static Future<Ref<Pixels>> load(const QString& url, const PictureLimits& limits = {},
                                  std::function<void(const QByteArray&)> keep = nullptr);
  /// For bytes from a cache, or that came another way.
  static Future<Ref<Pixels>> decode(const QByteArray& bytes, const PictureLimits& limits = {});
};
