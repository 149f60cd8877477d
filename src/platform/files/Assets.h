#pragma once

#include <QByteArray>
#include <QStringList>

/// The files that come with the game: art, sounds, texts. Names are relative to the assets folder.
class Assets {
 public:
  /// The file's contents. Throws when there is none: the package is incomplete then.
  static QByteArray read(const QString& name);
  static bool has(const QString& name);
  /// The names of the files in a folder, without the folder, in the same order on every machine.
  /// With an ending such as ".tlk", those alone. None for a folder that isn't there.
  static QStringList list(const QString& folder, const QString& ending = {});
  /// Where the file lies. Empty for names that lead out of the folder.
  static QString path(const QString& name);
};
