#pragma once

#include "model/deco/RoomLayout.h"
#include "zel/core/Scene.h"

/// Asks whether a saved layout shall take the place of what is being edited. If the player has all
/// that it needs, the editor opens anew with it; his room changes only when he completes there.
class ConfirmLoadLayoutScene : public Scene {
 public:
  ConfirmLoadLayoutScene(Ref<RoomLayout> roomLayout, int dataIndex)
      : roomLayout_(std::move(roomLayout)), dataIndex_(dataIndex) {}
  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override;

 private:
  void onNext();

  Ref<RoomLayout> roomLayout_;
  int dataIndex_;
};
