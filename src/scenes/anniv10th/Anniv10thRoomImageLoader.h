#pragma once

#include "async/Future.h"
#include "platform/display/Pixels.h"

/// The photos of players' rooms that pass by on the anniversary's page: some of the content
/// server's, chosen anew at each boot and kept on the device.
class Anniv10thRoomImageLoader {
 public:
  Anniv10thRoomImageLoader() = delete;

  static constexpr int MOST = 20;

  /// Completes when each chosen photo has come or failed. Each counts as soon as it is there.
  static Future<> loadImages();
  static int avaiableImageNums();
  /// They come round and round. One that turns out to be no picture is dropped, and the next one
  /// taken; it fails when none is left.
  static Future<Ref<Pixels>> getNextImage();

  /// Different numbers of a range "first-end", without its end. Nothing for any other text.
  static std::optional<std::vector<int>> chooseNumbers(const QString& range);
};
