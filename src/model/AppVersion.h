#pragma once

/// Which build this is.
struct AppVersion {
  enum class Build : unsigned char { Release, Development };

  /// Goes along with each call. Stored versions, talk scripts and the server's least version are
  /// compared with it.
  static inline int versionNumber = 149;
  static inline Build build = Build::Release;
  /// Files that an older build than this has fetched are fetched again.
  static constexpr int needCacheDeleteVersion = 110;

  static bool isRelease() { return build == Build::Release; }
  static bool isDevelpment() { return build == Build::Development; }
};
