#pragma once

#include "platform/display/Container.h"

/// The small pictures that the screens of party events share.
class PartyEventDisplayHelper {
 public:
  PartyEventDisplayHelper() = delete;

  /// A face of 36 × 36 for a guest's satisfaction, from 0 to 5. Any other grade shows nothing; in
  /// development builds it throws.
  static Ref<Container> createSatisfiedIcon(int satisfied);
};
