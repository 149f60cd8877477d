/*
 * Fills the detail panel for one entry of the shop, whether it holds a single item or a bundle.
 * setUp makes the view first; refreshContent then writes into it, taking the description from
 * explanationOf and the alert line from warningFor. attachCount needs no panel, and the scene's
 * grid cells mark their icons with it too.
 */
#include "scenes/shop/vip/VipShopInfoPanel.h"

#include "helper/item/ItemInfoUtil.h"
#include "model/itemInfo/ItemInfoExchange.h"
#include "model/itemInfo/ItemInfoFushigi.h"
#include "model/itemInfo/ItemInfoInternal.h"
#include "model/itemInfo/equipment/ItemInfoEquipment.h"
#include "model/player/UserData.h"
#include "util/DisplayStringUtil.h"

class VipShopInfoView : public ShopInfoViewOf<VipShopInfoView> {
 public:
  static constexpr auto File = "shop/vip/info_panel.svg";

  Part<Text> ftfName{this, "ftfName"}, tfNum{this, "tfNum"}, tfSaleNum{this, "tfSaleNum"},
      tfPrice{this, "tfPrice"};
};

namespace {

QString explanationOf(const ItemInfo& info) {
  // A null reference counts as no match, so an id is read from an existing item only.
  auto is = [&](const Ref<ItemInfoFushigi>& other) { return other && other->id == info.id; };
  if (is(ItemInfoUtil::friendBadge())) {
    return QString(
               "使うと48時間、協力バイトができるようになります。協力バイトは1回のバイトで、"
               "通常の3倍のバイト代がもらえ、バイト回数も3回プラスされます。") +
           (UserData::viewer()->enableAtelier() ? "\n(マイルは3倍されません)" : "");
  }
  if (is(ItemInfoUtil::genkiWater())) return "使うと、つかれが0になり元気になるふしぎな水です。";
  if (is(ItemInfoUtil::happyFlower())) {
    return "使うと48時間、ハッピーの増加値が3倍になり、レベルが上がりやすくなります。\n"
           "ただしドーナッツを食べたときのハッピー増加値は3倍になりません。";
  }
  if (is(ItemInfoUtil::shuffleTicket())) {
    return "使うと、通常ショップの商品をすぐに入れ替えることができます。";
  }
  if (info.id == ItemInfoInternal::ID_HIDE_AD) {
    return "購入すると30日間、広告が表示されなくなります。\n\n"
           "有償Kマネー・ボーナスKマネーで購入できます。\n無償Kマネーでは購入できません。";
  }
  return info.explain;
}

// Gives one warning at most, in a fixed order: running ad removal, money, level. With 50 K-money
// and a price of 100 the money line wins, even if the level is too low as well. A level equal to
// needLv passes.
QString warningFor(const Ref<ItemInfo>& info, int price) {
  const UserData& player = *UserData::viewer();
  if (info->id == ItemInfoInternal::ID_HIDE_AD && player.isEnableHideAd()) {
    return DisplayStringUtil::date_YYYYMDHMM(player.hideAdExpire) + " まで非表示";
  }
  if (player.kmoney < price) return "Kマネーがたりません";
  auto equipment = info.as<ItemInfoEquipment>();
  return equipment && player.level < equipment->needLv ? "レベルがたりません" : "";
}

}  // namespace

VipShopInfoPanel::VipShopInfoPanel() = default;

VipShopInfoPanel::~VipShopInfoPanel() = default;

void VipShopInfoPanel::setUp() {
  AbstractShopInfoPanel::setUp();
  parts_ = make<VipShopInfoView>();
  setView(parts_);
}

void VipShopInfoPanel::refreshContent(const Ref<ItemInfo>& info, const VipShopItem& entry) {
  bool removesAds = info->id == ItemInfoInternal::ID_HIDE_AD;
  // A bundle gets no count on its icon, and its explanation is set to the empty text, which also
  // clears what the entry before it left there.
  bool isSingle = entry.items.size() == 1;
  showItem(info);
  if (isSingle) attachCount(icon(), *entry.items.front());
  parts_->ftfName->setText(entry.productName);
  parts_->tfSaleNum->setText(QString::number(entry.num));
  // Must follow the line that writes entry.num, so that the dash replaces the number.
  if (removesAds || info.as<ItemInfoExchange>()) {
    parts_->tfNum->setText("-");
    parts_->tfSaleNum->setText("-");
  }
  parts_->tfPrice->setSize(removesAds ? 22 : 26);
  parts_->tfPrice->setText(QString::number(entry.priceKmoney) +
                           (removesAds ? "Kマネー(非無償)" : "Kマネー"));
  ftfExplain_->setText(isSingle ? explanationOf(*info) : "");
  tfAlert_->setText(warningFor(info, entry.priceKmoney));
  // Of the three warnings, just the running ad removal locks the button. Lack of money is dealt
  // with in VipShopScene::buy, once the button is pressed.
  buttonBuy()->setEnabled(!removesAds || !UserData::viewer()->isEnableHideAd());
  refreshTouchArea();
}

// The id is tested before the type, so ad removal is marked in days whatever class its info has: a
// num of 30 goes to attachDayNum as 30.
void VipShopInfoPanel::attachCount(ItemIcon& icon, const Item& item) {
  if (item.itemInfoId == ItemInfoInternal::ID_HIDE_AD) {
    icon.attachDayNum(item.num);
  } else if (item.itemInfo().as<ItemInfoInternal>()) {
    icon.attachInternalNum(item.num);
  } else {
    icon.setNum(item.num);
  }
}
