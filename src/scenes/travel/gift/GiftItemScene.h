#pragma once

#include "model/ItemAndWeight.h"
#include "scenes/select/SelectItemBaseScene.h"

class GiftItemsSceneView;
class WishHelper;

/// What may be found on an outing, and how easily. The player can wish for it. It pops nothing.
class GiftItemScene : public SelectItemBaseScene {
 public:
  GiftItemScene(std::vector<ItemAndWeight> giftRates, QString title);
  ~GiftItemScene() override;

  /// A long title is written smaller.
  static int titleSize(const QString& title) { return std::clamp(50 - int(title.size()), 20, 30); }

 protected:
  void initialize() override;
  void refreshInfoView(const Ref<ItemInfo>& info, const Value& data) override;

 private:
  std::vector<ItemAndWeight> giftRates_;
  QString title_;
  Ref<GiftItemsSceneView> view_;
  Ref<WishHelper> wishes_;
};
