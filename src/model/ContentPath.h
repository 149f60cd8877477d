#pragma once

#include <QString>
#include <algorithm>

/// Where the content server has a file that the master names. A name that isn't plain, and might
/// lead out of its folder, leads nowhere.
inline QString contentPath(const QString& folder, const QString& name, const QString& extension) {
  auto fits = [](QChar c) { return c.isLetterOrNumber() || c == '_' || c == '-' || c == '.'; };
  bool plain = !name.isEmpty() && !name.startsWith('.') && !name.contains("..") &&
               std::all_of(name.begin(), name.end(), fits);
  return plain ? folder + name + extension : QString();
}

/// Empties a name from the server that is to become part of a path, unless it is made of ASCII
/// letters, digits, "_" and "-" alone.
inline void dropUnlessPlain(QString& stem) {
  auto fits = [](QChar c) {
    return c.unicode() < 128 && (c.isLetterOrNumber() || c == '_' || c == '-');
  };
  if (!std::all_of(stem.cbegin(), stem.cend(), fits)) stem.clear();
}

/// Whether a whole path from the server begins with that folder, and stays inside it.
inline bool staysInFolder(const QString& path, const QString& folder) {
  auto fits = [](QChar c) { return c.isLetterOrNumber() || QStringView(u"_-./").contains(c); };
  return path.startsWith(folder) && !path.contains("..") && !path.contains("//") &&
         std::all_of(path.begin(), path.end(), fits);
}

/// Where the music of that name is, in the package or on the content server, for
/// `SoundLoader::loadByPath`. Empty without a name, and for one that might lead elsewhere.
inline QString musicPath(const QString& name) {
  const QString package = "app:/";
  if (!name.startsWith(package)) return contentPath("/item/bgm/", name, ".mp3");
  return staysInFolder(name.mid(package.size() - 1), "/") ? name : QString();
}
