/*
 * Swaps the running scene for a requested one. `replaceScene` only notes the request and sets an
 * update function; `change` then takes one of three courses: without a transition at once, with a
 * `SerialTransition` by ending the old scene before making the new, otherwise by making the new
 * one first. Calls into scenes run through `guarded`, so one that throws can't leave a change half
 * done. `transition_` stays set while a transition plays and holds back the next change until
 * `finishTransition` clears it.
 */
#include "zel/core/DirectorSprite.h"

#include "platform/base/Guard.h"
#include "zel/core/Director.h"
#include "zel/core/Priority.h"
#include "zel/screen/ScreenResolutionUtil.h"
#include "zel/transitions/SerialTransition.h"

namespace {

/// One step of a change. Whatever fails in it, the change must come to its end.
template <class F>
bool guarded(F step) {
  // The result tells whether the step got through; `hatch` decides by it.
  return Guard::run("scene", step);
}

}  // namespace

void DirectorSprite::setUp() {
  ActorSprite::setUp();
  setName("scenes");
  setPriority(Priority::DIRECTOR_SPRITE);
}

// Egg and transition are overwritten together, even by null, so an earlier request's transition
// can't play for a later scene.
void DirectorSprite::replaceScene(SceneEgg egg, Ref<Transition> transition) {
  pending_ = std::move(egg);
  pendingTransition_ = std::move(transition);
  setUpdateFunc(&DirectorSprite::change);
}

void DirectorSprite::change() {
  // The update function stays set on this path, so the waiting request is looked at again later.
  if (transition_) return;  // let it play to its end
  // The update function and both pending fields are cleared before any scene code runs. A request
  // made by that code sets them afresh and isn't wiped out afterwards.
  clearUpdateFunc();
  SceneEgg egg = std::exchange(pending_, {});
  transition_ = std::exchange(pendingTransition_, nullptr);
  isBetweenScenes_ = true;
  if (!transition_) {
    changeAtOnce(std::move(egg));
  } else if (transition_.as<SerialTransition>()) {
    changeOneAfterTheOther(std::move(egg));
  } else {
    changeTogether(std::move(egg));
  }
}

void DirectorSprite::changeAtOnce(SceneEgg egg) {
  // Held until the end, so that the new scene can still be told the class of the one taken down.
  Ref<Scene> old = current_;
  if (old) guarded([&] { old->deactivate(&egg.clazz()); });
  Director::sigStartSceneTransition.dispatch();
  if (old) takeDown(old);
  Ref<Scene> next;
  if (!hatch(egg, next)) return;
  guarded([&] { setScene(next); });
  guarded([&] { next->activate(old ? &old->classInfo() : nullptr); });
  Director::sigCompleteSceneTransition.dispatch();
  Director::sigReplaceScene.dispatch(next);
}

void DirectorSprite::initializeScene(const Ref<Scene>& scene) {
  hatching_ = scene;
  isBetweenScenes_ = false;
  // `hatching_` is set by now, so these requests find the new scene through `frontScene`. The list
  // is swapped out first, as a request that calls `postpone` must not change the vector being
  // walked.
  for (const auto& request : std::exchange(postponed_, {})) guarded(request);
  try {
    scene->initializeOnce();
  } catch (...) {
    // Cleared on this path too, or `frontScene` would go on naming a scene that was given up.
    hatching_ = nullptr;
    std::erase(SceneManager::instance().stack_, scene);  // it may have pushed another
    std::erase(SceneManager::instance().stash_, scene);
    guarded([&] { scene->giveUp(); });
    throw;
  }
  hatching_ = nullptr;
}

bool DirectorSprite::hatch(SceneEgg& egg, Ref<Scene>& scene) {
  if (guarded([&] { initializeScene(scene = egg.hatch()); })) {
    failed_ = false;
    return true;
  }
  current_ = nullptr;
  // When making the scene itself threw, `initializeScene` was never reached, so what it would have
  // reset is reset here.
  isBetweenScenes_ = false;
  postponed_.clear();
  // A scene that tells of the failure may fail itself; it gets no second chance.
  if (!std::exchange(failed_, true)) Director::sigSceneFailed.dispatch();
  return false;
}

void DirectorSprite::takeDown(const Ref<Scene>& scene) {
  // Guarded apart from the disposal, so that a failed removal doesn't keep the scene from being
  // ended. `Scene::dispose` returns at once for a scene that isn't leaving; such a one is merely
  // taken off.
  guarded([&] {
    if (scene->parent() == this) removeChild(scene);
  });
  guarded([&] { scene->dispose(); });
}

void DirectorSprite::setScene(const Ref<Scene>& scene, bool visible) {
  scene->setPosition(ScreenResolutionUtil::getSceneX(*scene), 0);
  scene->setVisible(visible);
  current_ = scene;
  addChildAt(scene, 0);
  histories_ << scene->className() + "(" + scene->instanceId() + ")";
  if (histories_.size() > 10) histories_.removeFirst();
}

void DirectorSprite::clearScene() {
  if (current_ && current_->parent() == this) removeChild(current_);
  current_ = nullptr;
}

void DirectorSprite::changeOneAfterTheOther(SceneEgg egg) {
  Ref<Scene> old = current_;
  Ref<Transition> transition = transition_;
  if (old) guarded([&] { old->deactivate(&egg.clazz()); });
  transition->oldScene = old;
  transition->sigStratTransition.addOnce(this,
                                         [] { Director::sigStartSceneTransition.dispatch(); });
  transition->sigOldSceneScreenOut.addOnce(this, [this, old] {
    if (old) takeDown(old);
  });
  // The transition is captured as a bare pointer, because a `Ref` in a listener on its own signal
  // would make it hold itself.
  transition->sigNewSceneScreenIn.addOnce(this, [this, egg, transition = transition.get()] {
    // The captured egg is const inside the lambda, while `hatch` needs one it may change.
    SceneEgg requested = egg;
    Ref<Scene> next;
    if (!hatch(requested, next)) return;
    transition->newScene = next;
    setScene(next, false);
    Director::sigReplaceScene.dispatch(next);
  });
  const ClassInfo* previous = old ? &old->classInfo() : nullptr;
  transition->sigCompleteTranstion.addOnce(this, [this, previous] { finishTransition(previous); });
  transition->topDraw ? Director::topLayerSprite()->addLasting(transition) : addChild(transition);
}

void DirectorSprite::changeTogether(SceneEgg egg) {
  Ref<Scene> old = current_;
  Ref<Transition> transition = transition_;
  Ref<Scene> next;
  if (!hatch(egg, next)) {
    // The transition was never added, so `finishTransition` won't come to clear this; left set, it
    // would block every later change.
    transition_ = nullptr;
    if (old) takeDown(old);
    return;
  }
  // Set ahead of `setScene`, which waits for the transition, so that requests from here on are
  // about the new scene.
  current_ = next;
  if (old) guarded([&] { old->deactivate(&next->classInfo()); });
  transition->oldScene = old;
  transition->newScene = next;
  transition->sigStratTransition.addOnce(this,
                                         [] { Director::sigStartSceneTransition.dispatch(); });
  transition->sigNewSceneScreenIn.addOnce(this, [this, next] {
    setScene(next, false);
    Director::sigReplaceScene.dispatch(next);
  });
  transition->sigOldSceneScreenOut.addOnce(this, [this, old] {
    if (old) takeDown(old);
  });
  const ClassInfo* previous = old ? &old->classInfo() : nullptr;
  transition->sigCompleteTranstion.addOnce(this, [this, previous] { finishTransition(previous); });
  // Added last, when all listeners are in place, so none of its signals is missed.
  addChild(transition);
}

void DirectorSprite::finishTransition(const ClassInfo* previous) {
  // Taken out first, so `change` is free again for a request that `activate` makes; the local
  // `Ref` keeps the transition alive meanwhile.
  Ref<Transition> transition = std::exchange(transition_, nullptr);
  if (current_) guarded([&] { current_->activate(previous); });
  Director::sigCompleteSceneTransition.dispatch();
  // It held on to both scenes, and is still in the middle of its last step.
  transition->oldScene = transition->newScene = nullptr;
  transition->dispose();
}
