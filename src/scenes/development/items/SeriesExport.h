#pragma once

#include <QString>

/// Which picture files belong to which series of the catalogue, for those who keep the art.
class SeriesExport {
 public:
  SeriesExport() = delete;

  /// A line a series, the newest first: `name,chara/a&wall/b`.
  static QString csv();
};
