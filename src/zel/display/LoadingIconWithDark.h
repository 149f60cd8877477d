#pragma once

/// Tells the player to wait, most often for the server: the screen is dark, and nothing can be
/// touched but message boxes. Whoever shows it hides it again when his wait is over, however it
/// ended; it goes when all have done so. When that takes long, a line says that the wait goes on.
class LoadingIconWithDark {
 public:
  LoadingIconWithDark() = delete;

  /// It goes by itself after that many seconds of frames. Only the first wait of several counts.
  /// -1 stands for the usual 30.
  static void show(double timeoutSeconds = -1);
  /// Forced: at once, whoever still waits.
  static void hide(bool forced = false);
  // For `BusyWait`, which has limits of its own: it stays until it's let go of.
  static void hold();
  static void letGo();
  static bool isShowing();
  /// How dark the screen is during the present wait.
  static void setDarkAlpha(double alpha);
};
