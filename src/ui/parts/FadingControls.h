#pragma once

#include <vector>

#include "platform/base/Signal.h"

class DelayedFunction;
class Node;
class Tween;

/// Lets a screen's buttons and captions fade when the player only looks. Its owner starts and stops
/// the timer, and takes the touch areas away while they are faded out.
class FadingControls : public Object {
 public:
  static constexpr double HIDE_UI_TIME = 5;

  /// The parts must last as long as this does.
  explicit FadingControls(std::vector<Node*> parts);
  ~FadingControls() override;

  /// In place of one that runs.
  void startTimer(double seconds = HIDE_UI_TIME);
  void stopTimer();

  bool isFadedOut() const { return isFadedOut_; }
  void fadeOut();
  /// False when they weren't out.
  bool fadeIn();

  Signal<> sigFadeOut;  // also when they were out already
  Signal<> sigGone;     // nothing of them is to be seen any more

 private:
  void fadeTo(double alpha, double seconds);

  std::vector<Node*> parts_;
  std::vector<Ref<Tween>> fades_;
  Ref<DelayedFunction> timer_;
  bool isFadedOut_ = false;
};
