#pragma once

#include <QStringList>
#include <functional>
#include <vector>

#include "zel/core/SceneEgg.h"

class Transition;

/// Holds the running scene and carries out the change to the next one, before anything else of the
/// next frame: the old one is told, taken off and ended; then the new one is made, placed and told.
/// A request that is made meanwhile waits for the frame after.
class DirectorSprite : public ActorSprite {
 public:
  const Ref<Scene>& currentScene() const { return current_; }
  /// The scene that requests are about: the one whose `initialize` is running, else the current.
  const Ref<Scene>& frontScene() const { return hatching_ ? hatching_ : current_; }
  /// The requested scene, if it exists already.
  const Ref<Scene>& pendingScene() const { return pending_.instance(); }

  /// A later request takes the place of one that hasn't been carried out.
  void replaceScene(SceneEgg egg, Ref<Transition> transition);

  /// From the start of a change until the new scene exists there is none that a request could be
  /// about. One that the old scene's `finalize` or the new one's `setUp` makes waits so long.
  bool isBetweenScenes() const { return isBetweenScenes_; }
  void postpone(std::function<void()> request) { postponed_.push_back(std::move(request)); }

  /// Runs the scene's `initialize` unless it has run. When that throws, the scene is ended first.
  void initializeScene(const Ref<Scene>& scene);
  /// Places a scene under everything else that is here, as the current one.
  void setScene(const Ref<Scene>& scene, bool visible = true);
  void clearScene();

  /// The last ten scenes, oldest first, each with the letters of its instance.
  const QStringList& sceneHistories() const { return histories_; }

 protected:
  void setUp() override;

 private:
  void change();
  void changeAtOnce(SceneEgg egg);
  void changeOneAfterTheOther(SceneEgg egg);
  void changeTogether(SceneEgg egg);
  void finishTransition(const ClassInfo* previous);
  bool hatch(SceneEgg& egg, Ref<Scene>& scene);
  void takeDown(const Ref<Scene>& scene);

  Ref<Scene> current_;
  Ref<Scene> hatching_;
  SceneEgg pending_;
  Ref<Transition> pendingTransition_;
  Ref<Transition> transition_;  // the one that plays
  bool failed_ = false;         // the last scene could not be made
  bool isBetweenScenes_ = false;
  std::vector<std::function<void()>> postponed_;
  QStringList histories_;
};
