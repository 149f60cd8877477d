#pragma once

#include "model/Work.h"
#include "platform/text/Text.h"
#include "zel/display/TouchButton.h"

/// A job that has been opened. It removes itself when the player closes it.
// To come: so far its name, which a touch sends away.
class CertBonusUnlockWorkDisplay : public Container {
 public:
  explicit CertBonusUnlockWorkDisplay(Ref<WorkInfo> work) : work_(std::move(work)) {}

  Signal<> sigClose;

 protected:
  void setUp() override {
    Container::setUp();
    auto name = make<TouchButton>(make<Text>(work_->name, TextStyle{.color = 0xFFFFFF}));
    name->setPosition(120, 300);
    addChild(name)->sigTouch.addOnce(this, [this] {
      removeFromParent();
      sigClose.dispatch();
    });
  }

 private:
  Ref<WorkInfo> work_;
};
