#pragma once

#include "platform/display/Container.h"

/// How a guest has liked a party, in words.
class SatisfiedSpriteCreator {
 public:
  SatisfiedSpriteCreator() = delete;

  /// 180 × 44, from its top left. Null for a grade outside 0 to 5.
  static Ref<Container> create(int satisfied);
};
