#pragma once

#include <QString>

/// What the game knows of the machine it runs on. All of it can be set before the start, so that
/// the ways of other devices can be tried on this one.
struct Device {
  /// The system's own description of itself. Phones put their system and model in here.
  QString system = "Desktop";
  QString version = "1.0";
  QString model = "Desktop";
  QString manufacturer;
  double dpi = 160;
  QString language = "ja";

  static const Device& get();
  static void set(Device device);

  static QString clipboard();
  static void setClipboard(const QString& text);
  /// Hands a web, mail or shop address to the system. False when it can't open it.
  static bool openAddress(const QString& address);
  /// The last address that was handed over.
  static const QString& lastAddress();
};
