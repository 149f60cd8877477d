#pragma once

#include "platform/display/Container.h"

/// The red number on a button: how many things wait behind it. Views have one by
/// `<use id="badge" href="common.svg#badge"/>`.
class Badge : public Container {
 public:
  static Ref<Badge> create(int value);

  int value() const;
  void setValue(int value);
};
