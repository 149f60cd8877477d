#pragma once

#include <vector>

#include "platform/display/Filter.h"

class QImage;

/// How far, in pixels, the filters reach beyond what they are applied to.
int effectMargin(const std::vector<Filter>& filters, double scale);

/// How long `applyFilters` takes for each pixel; as in `Effort`.
double effectTime(const std::vector<Filter>& filters);

/// Applies the filters, in order, to premultiplied pixels that have such a margin around them.
void applyFilters(QImage& image, const std::vector<Filter>& filters, double scale);
