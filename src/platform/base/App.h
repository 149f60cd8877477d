#pragma once

#include "platform/base/ClassInfo.h"

/// The owner of what must happen whatever the player does meanwhile, where no service is there to
/// own it: hiding the busy icon, giving touch back. It is never disposed of, and outlives `main`.
///
///     Clock::after(app(), 0.2, [] { … });
inline Object* app() {
  static auto* owner = new Ref<Object>(make<Object>());
  return owner->get();
}
