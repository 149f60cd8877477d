#pragma once

#include "scenes/deco/LayoutDecoItemScene.h"

class ItemInfoCd;
class ItemInfoFurniture;

/// An editor in which wall, floor, furniture and music change too. The subclass sets
/// `editingEquipments` before this class's `initialize`, and has the buttons that lead to a change.
class EquipmentEditorScene : public LayoutDecoItemScene {
 public:
  /// What is saved together with the decorations.
  Equipments editingEquipments;
  Equipments equipments() const override { return editingEquipments; }

  /// Shows that piece in its slot, or in the other one. When its picture can't be had, the player
  /// is told, the slot is again that of the piece which shows, and the future fails.
  Future<> replaceTableOrObj(const Ref<ItemInfoFurniture>& info, bool placeAnotherPosition);

 protected:
  void initialize() override;
  void close() override;

  static bool goesToTableSlot(const ItemInfo& furniture, bool placeAnotherPosition);
  /// Whose pictures are in the room.
  const Equipments& shownEquipments() const { return shown_; }
  /// Tells the player. The piece that he had before is back in `editingEquipments`.
  virtual void onPictureFailed(const Error& error);
  /// It isn't: his choice stays, though the room shows the old one.
  virtual bool keepsChoiceWithoutPicture() const { return false; }

  void playMusic(const ItemInfoCd& cd);
  /// Those of `editingEquipments`. Fails as `replaceTableOrObj` does.
  Future<> replaceWallAndFloor();

  int initialCdId = 0;

 private:
  void showFurniture(const ItemInfoFurniture& info, bool inTableSlot, const Ref<Loader>& clip);

  Equipments shown_;
  int musicChoices_ = 0, backgroundChoices_ = 0, tableChoices_ = 0, objChoices_ = 0;
};
