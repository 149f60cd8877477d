#pragma once

class AnyFuture;

/// The small mark in the lower right corner: something is loading, and the game goes on meanwhile.
/// Whoever shows it hides it again; it goes when all have done so.
class LoadingIcon {
 public:
  LoadingIcon() = delete;

  static void show();
  /// There, unless it is up already.
  static void show(double x, double y);
  static void hide();
  /// Until that has ended, however it ends.
  static void showDuring(const AnyFuture& work);
  static bool isShown();
};
