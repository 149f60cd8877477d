#pragma once

#include <functional>

/// The offerwall, for those who lead the player there. The screens that show it register here;
/// until then there is none.
class SkyflagUtil {
 public:
  SkyflagUtil() = delete;

  static void transitCushionScene() { open_(); }
  static void setCushionScene(std::function<void()> open) { open_ = std::move(open); }

 private:
  static inline std::function<void()> open_ = [] {};
};
