#pragma once

#include "model/v2018/V2018Master.h"
#include "zel/core/Scene.h"

/// The memories of a valentine guest: what he has said, his first talk once more, at home, and a
/// party with him. The last two are replays (`ReplayGuard`) that come back here.
class MemoryScene : public Scene {
 public:
  explicit MemoryScene(Ref<V2018GuestInfo> guest) : guest_(std::move(guest)) {}

  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override;

 private:
  void showSpeech(int satisfied);
  void replayFirstMeeting();
  void replayParty();

  Ref<V2018GuestInfo> guest_;
};
