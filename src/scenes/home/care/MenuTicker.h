#pragma once

#include <vector>

#include "zel/core/InvisibleActor.h"

class MenuModeView;
class TmButton;

/// Makes those buttons of the care menu bob that the creature would like to have pressed.
class MenuTicker : public InvisibleActor {
 public:
  /// The menu outlives it.
  explicit MenuTicker(MenuModeView* menu) : menu_(menu) {}

  /// All buttons are at rest again.
  void reset();
  void update(double) override;

 protected:
  void setUp() override;

 private:
  std::vector<TmButton*> invitingButtons() const;

  MenuModeView* menu_;
  int offsetY_ = 0;
  bool existEnableWork_ = false;
  bool isWorkOnly_ = false;  // the second job is all that a beginner is to think of
};
