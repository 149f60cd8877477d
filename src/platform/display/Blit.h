#pragma once

#include <QRect>

class QImage;

/// The two things that the screen is made of, drawn straight into its pixels. A painter would do
/// the same with two to three times the work. What lies outside of either picture is left out.

/// Lays a part of a premultiplied picture over the target; its top left pixel comes to `place`.
/// One that is known to hide all that is behind it is only copied.
void blitImage(QImage& target, QPoint place, const QImage& image, const QRect& part, float opacity,
               bool isOpaque);
/// Lays a colour over a part of the target.
void blitColor(QImage& target, const QRect& part, unsigned rgb, float opacity);

/// All four channels times factor / 255.
inline unsigned scaledPixel(unsigned pixel, unsigned factor) {
  unsigned low = (pixel & 0xFF00FF) * factor, high = (pixel >> 8 & 0xFF00FF) * factor;
  low = (low + (low >> 8 & 0xFF00FF) + 0x800080) >> 8 & 0xFF00FF;
  high = (high + (high >> 8 & 0xFF00FF) + 0x800080) & 0xFF00FF00;
  return low | high;
}
