#pragma once

#include "zel/transitions/Transition.h"

/// Plays the old scene out and then the new one in.
class SerialTransition : public Transition {
 public:
  SerialTransition(double outTime, double inTime, double waitTime)
      : outTime_(outTime), inTime_(inTime), waitTime_(waitTime) {}

 protected:
  void setUp() override;

  /// Each starts a movement that ends within its time.
  virtual void playOutTransitionTween() = 0;
  virtual void playInTransitionTween() = 0;

  double outTime() const { return outTime_; }
  double inTime() const { return inTime_; }

 private:
  void playOut();
  void playIn();
  void finish();

  double outTime_, inTime_, waitTime_;
};
