#pragma once

#include "zel/core/SceneEgg.h"

class DirectorSprite;
class Transition;

/// Keeps the scenes that others cover, and turns each request into one change of scenes at the
/// start of the next frame. What a request means for the stack happens at once. Game code asks the
/// `Director`, which hands everything on.
class SceneManager {
 public:
  SceneManager();
  ~SceneManager();

  static SceneManager& instance();

  /// The first scene, at once.
  void run(const Ref<Scene>& scene, Value data = {});

  void pushScene(SceneEgg scene, Value data = {}, PopCallback callback = {},
                 Ref<Transition> transition = nullptr);
  /// Back by so many scenes, handing values to the one that comes back.
  void popScene(int count = 1, ValueList values = {}, Ref<Transition> transition = nullptr);
  /// Back to a scene that waits on the stack. The ones above it fall silent, but aren't
  /// finalized.
  void returnScene(Scene* scene, ValueList values = {}, Ref<Transition> transition = nullptr);
  void returnSceneByClass(const ClassInfo& sceneClass, ValueList values = {},
                          Ref<Transition> transition = nullptr);
  /// Ends every scene and drops all touch areas.
  void replaceScene(SceneEgg scene, Value data = {}, Ref<Transition> transition = nullptr);
  void replaceSceneWithoutClearStack(SceneEgg scene, Value data = {},
                                     Ref<Transition> transition = nullptr);

  /// Sets all scenes aside, the running one included, so that they outlive what follows.
  void stashScenes();
  /// Brings them back as they were.
  void applyStashedScenes();
  /// Gives up coming back: ends those that aren't in use.
  void dropStashedScenes();

  /// Ends a scene unless it runs, is covered or is on its way.
  void leaveIfUnused(const Ref<Scene>& scene);

  /// Forgets everything without telling anyone. Then `run` may be called again.
  void removeAllScene();

  Ref<Scene> runningScene() const;
  Ref<Scene> actingScene() const;
  /// The covered scenes, bottom first.
  const std::vector<Ref<Scene>>& stackScenes() const { return stack_; }
  /// Whether it runs, is about to, is covered or has been set aside.
  bool keeps(const Ref<Scene>& scene) const;
  /// Whether a covered scene is of that class.
  bool has(const ClassInfo& sceneClass) const;

  /// The game moves as a whole; the touch areas of covered scenes move along.
  void setOffset(double x, double y);

  /// The screen has another shape: the running scene and what stands around it move.
  void fitScreen();

  const Ref<DirectorSprite>& createAndPlaceDirectorSprite(Container& root);

 private:
  friend class DirectorSprite;

  Ref<Scene> placedScene() const;
  void leave(Scene& scene);
  void leaveRunningScene();
  void letGo(const std::vector<Ref<Scene>>& scenes);
  void comeBack(int index, ValueList values, Ref<Transition> transition);
  void request(SceneEgg scene, Ref<Transition> transition);
  bool isInUse(const Ref<Scene>& scene) const;

  Ref<DirectorSprite> holder_;
  std::vector<Ref<Scene>> stack_;
  std::vector<Ref<Scene>> stash_;
  QPointF offset_;
};
