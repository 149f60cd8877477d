#pragma once

#include "platform/display/Node.h"
#include "zel/core/Director.h"

/// Ends a window that stands above all screens together with the screen that has opened it. One
/// that waits hidden behind other screens would else stay for good when the player leaves by the
/// navigation bar.
class SceneBound : public Object {
 public:
  static void bind(Node* window) {
    if (auto scene = Director::runningScene()) scene->keep(make<SceneBound>(window));
  }

  explicit SceneBound(Node* window) : window_(window) {}

  void dropCallbacks() override {
    if (Ref<Node> window = std::exchange(window_, {}).lock()) {
      window->removeFromParent();
      window->dispose();
    }
    Object::dropCallbacks();
  }

 private:
  WeakRef<Node> window_;
};
