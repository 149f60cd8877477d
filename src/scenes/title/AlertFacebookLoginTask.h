#pragma once

#include "async/Future.h"

class Container;

/// Tells players who can sign in by Facebook alone that they had better add another way.
class AlertFacebookLoginTask : public Object {
 public:
  explicit AlertFacebookLoginTask(Ref<Container> container) : container_(std::move(container)) {}

  /// Completes when the window has gone: the player has added one, or doesn't want to.
  Future<> start();

 private:
  Ref<Container> container_;
};
