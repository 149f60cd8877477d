#pragma once

#include "platform/display/ColorMatrix.h"

class Node;

/// How things answer the finger: darker, in a pale blue light, while it is on them; dark while they
/// can't be used. A brightness of 1 is normal. `own` are the colours that the node has by itself.
class TouchLook {
 public:
  TouchLook() = delete;

  static void showUntouched(Node& node, const ColorMatrix& own = {});
  static void showTouched(Node& node, double brightness, const ColorMatrix& own = {});
  static void showDisabled(Node& node, double brightness, const ColorMatrix& own = {});
};
