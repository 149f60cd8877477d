#pragma once

#include "scenes/select/care/SelectCareItemScene.h"

class SelectFushigiSceneView;

/// The player chooses among his wonder goods. Pops an `ItemInfoFushigi` that can be used in the
/// room now (the friend badge, the happy flower or the water of vigour), or null.
class SelectFushigiScene : public SelectCareItemScene {
 public:
  SelectFushigiScene();

 protected:
  void initialize() override;
  void refreshInfoView(const Ref<ItemInfo>& info, const Value& data) override;
  void onSelect() override;

 private:
  void onGoVipShop();
  void onBackFromVipShop();

  Ref<SelectFushigiSceneView> view_;
};
