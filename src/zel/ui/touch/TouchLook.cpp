#include "zel/ui/touch/TouchLook.h"

#include "platform/display/Node.h"
#include "zel/util/ColorTransformUtil.h"

namespace {

/// Its alpha tells this light from what else may shine around a node.
const Filter light = Filter::glow(0x8EE1FF, 0.96, 9, 3);

/// What the node wears besides our own: the light, and the shade that comes before it.
std::vector<Filter> ownFilters(const Node& node) {
  std::vector<Filter> filters = node.filters();
  if (!filters.empty() && filters.back() == light) filters.resize(filters.size() - 2);
  return filters;
}

}  // namespace

void TouchLook::showUntouched(Node& node, const ColorMatrix& own) {
  node.setFilters(ownFilters(node));
  node.setColors(own);
}

void TouchLook::showTouched(Node& node, double brightness, const ColorMatrix& own) {
  // As a filter, the shade leaves the light around it alone.
  std::vector<Filter> filters = ownFilters(node);
  filters.push_back(Filter::colors(ColorTransformUtil::createBrightnessTransform(brightness)));
  filters.push_back(light);
  node.setFilters(std::move(filters));
  node.setColors(own);
}

void TouchLook::showDisabled(Node& node, double brightness, const ColorMatrix& own) {
  node.setFilters(ownFilters(node));
  node.setColors(ColorTransformUtil::createBrightnessTransform(brightness) * own);
}
