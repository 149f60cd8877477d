#pragma once

#include "model/v2018/V2018Master.h"
#include "platform/display/Container.h"

/// Tells that this guest has come to a party for the first time.
class NewCharaDisplay : public Container {
 public:
  explicit NewCharaDisplay(Ref<V2018GuestInfo> guest) : guest_(std::move(guest)) {}

 protected:
  void setUp() override;

 private:
  Ref<V2018GuestInfo> guest_;
};
