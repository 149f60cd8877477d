#pragma once

#include "model/v2018/V2018Master.h"
#include "platform/art/Art.h"
#include "platform/text/Text.h"

/// Tells that this guest has come to a party for the first time.
// To come: his picture.
class NewCharaDisplay : public Container {
 public:
  explicit NewCharaDisplay(Ref<V2018GuestInfo> guest) : guest_(std::move(guest)) {}

 protected:
  void setUp() override {
    Container::setUp();
    addChild(Art::make("travel/parts.svg#newGuest"))->find<Text>("tfName")->setText(guest_->name);
  }

 private:
  Ref<V2018GuestInfo> guest_;
};
