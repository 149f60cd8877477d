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
