#pragma once

#include "platform/text/Text.h"
#include "zel/display/MSprite.h"

/// What the windows have in common in which a number is set by plus and minus. While one is on the
/// stage, nothing below it can be touched.
class NumberEditor : public MSprite {
 public:
  Signal<int> sigComplete;
  Signal<> sigCancel;  // it has left its parent

 protected:
  /// A view with "tfNum", "btnPlus", "btnMinus", "btnCancel" and "btnOk".
  void addView(const Ref<Container>& view);
  /// The number may lie outside the bounds until it is first changed.
  void setNumber(int num, int min, int max);
  int num() const { return num_; }
  virtual void onOk() = 0;

 private:
  void step(int by);

  Ref<Text> tfNum_;
  int num_ = 0, min_ = 0, max_ = 999;
};
