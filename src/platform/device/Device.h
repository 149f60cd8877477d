#pragma once

#include <QString>
#include <QStringList>
#include <optional>

/// What the game knows of the machine it runs on. All of it can be set before the start, so that
/// the ways of other devices can be tried on this one.
struct Device {
  enum class Photos : unsigned char { None, Refused, Granted };

  /// The system's own description of itself. Phones put their system and model in here.
  QString system = "Desktop";
  QString version = "1.0";
  QString model = "Desktop";
  QString manufacturer;
  double dpi = 160;  // in the window's units, each of which may be several pixels
  QString language = "ja";

  Photos photos = Photos::Granted;  // whether the game may add to the photo library
  /// Bytes left for the game's files; without a value, what the file system says.
  std::optional<qint64> space;

  // Android alone has these.
  QString buildProperties = "/system/build.prop";
  bool backgroundRestricted = false;
  bool ignoringBatteryOptimizations = false;
  QStringList activities;  // the system's screens that the game may open

  static const Device& get();
  static void set(Device device);

  /// Bytes left for the game's files; -1 when unknown.
  static qint64 freeSpace();

  static QString clipboard();
  static void setClipboard(const QString& text);
  /// Hands a web or mail address to the system, or that of one of its `activities`. False when it
  /// can't open it. No other user of the machine learns which page it was. Within a second of the
  /// last call nothing opens: until the browser shows, a quick finger goes on tapping.
  static bool openAddress(const QString& address);
  /// The last address that was handed over.
  static const QString& lastAddress();
};
