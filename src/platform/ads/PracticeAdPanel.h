#pragma once

#include "platform/art/View.h"
#include "platform/text/Text.h"

class TouchEvent;

/// What the practice network shows in place of an ad that fills the screen: a short countdown and
/// a button to close it. Like a real one it stands above the whole game, which goes on below but
/// hears of no touch or key.
class PracticeAdPanel : public ViewOf<PracticeAdPanel> {
 public:
  static constexpr auto File = "ad/practice_ad.svg";

  /// One at a time. A video gives its reward when the countdown has run out.
  static Ref<PracticeAdPanel> open(bool isVideo);
  static bool isOpen();
  Signal<> sigReward, sigClose;
  static void dismiss();

  /// For the stage. True when the touch is the panel's.
  static bool take(const TouchEvent& event);

 private:
  void play();
  void countDown();
  void showCount();

  Part<Node> btnCloseAd{this, "btnCloseAd"};
  Part<Text> tfCount{this, "tfCount"}, tfAdNote{this, "tfAdNote"};
  bool isVideo_ = false;
  int secondsLeft_ = 3;
  bool isPressed_ = false;
};
