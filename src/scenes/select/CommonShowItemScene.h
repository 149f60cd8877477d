#pragma once

#include "scenes/select/BatchWishlistable.h"
#include "scenes/select/SelectItemBaseScene.h"

class BatchAddWishlistHelper;
class CommonShowItemSceneView;
class ItemParameterDisplaySet;
class WishHelper;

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
class CommonShowItemScene : public SelectItemBaseScene, public BatchWishlistable {
 public:
  CommonShowItemScene(const std::vector<Ref<Item>>& items, QString title,
                      ShowItemOptions options = {});
  CommonShowItemScene(const std::vector<Ref<ItemInfo>>& infos, QString title,
                      ShowItemOptions options = {});
  CommonShowItemScene(const std::vector<int>& ids, QString title, ShowItemOptions options = {});
  ~CommonShowItemScene() override;

  /// At the right of the title.
  void setSubText(const QString& text);
  bool visible_wishlist_button = true;

  const ValueList& checkableItems() const override { return datas(); }
  Ref<TmButton> checkAllButton() const override;
  Ref<TmButton> unCheckAllButton() const override;
  Ref<TmButton> executeBatchAddWishlistButton() const override;
  Ref<TmButton> executeBatchRemoveWishlistButton() const override { return nullptr; }
  Ref<TmButton> cancelButton() const override;
  void onCompleteBatchAddWishlist() override { setBatchSelecting(false); }
  void onCancelBatchAddWishlist() override { setBatchSelecting(false); }

 protected:
  void initialize() override;
  bool isChangeColor(const Value& data) const override;
  void refreshInfoView(const Ref<ItemInfo>& info, const Value& data) override;

 private:
  CommonShowItemScene(ValueList datas, QString title, ShowItemOptions options);
  void showDetails(const Ref<ItemInfo>& info);
  void onHowToGet();
  void setBatchSelecting(bool selecting);

  QString title_, subText_;
  ShowItemOptions options_;
  Ref<CommonShowItemSceneView> view_;
  Ref<WishHelper> wishes_;
  Ref<BatchAddWishlistHelper> batch_;
  std::unique_ptr<ItemParameterDisplaySet> parameters_;
};
