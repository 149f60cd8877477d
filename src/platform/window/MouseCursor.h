#pragma once

class Node;

/// The look of the mouse pointer. A finger has none.
class MouseCursor {
 public:
  MouseCursor() = delete;

  /// From now on it is a hand while it is over that node and pointer events are on.
  static void showHandOver(Node& node);
  static bool isHand();
};
