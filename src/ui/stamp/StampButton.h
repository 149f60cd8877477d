#pragma once

#include "zel/display/TouchButton.h"

class LoaderWrapper;

/// A stamp in the picker. It can't be chosen before its picture has come.
class StampButton : public TouchButton {
 public:
  explicit StampButton(int stampId);
  ~StampButton() override;

  int stampId() const { return stampId_; }
  void replace(int stampId);

 protected:
  void setUp() override;
  double disabledBrightness() const override { return 1; }

 private:
  int stampId_;
};
