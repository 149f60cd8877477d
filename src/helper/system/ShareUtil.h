#pragma once

#include "async/Future.h"
#include "platform/device/ShareSheet.h"

/// Hands a text and a picture to the player's other apps. A desktop that plays a phone has no sheet
/// for that: there the text goes to the clipboard and the picture into a folder.
class ShareUtil {
 public:
  ShareUtil() = delete;

  static bool isSupported();
  /// Settles when the sheet has closed, and fails unless something was sent.
  static Future<> share(const QString& text, const Ref<Pixels>& image = nullptr,
                        const QString& url = {});

  static bool isNetworkSupported(const QString& network);
  /// Past the sheet. False when nothing was sent.
  static bool sharePost(const ShareSheet::Post& post, const QString& network);
};
