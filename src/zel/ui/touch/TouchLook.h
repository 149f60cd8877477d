#pragma once

class Node;

/// How things answer the finger: darker, in a pale blue light, while it is on them; dark while they
/// can't be used. A brightness of 1 is normal.
class TouchLook {
 public:
  TouchLook() = delete;

  static void showUntouched(Node& node);
  static void showTouched(Node& node, double brightness);
  static void showDisabled(Node& node, double brightness);
};
