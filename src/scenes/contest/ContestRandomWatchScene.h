#pragma once

#include "service/RoomContestService.h"
#include "zel/core/Scene.h"

class ContestRandomWatchSceneView;
class SerialLoadLoaders;

/// The appraisal: photos one after the other, each to be liked or skipped. The likes are sent
/// together after the last one, for the day's present; whoever breaks off sends none.
class ContestRandomWatchScene : public Scene {
 public:
  static constexpr int GOAL = 10;  // or as many as came

  ContestRandomWatchScene(RoomContestService::Photos photos, QString theme);
  ~ContestRandomWatchScene() override;

  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override;

 private:
  void begin();
  void awaitPhoto();
  /// Null when it has failed: it can only be skipped.
  void showPhoto(const Ref<Pixels>& picture);
  void answer(bool likes);
  void sendLikes();
  void askToStop();

  RoomContestService::Photos photos_, liked_;
  QString theme_;
  int index_ = 0;
  bool isAnswered_ = false;  // to the end; only the sending is left
  Ref<SerialLoadLoaders> loaders_;
  Ref<ContestRandomWatchSceneView> view_;
};
