#pragma once

#include "scenes/deco/lists/SelectDecoItemScene.h"

/// What stands in the room that is being edited. The player puts all pieces of an item away at
/// once, and it pops whether he has.
class SelectLayoutedDecoItemScene : public SelectDecoItemScene {
 public:
  explicit SelectLayoutedDecoItemScene(const Ref<DecoLayoutRoomContainer>& roomContainer)
      : SelectDecoItemScene(roomContainer) {}

 protected:
  void initialize() override;
  std::vector<Ref<Item>> getItems(const ClassInfo& kind) const override;
  bool isChangeColor(const Value&) const override { return false; }
  /// What he no longer has must still be known by its picture, to be put away.
  bool isHatenaIcon(const Item&) const override { return false; }
  void refreshInfoView(const Ref<ItemInfo>& info, const Value& data) override;
  void close() override;
  bool enableRecPosition() const override { return false; }

 private:
  void onRemove();

  bool removed_ = false;
};
