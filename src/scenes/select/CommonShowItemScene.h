#pragma once

#include "scenes/select/TitledItemListScene.h"

class CommonShowItemSceneView;
class ItemParameterDisplaySet;

struct ShowItemOptions {
  bool changeColorHasItem = false;     // what the player owns stands on the pale blue ground
  bool visibleHowToGetButton = false;  // in place of the explanation
};

/// Any items under a title: what a certificate asks for, a series, what stands in a room. The
/// player looks at them and wishes for them, singly or several at once. It pops nothing.
///
///     Director::pushScene(make<CommonShowItemScene>(items, "…",
///     ShowItemOptions{.changeColorHasItem = true}));
///
/// They keep their order. One of count 0 shows as a question mark, unless `allowNumZero` is set.
class CommonShowItemScene : public TitledItemListScene {
 public:
  CommonShowItemScene(const std::vector<Ref<Item>>& items, QString title,
                      ShowItemOptions options = {});
  CommonShowItemScene(const std::vector<Ref<ItemInfo>>& infos, QString title,
                      ShowItemOptions options = {});
  CommonShowItemScene(const std::vector<int>& ids, QString title, ShowItemOptions options = {});
  ~CommonShowItemScene() override;

 protected:
  void initialize() override;
  bool isChangeColor(const Value& data) const override;
  void refreshInfoView(const Ref<ItemInfo>& info, const Value& data) override;
  void setBatchSelecting(bool selecting) override;

 private:
  CommonShowItemScene(ValueList datas, QString title, ShowItemOptions options);
  void showDetails(const Ref<ItemInfo>& info);

  ShowItemOptions options_;
  Ref<CommonShowItemSceneView> view_;
  std::unique_ptr<ItemParameterDisplaySet> parameters_;
};
