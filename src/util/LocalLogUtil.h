#pragma once

#include <QStringList>

#include "platform/files/Files.h"

/// The log that the game's developers find on their own phones: one file for each boot, with what
/// the game says about its ads, its stays in the background, its errors. Other players have none.
/// Each line is in the file as soon as it's written.
class LocalLogUtil {
 public:
  LocalLogUtil() = delete;

  /// At each boot, once it's known who plays.
  static void initialize(const QString& userId);
  static void log(const QString& text);
  static void breakline();

  static bool isDeveloper(const QString& userId);
  /// Their ids, for builds that players have and for others.
  static void setDevelopers(const QStringList& inRelease, const QStringList& inDevelopment);

  static File logRootDirectory() { return Files::documents("log"); }
  /// All whole lines of such a file.
  static Result<QStringList> readLog(const File& file);
};
