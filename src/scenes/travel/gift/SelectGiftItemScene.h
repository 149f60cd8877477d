#pragma once

#include "helper/wish/WishlistUtil.h"
#include "scenes/select/SelectItemBaseScene.h"

class SelectGiftItemSceneView;

/// The player picks one souvenir for himself or for a companion, and sees how many of it they have
/// and whether it is wished for. It pops the `ItemInfo`, or null.
class SelectGiftItemScene : public SelectItemBaseScene {
 public:
  SelectGiftItemScene(const std::vector<Ref<Item>>& items, Ref<UserData> target);
  ~SelectGiftItemScene() override;

 protected:
  void initialize() override;
  Ref<ItemIconButton> createItemIconButton(int slot) override;
  void onRefreshItemIconButton(ItemIconButton& button, const Ref<ItemInfo>& info,
                               const Value& data) override;
  void refreshInfoView(const Ref<ItemInfo>& info, const Value& data) override;

 private:
  bool isForPlayer() const { return target_->id == UserData::viewer()->id; }
  void showTitle();
  Ref<WishItem> wishFor(const Ref<ItemInfo>& info) const;
  void markWish(ItemIconButton& button) const;
  QString wishText(const Ref<ItemInfo>& info) const;

  Ref<UserData> target_;
  WishlistUtil::Wishes wishes_;
  Ref<SelectGiftItemSceneView> view_;
};
