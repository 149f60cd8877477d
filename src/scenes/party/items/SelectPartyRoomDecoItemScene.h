#pragma once

#include "scenes/deco/lists/SelectDecoItemScene.h"

class AlertYellowText;

/// The decorations that count in the party room. Those that the player's level in the event hasn't
/// brought yet are dark, and he can only look at them.
class SelectPartyRoomDecoItemScene : public SelectDecoItemScene {
 public:
  explicit SelectPartyRoomDecoItemScene(Ref<DecoLayoutRoomContainer> roomContainer);
  ~SelectPartyRoomDecoItemScene() override;

  Ref<Sort> currentSort() override;

 protected:
  void initialize() override;
  std::vector<Ref<Item>> getItems(const ClassInfo& kind) const override;
  Ref<ItemIconButton> createItemIconButton(int slot) override;
  void onRefreshItemIconButton(ItemIconButton& cell, const Ref<ItemInfo>& info,
                               const Value& data) override;
  void refreshInfoView(const Ref<ItemInfo>& info, const Value& data) override;
  int getPlaceLimit(const ClassInfo& kind) const override;
  QString createPlacedLimitMessage(const QString& typeName, int limit) const override;
  Sort::List availableSorts() const override;
  Ref<Scene> createSelectSortScene() override;
  void onPreview() override;
  void onAddItem() override;

 private:
  void beginTutorial();
  void pointAtTutorialItem();

  Ref<AlertYellowText> alertText_;
  Ref<ItemInfo> tutorialItemInfo_;  // null outside the tutorial
  Ref<Node> tutorialFinger_;
};
