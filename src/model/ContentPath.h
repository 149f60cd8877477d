#pragma once

#include <QString>
#include <algorithm>

/// Where the content server has a file that the master names. A name that isn't plain, and might
/// lead out of its folder, leads nowhere.
inline QString contentPath(const QString& folder, const QString& name, const QString& extension) {
  auto fits = [](QChar c) { return c.isLetterOrNumber() || c == '_' || c == '-' || c == '.'; };
  bool plain =
      !name.isEmpty() && !name.startsWith('.') && std::all_of(name.begin(), name.end(), fits);
  return plain ? folder + name + extension : QString();
}
