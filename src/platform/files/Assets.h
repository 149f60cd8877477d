#pragma once

#include <QByteArray>
#include <QString>

/// The files that come with the game: art, sounds, texts. Names are relative to the assets folder.
class Assets {
 public:
  /// The file's contents. Throws when there is none: the package is incomplete then.
  static QByteArray read(const QString& name);
  static bool has(const QString& name);
  /// Where the file lies. Empty for names that lead out of the folder.
  static QString path(const QString& name);
};
