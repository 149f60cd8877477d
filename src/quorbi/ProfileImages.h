#pragma once

#include "async/Future.h"
#include "platform/display/Pixels.h"

/// The pictures that players have chosen on the platform, by their addresses. The device keeps the
/// last thousand. Several who ask for one at the same time share a download, and the pixels that
/// come of it. One that failed isn't tried again until `retryFailed`.
class ProfileImages {
 public:
  ProfileImages() = delete;

  /// Of a person whose picture nobody has named: the platform picks one of his accounts' pictures.
  static QString getIconUrl(const QString& personId, const QString& socialProvider = {});
  /// `noCache` fetches it anew.
  static Future<Ref<Pixels>> load(const QString& url, bool noCache = false);
  static Future<Ref<Pixels>> getProfileImage(const QString& personId,
                                             const QString& socialProvider = {},
                                             bool noCache = false) {
    return load(getIconUrl(personId, socialProvider), noCache);
  }

  /// Whether it's on the device.
  static bool isCached(const QString& url);
  static void deleteCache();
  static void retryFailed();
};
