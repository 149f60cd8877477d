/*
 * Declares what the party room changes in the shared loading of a room editor.
 */
#pragma once

#include "scenes/deco/LayoutDecoItemLoadingScene.h"

/// Loads the valentine party room for its editor.
class LayoutValentinePartyRoomLoadingScene : public LayoutDecoItemLoadingScene {
 public:
  // Takes no arguments: the room to load is the player's current party room.
  LayoutValentinePartyRoomLoadingScene();

 protected:
  bool needChara() const override { return false; }
  std::vector<AnyFuture> createItemFutures() override;
  void transitScene(const Ref<RoomParams>& params) override;
  Ref<Scene> createRetryScene() const override;
  void returnPrevScene() override;
};
