#pragma once

#include <utility>

/// One owner's share in `LoadingIcon` or `LoadingIconWithDark`, which count who waits. However
/// often it is switched off, it takes away nobody else's wait.
template <class Icon>
class WaitSwitch {
 public:
  void set(bool on) {
    if (std::exchange(isOn_, on) != on) on ? Icon::show() : Icon::hide();
  }
  bool isOn() const { return isOn_; }

 private:
  bool isOn_ = false;
};
