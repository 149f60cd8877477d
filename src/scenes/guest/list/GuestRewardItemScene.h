#pragma once

#include "model/guest/Guest.h"
#include "scenes/select/SelectItemBaseScene.h"

class FindabilityComponent;
class GuestRewardItemSceneView;
class WishHelper;

/// The first fifteen presents that a guest may bring, and how easily each is had.
class GuestRewardItemScene : public SelectItemBaseScene {
 public:
  GuestRewardItemScene(QString title, Ref<Guest> guest);
  ~GuestRewardItemScene() override;

 protected:
  void initialize() override;
  Ref<ItemIconButton> createItemIconButton(int slot) override;
  void refreshInfoView(const Ref<ItemInfo>& info, const Value& data) override;

 private:
  QString title_;
  Ref<Guest> guest_;
  Ref<GuestRewardItemSceneView> view_;
  Ref<ItemIconButton> itemIcon_;
  Ref<FindabilityComponent> findability_;
  Ref<WishHelper> wishHelper_;
};
