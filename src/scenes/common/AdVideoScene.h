#pragma once

#include "helper/ad/PlayResult.h"
#include "zel/core/Scene.h"

/// The black screen behind a rewarded video. It asks for the video once it is in front, and reports
/// one outcome. When none comes, the jellyfish says so, and a button lets the player leave.
/// `AdVideoUtil` pushes and pops it.
class AdVideoScene : public Scene {
 public:
  static constexpr int TIMEOUT_SEC = 30;

  Signal<const PlayResult&> sigComplete;
  Signal<const Error&> sigFail;  // with an `AdError`

  bool isSupportedWideScreen() const override { return true; }
  bool globalTabEnabled() const override { return false; }

 protected:
  void initialize() override;

 private:
  void start();
  void offerReturn();
  void onResult(const PlayResult& result);
  void onFailure(const Error& error);
  void endWaiting();

  Ref<Object> request_;  // disposed of with the first outcome, so that no ad comes up afterwards
  Ref<Node> noAnswer_;
};
