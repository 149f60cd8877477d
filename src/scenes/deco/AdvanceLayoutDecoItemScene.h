#pragma once

#include "scenes/deco/LayoutDecoItemScene.h"

class EditorTopButtons;
class ItemInfoCd;
class ItemInfoEquipment;
class ItemInfoFurniture;

/// The editor of the player's own room. Beside the decorations he changes wall, floor, furniture
/// and music, shifts the furniture, pans the room, and opens his saved layouts.
class AdvanceLayoutDecoItemScene : public LayoutDecoItemScene {
 public:
  explicit AdvanceLayoutDecoItemScene(bool fromNoCharaRoom);
  ~AdvanceLayoutDecoItemScene() override;

  /// What is saved together with the decorations.
  Equipments editingEquipments;
  Equipments equipments() const override { return editingEquipments; }

  /// Shows that piece in its slot, or in the other one. When its picture can't be had, the player
  /// is told, the slot is again that of the piece which shows, and the future fails.
  Future<> replaceTableOrObj(const Ref<ItemInfoFurniture>& info, bool placeAnotherPosition);

  // In percent.
  void setTableAndObjOpacity(int value);
  void setTableOpacity(int value);
  void setObjOpacity(int value);

  void showButtons() override;
  void hideButtons() override;
  bool isShownButton() const override;

 protected:
  void initialize() override;
  void finalize() override;
  AnyFuture save() override;
  void close() override;

  // For the party room's editor.
  virtual void initializeEquipments();
  virtual void onPushKaguButton();
  virtual Ref<Scene> createSelectItemScene();
  /// Null when he has chosen nothing.
  virtual void onChangeEquipment(const Ref<ItemInfoEquipment>& info, bool placeAnotherPosition);
  /// That of a wall, floor or piece of furniture. Tells the player.
  virtual void onPictureFailed(const Error& error, const std::function<void()>& takeChoiceBack);
  virtual void onPushMoveTableButton();
  virtual void onPushScrollButton();
  virtual void onPushSaveAndLoadButton() { transitLayoutSavingTopScene(); }
  virtual void transitLayoutSavingTopScene();
  virtual Ref<Scene> createLayoutSaveingTopScene();

  void playMusic(const ItemInfoCd& cd);
  /// Those of `editingEquipments`. Fails as `replaceTableOrObj` does.
  Future<> replaceWallAndFloor();

  int initialCdId = 0;

 private:
  void changeFurniture(const Ref<ItemInfoFurniture>& info, bool placeAnotherPosition);
  void showFurniture(const ItemInfoFurniture& info, bool inTableSlot, const Ref<Loader>& clip);

  Ref<EditorTopButtons> topButtons_;
  Equipments shown_;  // whose pictures are in the room
  int musicChoices_ = 0, backgroundChoices_ = 0, tableChoices_ = 0, objChoices_ = 0;
};
