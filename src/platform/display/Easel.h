#pragma once

class Drawing;
struct Raster;

/// Where rasters get their pixels. A new screen needs many at once, so they wait here until the
/// pixels are wanted, and are then painted side by side on several threads, large ones in bands.
class Easel {
 public:
  Easel() = delete;

  /// Paints the drawing into the raster's image as the raster says, and recolours it.
  static void paint(const Drawing& drawing, Raster& raster);
  /// The same before `finish` returns. The time is what it will take, as in `Effort`.
  static void add(const Drawing& drawing, Raster& raster, double time);
  /// Its rasters are about to go.
  static void forget(const Drawing& drawing);
  static void finish();
};
