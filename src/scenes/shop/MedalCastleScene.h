#pragma once

#include "model/shop/MedalShop.h"
#include "scenes/select/SelectItemBaseScene.h"

class MedalCastleInfoPanel;
class MedalCastleView;
class TabButtonGroup;

/// The baby king's castle, where scarce things are given for big medals.
/// `TransitSceneUtil::transitMedalCastleScene` leads here.
class MedalCastleScene : public SelectItemBaseScene {
 public:
  explicit MedalCastleScene(Ref<MedalShop> medalShop);
  ~MedalCastleScene() override;

 protected:
  void initialize() override;
  void refreshInfoView(const Ref<ItemInfo>& info, const Value& data) override;

 private:
  void initializeTabs();
  void refreshMedals();
  void buy();

  Ref<MedalShop> medalShop_;
  Ref<MedalCastleView> view_;
  Ref<TabButtonGroup> tabs_;
  Ref<MedalCastleInfoPanel> infoPanel_;
};
