#pragma once

#include "zel/display/TouchButton.h"

/// A check box of two pictures, or of the framework's own.
class Checkbox : public TouchButton {
 public:
  explicit Checkbox(bool checked = false, Ref<Node> on = nullptr, Ref<Node> off = nullptr,
                    double paddingWidth = 10, double paddingHeight = 10)
      : TouchButton(nullptr, nullptr, paddingWidth, paddingHeight),
        isChecked_(checked),
        on_(std::move(on)),
        off_(std::move(off)) {}

  Signal<bool> sigChange;  // the player changed it

  bool isChecked() const { return isChecked_; }
  void setChecked(bool checked);

 protected:
  void setUp() override;
  void onTouched() override;

 private:
  void showState();

  bool isChecked_;
  Ref<Node> on_, off_;
};
