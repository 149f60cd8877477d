#pragma once

#include "platform/display/Container.h"
#include "zel/core/Actor.h"

namespace actor_detail {
void join(Actor* actor);
void leave(Actor* actor);
}  // namespace actor_detail

/// Makes a node class an actor that steps while it is on the stage, by itself.
template <class Base>
class StagedActor : public Base, public Actor {
 public:
  using Base::Base;

  /// Ends it for good: it stays where it is, but joins the loop no more.
  void dispose() override {
    ended_ = true;
    sigAddedToManager.removeAll();
    sigRemovedFromManager.removeAll();
    this->sigAddedToStage().removeAll();
    this->sigRemovedFromStage().removeAll();
    this->sigAdded().removeAll();
    this->sigRemoved().removeAll();
    Base::dispose();
  }

 protected:
  void onAddedToStage() override {
    Base::onAddedToStage();
    if (!ended_) actor_detail::join(this);
  }
  void onRemovedFromStage() override {
    actor_detail::leave(this);
    Base::onRemovedFromStage();
  }
  void onExpired() override {
    this->removeFromParent();
    dispose();
  }

 private:
  bool ended_ = false;
};

/// A part of a screen that moves: a container that is an actor while it is on the stage.
class ActorSprite : public StagedActor<Container> {};
