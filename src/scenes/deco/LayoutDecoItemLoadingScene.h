#pragma once

#include "model/activity/Errand.h"
#include "scenes/room/RoomLoadingBaseScene.h"

/// Loads a room for an editor: its decorations stay live, in five layers. It tries three times. A
/// file that stays broken then gives way to the error picture, and its piece stays in the room;
/// when the network is away, the player goes back to where he came from.
class LayoutDecoItemLoadingScene : public RoomLoadingBaseScene {
 public:
  /// With a saved layout that is being restored; else the player's room.
  explicit LayoutDecoItemLoadingScene(std::optional<Equipments> equipments = {},
                                      std::optional<DecoLayout> decoLayout = {});

  /// For each way into an editor: the tutorial's guides and its finger come again.
  static void resetGuides();

 protected:
  void setUp() override;
  Ref<UserData> userData() const override;
  Equipments equipments() const override;
  DecoLayout decoLayout() const override;
  bool opensWithoutBrokenFiles() const override { return true; }
  void handlePararellError(const std::vector<Ref<ParallelResult>>& results) override;
  bool retry() override;
  Steps preparations() override;
  void onCompleteLoad() override;
  Ref<RoomParams> createParams() override;
  void transitScene(const Ref<RoomParams>& params) override;

  // For the editors of other rooms.
  /// Another one like this, for the next try.
  virtual Ref<Scene> createRetryScene() const;
  /// There is no next try.
  virtual void returnPrevScene();

  const std::optional<Equipments> givenEquipments;
  const std::optional<DecoLayout> givenLayout;

 private:
  void onGiveUp();

  const Errand errand_;  // of the creature when he began
};
