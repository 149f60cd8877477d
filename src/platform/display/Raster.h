#pragma once

#include <QImage>

#include "platform/display/ColorMatrix.h"
#include "platform/display/Matrix.h"
#include "platform/display/Quality.h"

/// A finished picture of a drawing. Its pixel (0, 0) lies at `offset` from the place, in whole
/// pixels, at which the drawing's origin stands on screen. A new one has its size at once, and its
/// pixels after `Easel::finish`.
struct Raster {
  std::uint64_t id = 0;
  Matrix matrix;  // as drawn; of the place only the fraction of a pixel remains
  ColorMatrix colors;
  Quality quality = Quality::Medium;
  QRectF bounds;   // of the whole drawing, from its origin, in pixels
  QRectF covered;  // the part of it that the picture holds
  QPoint offset;
  QImage image;
  QRect solid;             // a part of the picture that hides all that is behind it
  bool isRefined = false;  // painted twice as fine first
  bool isPattern =
      false;         // never shown: a finer picture, from which those of a moving part are made
  size_t bytes = 0;  // what the picture costs beyond the drawing itself
  std::uint64_t lastUse = 0;
};

/// Recolours premultiplied pixels in place.
void applyColors(QImage& image, const ColorMatrix& colors);
/// Each pixel of the smaller picture becomes the mean of four of the other.
void halve(const QImage& from, QImage& to);
/// The part around the middle in which every pixel hides what is behind it: all of a background,
/// what lies between the round corners of a panel.
QRect solidPart(const QImage& image);
