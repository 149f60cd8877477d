/*
 * Has the director remove an actor that is still managed, before the base class drops its
 * callbacks.
 */
#include "zel/core/InvisibleActor.h"

#include "zel/core/Director.h"

void InvisibleActor::dropCallbacks() {
  if (isInManager()) Director::removeActor(this);
  Object::dropCallbacks();
}
