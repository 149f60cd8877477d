/*
 * Hands staged actors to Director, which the template's header needn't include.
 */
#include "zel/core/ActorSprite.h"

#include "zel/core/Director.h"

void actor_detail::join(Actor* actor) {
  Director::addActor(actor);
}

void actor_detail::leave(Actor* actor) {
  Director::removeActor(actor);
}
