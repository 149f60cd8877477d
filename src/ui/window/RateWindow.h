#pragma once

#include <array>

#include "ui/window/StarTouchSprite.h"
#include "zel/display/MSprite.h"

class RateWindowView;

/// Lets the player rate the game with one to five stars. Who likes it is led to the store, others
/// to the form where they can say what they miss. It leaves by itself; wait for that.
class RateWindow : public MSprite {
 public:
  int currentScore() const { return currentScore_; }  // -1 before the first touch

 protected:
  void setUp() override;

 private:
  void choose(int score);
  void submit();
  void askForStore();
  void askForOpinion();

  Ref<RateWindowView> view_;
  std::array<Ref<StarTouchSprite>, 5> stars_;
  int currentScore_ = -1;
};
