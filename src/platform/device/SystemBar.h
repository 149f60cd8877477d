#pragma once

#include <functional>

/// The navigation bar that some phones draw beside the game. A phone's build registers what shows
/// and hides it; other screens have none.
class SystemBar {
 public:
  SystemBar() = delete;

  static void setVisible(bool visible) { apply_(visible); }
  static void setSystem(std::function<void(bool visible)> apply) { apply_ = std::move(apply); }

 private:
  static inline std::function<void(bool)> apply_ = [](bool) {};
};
