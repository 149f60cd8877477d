#pragma once

/// A bobbing jellyfish on a dark screen, while an interstitial is fetched and played. Nothing can
/// be touched meanwhile. Calls aren't counted: one `hide` ends any number of `show`.
class LoadingAdMiniKurage {
 public:
  LoadingAdMiniKurage() = delete;

  static constexpr double UsualTimeout = 30;

  /// It goes by itself after so many seconds.
  static void show(double timeoutSeconds = UsualTimeout);
  static void hide();
};
