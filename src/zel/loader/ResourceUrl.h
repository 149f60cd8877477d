#pragma once

#include "async/Future.h"

/// The content server: pictures, music and talk scripts that don't come with the game. Its files
/// lie in two places that hold the same: a network that is quick everywhere, and the bucket behind
/// it.
///
/// A path begins with "/": "/icon/apple.svg". What begins with "app:/" comes with the game and is
/// never fetched here.
class ResourceUrl {
 public:
  ResourceUrl() = delete;

  /// Off: the bucket alone.
  static inline bool cloudfront = true;
  static QString cloundfrontUrl();
  static QString s3Url();
  /// For those who need a full address.
  static QString defaultBaseUrl() { return cloudfront ? cloundfrontUrl() : s3Url(); }

  /// From the network, and once more from the bucket when that fails for any reason. The error is
  /// that of the last try.
  static Future<QByteArray> loadByteArray(const QString& path);
  static Future<QString> loadString(const QString& path);

  /// From now on clip loaders take paths and full addresses, and web views show pages.
  static void connectLoaders();
};
