#pragma once

#include "helper/wish/WishlistUtil.h"
#include "model/guest/GuestGiftItem.h"
#include "scenes/select/SelectItemBaseScene.h"

class SelectPartyGiftItemSceneView;

/// The guests' presents that are still free, for one receiver and with marks on what he needs. It
/// pops the chosen `GuestGiftItem`, or null.
class SelectPartyGiftItemScene : public SelectItemBaseScene {
 public:
  /// The receiver is the player, a member, or null for the helping creature.
  SelectPartyGiftItemScene(const std::vector<Ref<GuestGiftItem>>& guestItems,
                           Ref<UserData> targetUser);
  ~SelectPartyGiftItemScene() override;

 protected:
  void initialize() override;
  Ref<ItemIconButton> createItemIconButton(int slot) override;
  void onRefreshItemIconButton(ItemIconButton& cell, const Ref<ItemInfo>& info,
                               const Value& data) override;
  bool iconButtonNoAttachNum() const override { return false; }
  void refreshInfoView(const Ref<ItemInfo>& info, const Value& data) override;

 private:
  bool isForViewer() const;
  void showTitle();
  /// Null unless the receiver wishes for it, or for something that is made of it.
  Ref<WishItem> wishFor(const ItemInfo& info) const;
  QString wishNote(const ItemInfo& info) const;
  void choose();

  Ref<UserData> target_;
  WishlistUtil::Wishes wishes_;
  Ref<SelectPartyGiftItemSceneView> view_;
};
