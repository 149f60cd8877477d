#pragma once

#include <QImage>

#include "platform/display/Matrix.h"

/// Fills the target with a premultiplied picture, turned and scaled: each of its pixels is mixed
/// from the four around the place to which the matrix takes it. The source's outermost pixels must
/// be transparent, since they stand for all that lies beyond.
void warpImage(QImage& target, const QImage& source, const Matrix& toSource);
