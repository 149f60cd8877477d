#pragma once

#include <limits>

#include "zel/core/DelayedFunctionCaller.h"
#include "zel/core/SceneManager.h"
#include "zel/core/TopLayer.h"
#include "zel/display/LayoutConst.h"

class SideWings;
class ZelRootSprite;

/// The one door to what every screen needs: the running scene and those below it, the layers above
/// them, the actors, and delayed calls.
///
///     Director::pushScene(classOf<ItemScene>(), {}, {this, &Closet::wear});
///     Director::popScene(1, item);                     // in the scene that was pushed
///     Director::delayCall(this, 0.5, &Fish::turn);     // in the time of frames
///
/// A change of scene comes at the start of the next frame. Scenes are given as an object or as a
/// class, of which one is then made. A scene may ask for the next one in its `initialize` already;
/// it then shows for one frame.
class Director {
 public:
  Director() = delete;

  /// Builds the layers and starts anew. The root calls it once it is on the stage.
  static void init(ZelRootSprite& root);

  // Scenes.

  /// The first scene, at once.
  static void run(const Ref<Scene>& scene, Value data = {});
  /// Covers the running scene. The callback gets what the new one hands back.
  static void pushScene(SceneEgg scene, Value data = {}, PopCallback callback = {},
                        Ref<Transition> transition = nullptr);
  /// Goes back by so many scenes and hands values to the one that comes back.
  template <class... Values>
  static void popScene(int count = 1, Values&&... values) {
    SceneManager::instance().popScene(count, {Value(std::forward<Values>(values))...});
  }
  template <class... Values>
  static void returnScene(const Ref<Scene>& scene, Values&&... values) {
    SceneManager::instance().returnScene(scene.get(), {Value(std::forward<Values>(values))...});
  }
  template <class... Values>
  static void returnSceneByClass(const ClassInfo& sceneClass, Values&&... values) {
    SceneManager::instance().returnSceneByClass(sceneClass,
                                                {Value(std::forward<Values>(values))...});
  }
  /// Ends the running scene and all covered ones.
  static void replaceScene(SceneEgg scene, Value data = {}, Ref<Transition> transition = nullptr);
  /// Ends the running scene alone.
  static void replaceSceneWithoutClearStack(SceneEgg scene, Value data = {},
                                            Ref<Transition> transition = nullptr);
  /// Sets all scenes aside whole, for something that replaces them for a while; and back again.
  static void stashScenes() { SceneManager::instance().stashScenes(); }
  static void applyStashedScenes() { SceneManager::instance().applyStashedScenes(); }
  static void dropStashedScenes() { SceneManager::instance().dropStashedScenes(); }

  static Ref<Scene> runningScene() { return SceneManager::instance().runningScene(); }
  /// The scene to which belongs what begins now: a covered one in whose name the present call runs,
  /// one that is being built or is about to come back, else the running one.
  static Ref<Scene> actingScene() { return SceneManager::instance().actingScene(); }
  /// The covered scenes, bottom first.
  static const std::vector<Ref<Scene>>& stackScenes() {
    return SceneManager::instance().stackScenes();
  }
  static int numStackScenes() { return static_cast<int>(stackScenes().size()); }
  /// The running scene if it is one of that class, else the lowest covered one, else null.
  template <class T>
  static Ref<T> getScene() {
    if (auto running = runningScene().as<T>()) return running;
    for (const Ref<Scene>& scene : stackScenes()) {
      if (auto found = scene.as<T>()) return found;
    }
    return nullptr;
  }

  static inline Signal<> sigStartSceneTransition;
  static inline Signal<> sigCompleteSceneTransition;
  static inline Signal<Ref<Scene>> sigReplaceScene;  // the new one; not for the first
  /// A requested scene could not be made, and now there is none. Show one that says so.
  static inline Signal<> sigSceneFailed;

  // Actors that step whatever scene runs, and calls in the time of frames.

  static void addActor(const Ref<Actor>& actor) { actorManager().add(actor); }
  static void removeActor(Actor* actor) { actorManager().remove(actor); }
  static void removeActor(const Ref<Actor>& actor) { removeActor(actor.get()); }
  static bool hasActor(const Ref<Actor>& actor) { return actorManager().has(actor.get()); }
  template <class T>
  static Ref<T> findActor() {
    return actorManager().find<T>();
  }
  static void removeAllActor() { actorManager().removeAll(); }
  static std::vector<Ref<Actor>> getWithPriority(int priority) {
    return actorManager().getWithPriority(priority);
  }
  static void sleepWithPriority(int priority, double seconds = std::numeric_limits<int>::max()) {
    actorManager().sleepWithPriority(priority, seconds);
  }
  static void wakeupWithPriority(int priority) { actorManager().wakeupWithPriority(priority); }
  static double xFaster() { return actorManager().xFaster; }
  static void setXFaster(double factor) { actorManager().xFaster = factor; }
  static int currentFrame() { return actorManager().frame(); }

  template <class Owner, class F>
  static Ref<DelayedFunction> delayCall(Owner* owner, double seconds, F call) {
    return delayedCalls().call(owner, Tie::Holding, seconds, std::move(call));
  }
  static void removeDealyCall(const Ref<DelayedFunction>& call) {
    delayedCalls().removeFunction(call.get());
  }

  // The layers, from the back to the front. The last two stand on the stage itself and stay where
  // they are when the game makes room for a banner.

  static const Ref<Container>& bottomLayerSprite();
  static const Ref<DirectorSprite>& directorSprite();      // the running scene
  static const Ref<Container>& wingLayerSprite();          // the margins of wide screens
  static const Ref<TopLayer>& topLayerSprite();            // navigation, and windows above scenes
  static const Ref<Container>& systemTopLayer();           // toasts and the busy icon
  static const Ref<Container>& dialogLayerSprite();        // message boxes
  static const Ref<Container>& selfAdLayer();              // the game's own banners
  static const Ref<Container>& debugLayerWithoutOffset();  // development builds alone

  static ZelRootSprite& rootSprite();
  /// The stage as designed, whatever the device shows.
  static double stageWidth() { return LayoutConst::SCREEN_WIDTH; }
  static double stageHeight() { return LayoutConst::SCREEN_HEIGHT; }
  /// A message box is open.
  static bool isShowingTamveloDialog() { return dialogLayerSprite()->numChildren() > 0; }

  /// Moves the whole game on the stage, touch areas included.
  static void setOffset(double x, double y);
  static QPointF offset();
  static inline Signal<double, double> sigSetOffset;

  /// Keeps the navigation bar from working, whatever scenes say.
  static bool disableGlobalTab();
  static void setDisableGlobalTab(bool disable);

  // The margins of scenes that don't draw there: pictures of the last one that did.

  /// Takes the pictures, of the stage as it is now. They show from the next scene on.
  static void captureWings();
  static void showWings();
  static void showShortWings();  // beside a scene that stands in the middle
  static void hideWings(bool forced = false);

  /// The last ten scenes, oldest first.
  static QString sceneHistoriesText();
  static void dumpSceneHistories();

  /// Stops all frames, with a view above everything.
  static void pauseGame(Ref<Node> view = nullptr);
  static void resumeGame();
  static bool isPauseGame();

  // For the framework alone.
  static ActorManager& actorManager();

 private:
  static DelayedFunctionCaller& delayedCalls();
};
