#pragma once

#include "model/activity/Work.h"
#include "platform/text/Text.h"
#include "zel/display/MSprite.h"
#include "zel/ui/component/TmButton.h"

/// A job that has been opened, and what it brings, for a dark ground. It removes itself when the
/// player closes it.
class CertBonusUnlockWorkDisplay : public MSprite {
 public:
  explicit CertBonusUnlockWorkDisplay(Ref<WorkInfo> work) : work_(std::move(work)) {}

  Ref<Text> labelTitle;
  Ref<TmButton> closeBtn;
  Signal<> sigClose;

 protected:
  void setUp() override;

 private:
  Ref<WorkInfo> work_;
};
