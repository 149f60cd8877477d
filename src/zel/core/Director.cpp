/*
 * Holds what the whole game shares in one State and gives access to it through static methods.
 * init() needs a root that is on the stage; it puts a fresh State in place and builds the layers,
 * which are null until then. run() starts the first scene and ties the layout to the size of the
 * stage, and the other scene methods pass straight on to SceneManager. Pausing, offset and
 * navigation bar settings live in the same State, so another init() resets them.
 */
#include "zel/core/Director.h"

#include "platform/stage/Stage.h"
#include "platform/window/NativeViews.h"
#include "zel/core/Console.h"
#include "zel/core/DirectorSprite.h"
#include "zel/core/NavigationBar.h"
#include "zel/core/SideWings.h"
#include "zel/core/ZELSetting.h"
#include "zel/core/ZelRootSprite.h"
#include "zel/screen/ScreenResolutionUtil.h"
#include "zel/transitions/Transition.h"
#include "zel/ui/touch/TouchManager.h"

namespace {

struct State {
  ActorManager actors;
  SceneManager scenes;
  Ref<DelayedFunctionCaller> delayedCalls = make<DelayedFunctionCaller>();
  Ref<ZelRootSprite> root;
  Ref<Container> bottom, wings, systemTop, dialogs, selfAd, debug;
  Ref<TopLayer> top;
  Ref<DirectorSprite> holder;
  SideWings sideWings;
  QPointF offset;
  bool disableGlobalTab = false;
  bool paused = false;
  Ref<Node> pauseView;
};

/// Never given back: other things of the game may outlive `main`.
State*& current() {
  // Given out by reference, so that init() can put another State in its place.
  static auto* state = new State;
  return state;
}

State& state() {
  return *current();
}

template <class Layer = Container>
Ref<Layer> layer(Container& parent, const QString& name) {
  auto made = parent.addChild(make<Layer>());
  made->setName(name);
  return made;
}

}  // namespace

SceneManager& SceneManager::instance() {
  // Belongs to the present State: a reference to it must not be kept across init(), which deletes
  // the old one.
  return state().scenes;
}

void Director::init(ZelRootSprite& root) {
  if (!root.isOnStage()) {
    throw std::logic_error(
        "ルートスプライトがステージに配置されてから、Director.initメソッドを呼び出してください。");
  }
  // The new State is in place before the old one is taken apart, so that nodes which call Director
  // on their way out reach a whole one. The check above comes first, so a refused root leaves
  // everything as it was.
  State* before = std::exchange(current(), new State);
  // This layer and the debug layer hang on the stage, not on the root, and wouldn't go with it.
  if (before->selfAd) before->selfAd->removeFromParent();
  if (before->debug) before->debug->removeFromParent();
  // The same root may be passed again and is used below, so it must not be disposed of then.
  if (before->root && before->root != &root) before->root->dispose();
  delete before;

  State& now = state();
  now.root = Ref<ZelRootSprite>(&root);
  // The delayed calls are an actor themselves and get their time from the actor manager; without
  // this they would never fall due.
  addActor(now.delayedCalls);
  // Later children lie above earlier ones, so the order of these lines is the order of the layers,
  // with the dialogs on top within the root.
  now.bottom = layer(root, "bottomLayer");
  now.holder = now.scenes.createAndPlaceDirectorSprite(root);
  now.wings = layer(root, "wingLayer");
  now.top = layer<TopLayer>(root, "topLayer");
  now.systemTop = layer(root, "systemTopLayer");
  now.dialogs = layer(root, "dialogLayer");
  // On the stage itself, so that setOffset(), which moves the root, leaves it in place.
  now.selfAd = layer(Stage::get(), "selfAdLayer");
  if (ZELSetting::isDevelopment) now.debug = layer(Stage::get(), "debugLayer");
  TouchManager::initialize();
}

void Director::run(const Ref<Scene>& scene, Value data) {
  ZelRootSprite* root = state().root.get();
  if (root) {
    // Looks up the State at each resize instead of capturing it, since init() may have replaced
    // it.
    Stage::get().sigResized.add(root, [] {
      ScreenResolutionUtil::fillBlackOutScreen();
      state().sideWings.fitScreen();
      state().scenes.fitScreen();
    });
  }
  SceneManager::instance().run(scene, std::move(data));
  ScreenResolutionUtil::fillBlackOutScreen();
}

void Director::pushScene(SceneEgg scene, Value data, PopCallback callback,
                         Ref<Transition> transition) {
  SceneManager::instance().pushScene(std::move(scene), std::move(data), std::move(callback),
                                     std::move(transition));
}

void Director::replaceScene(SceneEgg scene, Value data, Ref<Transition> transition) {
  SceneManager::instance().replaceScene(std::move(scene), std::move(data), std::move(transition));
}

void Director::replaceSceneWithoutClearStack(SceneEgg scene, Value data,
                                             Ref<Transition> transition) {
  SceneManager::instance().replaceSceneWithoutClearStack(std::move(scene), std::move(data),
                                                         std::move(transition));
}

ActorManager& Director::actorManager() {
  return state().actors;
}
DelayedFunctionCaller& Director::delayedCalls() {
  // Each State has a caller of its own, so calls that wait when init() runs don't carry over.
  return *state().delayedCalls;
}

ZelRootSprite& Director::rootSprite() {
  // Needs init() first, as there is no root to refer to before.
  return *state().root;
}
const Ref<DirectorSprite>& Director::directorSprite() {
  return state().holder;
}
const Ref<Container>& Director::bottomLayerSprite() {
  return state().bottom;
}
const Ref<Container>& Director::wingLayerSprite() {
  return state().wings;
}
const Ref<TopLayer>& Director::topLayerSprite() {
  return state().top;
}
const Ref<Container>& Director::systemTopLayer() {
  return state().systemTop;
}
const Ref<Container>& Director::dialogLayerSprite() {
  return state().dialogs;
}
const Ref<Container>& Director::selfAdLayer() {
  return state().selfAd;
}
const Ref<Container>& Director::debugLayerWithoutOffset() {
  return state().debug;
}

void Director::setOffset(double x, double y) {
  state().offset = {x, y};
  state().root->setPosition(x, y);
  SceneManager::instance().setOffset(x, y);
  TouchManager::setOffset(x, y);
  NavigationBar* bar = NavigationBar::current();
  if (bar && !bar->view().visible()) bar->refreshTouchArea();
  // Comes last, so that listeners find offset(), the root and the touch handling already moved.
  sigSetOffset.dispatch(x, y);
}

QPointF Director::offset() {
  return state().offset;
}

bool Director::disableGlobalTab() {
  return state().disableGlobalTab;
}

void Director::setDisableGlobalTab(bool disable) {
  state().disableGlobalTab = disable;
  NavigationBar* bar = NavigationBar::current();
  Ref<Scene> running = runningScene();
  // Lifting the ban doesn't enable the bar by itself: the running scene must allow it too. With no
  // scene running, the ban alone decides.
  if (bar) bar->setEnable(!disable && (!running || running->globalTabEnabled()));
}

void Director::captureWings() {
  state().sideWings.capture();
}
void Director::showWings() {
  state().sideWings.show();
}
void Director::showShortWings() {
  state().sideWings.showShort();
}
void Director::hideWings(bool forced) {
  state().sideWings.hide(forced);
}

QString Director::sceneHistoriesText() {
  // Can be asked before init() and is empty then, whereas dumpSceneHistories() needs the holder to
  // exist.
  return state().holder ? state().holder->sceneHistories().join(" -> ") : "";
}

void Director::dumpSceneHistories() {
  Console::border();
  for (const QString& entry : state().holder->sceneHistories()) Console::log(entry);
  Console::border();
}

void Director::pauseGame(Ref<Node> view) {
  state().paused = true;
  state().root->pauseAct();
  // Without a view only the root stops, and the native views stay as they are.
  if (!view) return;
  state().pauseView = view;
  NativeViews::hideAll();
  systemTopLayer()->addChild(view);
}

void Director::resumeGame() {
  state().root->resumeAct();
  // pauseView tells whether the native views were hidden. Emptying it here keeps a second
  // resumeGame() from showing them again.
  if (Ref<Node> view = std::exchange(state().pauseView, nullptr)) {
    view->removeFromParent();
    NativeViews::showAll();
  }
  // Cleared last, so isPauseGame() still says true to whatever runs during the steps above.
  state().paused = false;
}

bool Director::isPauseGame() {
  return state().paused;
}
