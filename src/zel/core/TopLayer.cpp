/*
 * Ties a new child to the acting scene before adding it.
 */
#include "zel/core/TopLayer.h"

#include "zel/core/Director.h"

void TopLayer::insert(Ref<Node> child, int index) {
  if (Ref<Scene> scene = Director::actingScene()) scene->takeAlong(child.get());
  Container::insert(std::move(child), index);
}
