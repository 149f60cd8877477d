#pragma once

#include "scenes/common/LoadingBaseScene.h"
#include "scenes/museum/MuseumScriptScene.h"

/// Loads a story of the museum with its hall, and gives way to `MuseumScriptScene`. When that fails
/// or takes too long, it says so and goes back to the screen beneath.
class MuseumScriptLoadingScene : public LoadingBaseScene {
 public:
  /// One that the player hasn't seen yet.
  explicit MuseumScriptLoadingScene(Ref<MuseumScript> story);
  /// Once more, with the same materials.
  explicit MuseumScriptLoadingScene(const MuseumViewedScript& viewed);

  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 private:
  AnyFuture load() override;
  Steps preparations() override;
  void onCompleteLoad() override;
  void handlePararellError(const std::vector<Ref<ParallelResult>>& results) override;
  void handleError(const Error& error) override;
  void goBack(const QString& title, const QString& message);

  Ref<MuseumScript> story_;
  MuseumScriptScene::Params params_;
  Ref<MuseumHall> hall_;
  bool isGoingBack_ = false;
};
