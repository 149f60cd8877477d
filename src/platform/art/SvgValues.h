#pragma once

#include <QPainterPath>
#include <optional>

#include "platform/display/Matrix.h"

/// The small languages inside SVG's attributes. Each gives nothing for what it can't read.
namespace svg {

/// No number is larger, and one that is next to nothing is read as 0.
constexpr double Largest = 1e6;

std::optional<double> number(QStringView text);
/// As many as the text begins with.
std::optional<std::vector<double>> numbers(QStringView text);
std::optional<Matrix> transform(QStringView text);
std::optional<QPainterPath> path(QStringView text);
/// A colour as #rgb, #rrggbb or one of the common names.
std::optional<unsigned> color(QStringView text);

}  // namespace svg
