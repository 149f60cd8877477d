#pragma once

#include "scenes/deco/EquipmentEditorScene.h"

class EditorTopButtons;
class ItemInfoEquipment;

/// The editor of the player's own room. Beside the decorations he changes wall, floor, furniture
/// and music, shifts the furniture, pans the room, and opens his saved layouts.
class AdvanceLayoutDecoItemScene : public EquipmentEditorScene {
 public:
  AdvanceLayoutDecoItemScene();
  ~AdvanceLayoutDecoItemScene() override;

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

  // For the party room's editor.
  virtual void initializeEquipments();
  virtual Ref<Scene> createSelectItemScene();
  /// Null when he has chosen nothing.
  virtual void onChangeEquipment(const Ref<ItemInfoEquipment>& info, bool placeAnotherPosition);
  virtual void transitLayoutSavingTopScene();
  virtual Ref<Scene> createLayoutSaveingTopScene();

 private:
  void onPushKaguButton();
  void onPushMoveTableButton();
  void onPushScrollButton();
  void changeFurniture(const Ref<ItemInfoFurniture>& info, bool placeAnotherPosition);

  Ref<EditorTopButtons> topButtons_;
};
