#pragma once

/// The build's internal version: it goes along with each call, and stored versions are compared
/// with it.
struct AppVersion {
  static constexpr int versionNumber = 149;
};
