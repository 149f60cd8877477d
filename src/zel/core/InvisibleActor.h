#pragma once

#include "zel/core/Actor.h"

/// An actor without a picture: a watcher, a ticker, a script that runs. It steps once it is added
/// to the director or to a scene, and stops when it is disposed of.
class InvisibleActor : public Object, public Actor {
 public:
  void dropCallbacks() override;
};
