#pragma once

#include "model/PerRun.h"
#include "model/v2018/V2018RoomStatus.h"
#include "scenes/room/RoomBaseScene.h"

class ValentinePartyRoomTopSceneView;
class ValentineScorePanel;

/// The valentine party room as it was saved, with what it scores. From here the player edits it,
/// looks at who may come, or takes a picture.
class ValentinePartyRoomTopScene : public RoomBaseScene {
 public:
  ValentinePartyRoomTopScene();
  ~ValentinePartyRoomTopScene() override;

  /// Then it closes to the airport, else to the event's page.
  static inline PerRun<bool> fromAirPort;

  /// What goes with a shared picture.
  static QString shareMessage(const QString& userName, const V2018RoomStatus& status);

  Equipments equipments() const override;
  bool isSupportedWideScreen() const override { return true; }

 protected:
  void initialize() override;
  Ref<RoomMode> choiceFirstHomeMode() override;

 private:
  void slidePanelIn();
  void takePicture();
  void setControlsVisible(bool visible);

  Ref<V2018RoomStatus> roomStatus_;
  Ref<ValentinePartyRoomTopSceneView> view_;
  Ref<ValentineScorePanel> scorePanel_;
};
