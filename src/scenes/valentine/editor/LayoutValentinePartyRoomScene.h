#pragma once

#include "scenes/deco/EquipmentEditorScene.h"

class ItemInfoEquipment;
class V2018RoomStatus;
class ValentineEditorControls;

/// The editor of the valentine party room. Its score, and with it the chances of the guests, follow
/// every change before that is saved. Furniture always stands in its own place.
class LayoutValentinePartyRoomScene : public EquipmentEditorScene {
 public:
  LayoutValentinePartyRoomScene();
  ~LayoutValentinePartyRoomScene() override;

  void showButtons() override;
  void hideButtons() override;
  bool isShownButton() const override;

 protected:
  void initialize() override;
  Ref<Scene> createSelectDecoItemScene() override;
  Ref<Scene> createLayoutedListScene() override;
  void processAfterRemoveFromLayoutedList() override;
  void onPictureFailed(const Error& error) override;
  AnyFuture save() override;
  void returnPrevScene() override;

 private:
  void chooseEquipment();
  void changeEquipment(const Ref<ItemInfoEquipment>& info);
  void refreshScorePanel();
  void showNewScore();

  Ref<V2018RoomStatus> roomStatus_;  // of the room as it is now
  Ref<ValentineEditorControls> controls_;
};
