#pragma once

#include "zel/core/Scene.h"

class Loader;
class RoomContestTopSceneView;

/// The running contest's top page: from here the player appraises, sees the ranking, his own photos
/// and those that he has liked. Posting begins with the camera in his room.
class RoomContestTopScene : public Scene {
 public:
  /// Without a background, as when a link opens it, it fetches its own.
  explicit RoomContestTopScene(Ref<Loader> background = nullptr);
  ~RoomContestTopScene() override;

  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override;

 private:
  void showBackground(const Ref<Loader>& background);
  /// The next contest may have begun, or the next day.
  void refresh();
  /// Tells the player when it isn't.
  static bool isAvailable();
  void appraise();
  void showRanking();
  void showCerts();
  void showHelp();

  Ref<Loader> background_;
  Ref<RoomContestTopSceneView> view_;
};
