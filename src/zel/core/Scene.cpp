/*
 * Gives a scene its life cycle: `initialize` succeeds once, `activate` and `deactivate` may
 * alternate, and `dispose` lets `finalize` run at most once. Being active means hearing pointers
 * and having `delays_` step among the director's actors. Objects given to `takeAlong` are held
 * weakly and end with the scene's callbacks.
 */
#include "zel/core/Scene.h"

#include "platform/base/Guard.h"
#include "platform/time/Clock.h"
#include "zel/core/Director.h"
#include "zel/core/NavigationBar.h"
#include "zel/screen/ScreenResolutionUtil.h"
#include "zel/util/RandomUtil.h"

void Scene::setUp() {
  ActorSprite::setUp();
  hearPointers(false);
  delays_ = make<DelayedFunctionCaller>();
  instanceId_ = RandomUtil::generateAsciiString(8);
}

void Scene::hearPointers(bool enabled) {
  setMouseEnabled(enabled);
  setMouseChildren(enabled);
}

void Scene::insert(Ref<Node> child, int index) {
  // Children start deaf to pointers. One that is already here and only changes its index keeps
  // what was set since.
  if (child->parent() != this) {
    child->setMouseEnabled(false);
    if (Container* container = child->asContainer()) container->setMouseChildren(false);
  }
  Container::insert(std::move(child), index);
}

void Scene::initializeOnce() {
  if (initialized_) return;
  initialize();
  // Set only after success, so an `initialize` that throws doesn't count as done.
  initialized_ = true;
}

void Scene::finalizeWhenUnused() {
  // `dispose` returns early while this is false, so it is set before the manager is asked.
  autoFinalize = true;
  SceneManager::instance().leaveIfUnused(Ref(this));
}

void Scene::activate(const ClassInfo* previous) {
  hearPointers(true);
  active_ = true;
  since_ = Clock::now();
  Director::addActor(delays_);
  // Guarded one by one, so that trouble with the bar keeps neither the wings nor the listeners
  // below from their turn.
  Guard::run("scene", [this] { placeNavigationBar(); });
  Guard::run("scene", [this] { placeWings(); });
  sigSceneActive.dispatch(previous);
}

void Scene::deactivate(const ClassInfo* next) {
  hearPointers(false);
  active_ = false;
  Director::removeActor(delays_);
  sigSceneDeactive.dispatch(next);
}

void Scene::placeNavigationBar() {
  NavigationBar* bar = NavigationBar::current();
  if (!bar) return;
  Node& view = bar->view();
  // `globalTabInvisible` outweighs the rest; otherwise only a narrow screen hides the bar, unless
  // the scene wants it there too.
  bool shown = !globalTabInvisible() &&
               (globalTabVisibleOnNarrowScreen() || !ScreenResolutionUtil::isNarrowScreen());
  const Ref<TopLayer>& layer = Director::topLayerSprite();
  bool isThere = view.parent() == layer.get();
  if (view.visible() != shown || (shown && !isThere)) {
    view.setVisible(shown);
    if (shown && !isThere) {
      bar->initializePosition();
      layer->addLasting(Ref<Node>(&view));
      bar->initialize();
    }
  } else if (shown && globalTabEnabled()) {
    bar->refreshTouchArea();
  }
  if (shown && bar->enable() != globalTabEnabled()) {
    // When the scene wants the bar enabled but `disableGlobalTab` holds, this passes false and the
    // bar stays off.
    bar->setEnable(globalTabEnabled() && !Director::disableGlobalTab());
  }
}

void Scene::fitScreen() {
  NavigationBar* bar = NavigationBar::current();
  // Otherwise the bar stays as the scene has set it since it came to the front.
  bool comesOrGoes = bar && !globalTabVisibleOnNarrowScreen() && !globalTabInvisible() &&
                     bar->view().visible() == ScreenResolutionUtil::isNarrowScreen();
  // The bar is at odds with the screen here: visible on a narrow one, or hidden on one that isn't.
  if (comesOrGoes) placeNavigationBar();
  placeWings();
}

void Scene::placeWings() {
  if (isSupportedWideScreen()) {
    Director::hideWings();
  } else if (ScreenResolutionUtil::getSceneX(*this) != 0) {
    Director::showShortWings();
  } else {
    Director::showWings();
  }
}

void Scene::giveUp() {
  // Lifts two of the conditions that make `dispose` return early; an unset `autoFinalize` still
  // does.
  leaving_ = true;
  stashed_ = false;
  // One that its owner ends isn't finalized here, but what it began must not go on either.
  dropCallbacks();
  actors_.removeAll();
  dispose();
}

void Scene::dispose() {
  if (!leaving_ || finalized_ || stashed_ || !autoFinalize) return;
  // Set before `finalize` runs, so a `dispose` called from within it returns at once.
  finalized_ = true;
  silence();
  finalize();
}

void Scene::takeAlong(Object* belonging) {
  // Drops dead entries along the way, and the same object, so that none is listed twice.
  std::erase_if(belongings_, [&](const auto& each) { return !each || each.get() == belonging; });
  belongings_.emplace_back(belonging);
}

bool Scene::owns(const Object* object) const {
  auto isOurs = [&](const Object* one) {
    return one == this || std::ranges::any_of(belongings_, [one](const WeakRef<Object>& each) {
             return each.get() == one;
           });
  };
  // A node also counts when one of its ancestors is ours; any other object must be the scene or
  // listed itself.
  auto node = dynamic_cast<const Node*>(object);
  if (!node) return object && isOurs(object);
  while (node && !isOurs(node)) node = node->parent();
  return node;
}

void Scene::dropCallbacks() {
  ActorSprite::dropCallbacks();
  // The list is emptied first, so a belonging that calls back into the scene can't disturb the
  // loop.
  for (const WeakRef<Object>& each : std::exchange(belongings_, {})) {
    Guard::run("scene", [belonging = each.lock()] {
      if (auto node = belonging.as<Node>()) node->removeFromParent();
      if (belonging) belonging->dispose();
    });
  }
}

void Scene::silence() {
  ActorSprite::dispose();
  sigSceneActive.removeAll();
  sigSceneDeactive.removeAll();
  callback_ = {};
  // None of these would ever have their turn again, and they may hold the scene.
  actors_.removeAll();
  delays_->removeAll();
}
