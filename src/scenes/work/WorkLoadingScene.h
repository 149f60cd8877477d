#pragma once

#include "scenes/common/LoadingBaseScene.h"
#include "scenes/room/BrokenFiles.h"

class Sound;
class WorkInfo;

/// Loads a job's animation, its music and the companions' records, and opens the `WorkingScene`.
/// What stays broken for two rounds is done without.
class WorkLoadingScene : public LoadingBaseScene {
 public:
  WorkLoadingScene(Ref<WorkInfo> info, bool isCoop);
  ~WorkLoadingScene() override;

 protected:
  AnyFuture load() override;
  void onCompleteLoad() override;
  bool retry() override;
  PopupChoice::Destination destination() const override { return PopupChoice::Destination::Work; }

 private:
  enum class Piece : std::uint8_t { Animation, CoopAnimation, Music, Companions };

  AnyFuture loadAnimation();
  AnyFuture loadMusic();
  AnyFuture loadCompanions();
  Future<> unlessHopeless(const AnyFuture& loading, Piece piece);

  Ref<WorkInfo> info_;
  bool isCoop_;
  bool ignore_ = false;  // another try has begun
  BrokenFiles brokenFiles_;
  Ref<Loader> animation_;
  Ref<Sound> music_;
  QString musicName_;
};
