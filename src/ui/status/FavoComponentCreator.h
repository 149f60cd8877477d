#pragma once

#include "platform/display/Container.h"

class UserData;

/// Five hearts for how fond the player and another one are of each other. They fill by halves, and
/// then turn golden by halves.
class FavoComponentCreator {
 public:
  FavoComponentCreator() = delete;

  /// Empty ones for nobody.
  static Ref<Container> create(const Ref<UserData>& other);
};
