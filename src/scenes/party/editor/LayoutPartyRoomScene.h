#pragma once

#include "model/guest/GuestRoomStatus.h"
#include "model/guest/RoomSlot.h"
#include "scenes/deco/AdvanceLayoutDecoItemScene.h"

class PartyRoomScoreMiniPanel;

/// The editor of the party room. It offers what counts in the party event, and shows in a corner
/// what the room is worth as it stands. Parties are no longer held, so it can't save.
class LayoutPartyRoomScene : public AdvanceLayoutDecoItemScene {
 public:
  explicit LayoutPartyRoomScene(Ref<RoomSlot> roomSlot);
  ~LayoutPartyRoomScene() override;

  const Ref<RoomSlot> roomSlot;
  Ref<GuestRoomStatus> status;  // of what is being edited; null while no event is on

  void showButtons() override;
  void hideButtons() override;

 protected:
  void initialize() override;
  void initializeEquipments() override;

  const ClassInfo& choiceItemModeClass() const override;
  const ClassInfo& layoutModeClass() const override;
  Ref<Scene> createSelectDecoItemScene() override;
  Ref<Scene> createSelectItemScene() override;
  Ref<Scene> createLayoutedListScene() override;
  Ref<Scene> createLayoutSaveingTopScene() override;

  void onChangeEquipment(const Ref<ItemInfoEquipment>& info, bool placeAnotherPosition) override;
  void onPictureFailed(const Error& error) override;
  bool keepsChoiceWithoutPicture() const override { return true; }
  void processAfterRemoveFromLayoutedList() override;
  void transitLayoutSavingTopScene() override;
  AnyFuture save() override;
  void returnPrevScene() override;

 private:
  /// Something that slides in from below. Its button takes touches only while it rests there.
  struct Drawer {
    Ref<Node> node;
    Ref<TmButton> button;
    Ref<Tween> slide = nullptr;
  };
  void slideIn(Drawer& drawer, double restY);
  void slideOut(Drawer& drawer, double outY);

  void calcStatus();
  void refreshScorePanel();
  void onRoomChanged();

  Ref<PartyRoomScoreMiniPanel> scorePanel_;
  Drawer guestDrawer_, scoreDrawer_;
  int guestOutY_ = 0;
};
