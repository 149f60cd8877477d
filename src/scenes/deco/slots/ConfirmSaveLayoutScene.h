#pragma once

#include "model/deco/RoomLayout.h"
#include "zel/core/Scene.h"

class ConfirmSaveLayoutSceneView;
class LayoutPicture;
class StageTextField;

/// The player names the room that he is editing and keeps it in a slot, with the picture that this
/// screen draws of it. It pops the saved `RoomLayout`, or nothing.
class ConfirmSaveLayoutScene : public Scene {
 public:
  static constexpr int LIMIT = 10;  // characters of a name

  /// With what the slot holds now, or null.
  ConfirmSaveLayoutScene(Ref<RoomLayout> roomLayout, int dataIndex, bool isPartyRoom);
  ~ConfirmSaveLayoutScene() override;
  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override;

 private:
  void showSlot(const Ref<RoomLayout>& slot);
  void lookAgain();
  void drawRoom();
  void onNext();
  void upload(const QString& name);

  Ref<ConfirmSaveLayoutSceneView> view_;
  Ref<RoomLayout> roomLayout_;  // as the screen shows it
  int dataIndex_;
  bool isPartyRoom_;
  Ref<StageTextField> stfName_;
  Ref<LayoutPicture> currentRoomPreview_, savedLayoutPreview_;
  Ref<Pixels> thumbnail_;  // once it is drawn
  bool hasDrawingFailed_ = false;
};
