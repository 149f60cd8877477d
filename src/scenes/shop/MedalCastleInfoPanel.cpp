/*
 * Fills the castle's view from an item and its offer, then settles the warning and the buy button
 * from the player's medals, level and possessions.
 */
#include "scenes/shop/MedalCastleInfoPanel.h"

#include "model/itemInfo/ItemInfoInternal.h"
#include "model/itemInfo/equipment/ItemInfoEquipment.h"
#include "model/player/UserData.h"

class MedalCastleInfoView : public ShopInfoViewOf<MedalCastleInfoView> {
 public:
  static constexpr auto File = "shop/medal_castle_info.svg";

  Part<Text> tfSaleNum{this, "tfSaleNum"}, tfPrice{this, "tfPrice"};
};

MedalCastleInfoPanel::MedalCastleInfoPanel() = default;

MedalCastleInfoPanel::~MedalCastleInfoPanel() = default;

void MedalCastleInfoPanel::setUp() {
  AbstractShopInfoPanel::setUp();
  parts_ = make<MedalCastleInfoView>();
  setView(parts_);
}

void MedalCastleInfoPanel::refreshContent(const Ref<ItemInfo>& info, const ShopItem& item) {
  showItem(info);
  parts_->tfSaleNum->setText(QString::number(item.num));
  parts_->tfPrice->setText(QString("%1枚").arg(item.priceMedal));
  // The offer's own text wins; the item's is used when that is empty.
  ftfExplain_->setText(item.explain.isEmpty() ? info->explain : item.explain);

  const UserData& player = *UserData::viewer();
  auto equipment = info.as<ItemInfoEquipment>();
  bool lacksMedals = player.medal < item.priceMedal;
  bool lacksLevel = equipment && player.level < equipment->needLv;
  bool hasItAlready = info->id == ItemInfoInternal::ID_HIDE_AD && player.isEnableHideAd();
  // One warning fits, and medals come first: who has 3 of 5 medals and too low a level reads only
  // about the medals.
  tfAlert_->setText(lacksMedals ? "メダルがたりません" : lacksLevel ? "レベルがたりません" : "");
  buttonBuy()->setEnabled(!lacksMedals && !hasItAlready);
  // Follows setEnabled, because a button gets its touch area only if it is enabled.
  refreshTouchArea();
}
