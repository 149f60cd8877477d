#pragma once

#include <QStringList>
#include <functional>

/// What a phone's system offers, for a desktop that plays as one. Where the phone would ask its
/// owner, a message box does, so that both the yes and the no can be tried:
///
/// - the push service, on both systems. A yes is remembered, a no lasts until the game ends;
/// - the tracking question and Apple's sign-in, with two made-up Apple IDs, on iOS;
/// - the navigation bar at the window's right edge, on Android.
class DesktopPhone {
 public:
  DesktopPhone() = delete;

  enum class System : unsigned char { Android, Ios };
  /// As `NativeDialog::show`.
  using Ask = std::function<void(const QString& title, const QString& message,
                                 const QStringList& labels, std::function<void(int)> answer)>;

  /// Before the game starts.
  static void install(System system, const Ask& ask);
};
