#pragma once

#include "platform/display/Container.h"

/// The layer above all scenes, for windows that cover the navigation bar too. What is put here ends
/// with the scene that puts it here, wherever that leads: it is taken away and disposed of.
class TopLayer : public Container {
 public:
  /// For the few things that are meant to outlive the scene. Whoever adds one takes it away.
  template <class T>
  Ref<T> addLasting(Ref<T> child) {
    Container::insert(child, numChildren());
    return child;
  }

 protected:
  void insert(Ref<Node> child, int index) override;
};
