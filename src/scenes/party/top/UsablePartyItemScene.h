#pragma once

#include "scenes/party/top/PartyItemSource.h"
#include "scenes/select/SelectItemBaseScene.h"

class UsablePartyItemSceneView;
class WishHelper;

/// All items with one parameter, owned or not and the best first, and the way to each.
class UsablePartyItemScene : public SelectItemBaseScene {
 public:
  explicit UsablePartyItemScene(QString paramKey);
  ~UsablePartyItemScene() override;

 protected:
  void initialize() override;
  Ref<ItemIconButton> createItemIconButton(int slot) override;
  void onRefreshItemIconButton(ItemIconButton& cell, const Ref<ItemInfo>& info,
                               const Value& data) override;
  bool iconButtonNoAttachNum() const override { return false; }
  void refreshInfoView(const Ref<ItemInfo>& info, const Value& data) override;

 private:
  void fetchShop();
  void connectButtons();
  void showSource();
  /// The house that is about to cover this screen has music of its own.
  void keepMusic();

  QString paramKey_;
  Ref<Shop> shop_;          // null until it has come
  PartyItemSource source_;  // of the chosen item
  Ref<UsablePartyItemSceneView> view_;
  Ref<WishHelper> wishHelper_;
};
