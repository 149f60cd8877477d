#pragma once

#include "model/guest/Guest.h"
#include "zel/core/Scene.h"

/// The memories of a guest: his first talk once more, at home, and a look into his room. Both are
/// replays (`ReplayGuard`) that come back here.
class PartyGuestMemoryScene : public Scene {
 public:
  explicit PartyGuestMemoryScene(Ref<Guest> guest) : guest_(std::move(guest)) {}

  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override;

 private:
  void replayFirstVisit();
  void visitRoom();

  Ref<Guest> guest_;
};
