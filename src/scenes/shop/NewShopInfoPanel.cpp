/*
 * Fills the daily shop's panel and keeps its buttons in line with the player's money.
 * refreshContent remembers the item in currentItem_, so that refreshBuyButtonEnable can later
 * judge the same item again on its own. The video balloon has its own pair of methods, with bob_
 * holding the tween while it moves. Both ways of changing the buttons end in refreshTouchArea.
 */
#include "scenes/shop/NewShopInfoPanel.h"

#include "async/Tween.h"
#include "helper/wish/WishHelper.h"
#include "model/Master.h"
#include "model/guest/PartyEventInfo.h"
#include "model/guest/PartyManager.h"
#include "model/itemInfo/ItemInfoMaterial.h"
#include "model/player/UserData.h"
#include "scenes/select/ItemPanelUtil.h"
#include "scenes/shop/ShopHelper.h"
#include "ui/parameter/ItemParameterDisplaySet.h"

class NewShopInfoPanelView : public ShopInfoViewOf<NewShopInfoPanelView> {
 public:
  static constexpr auto File = "shop/info_panel.svg";

  Part<Text> tfRarity{this, "tfRarity"}, tfPriceTolmi{this, "tfPriceTolmi"};
  Part<Node> iconTolmi{this, "iconTolmi"}, iconKmoney{this, "iconKmoney"};
  Part<TmButton> btnTorioki{this, "btnTorioki"};
  Part<TmButton> btnAddWishlist{this, "btnAddWishlist"};
  Part<TmButton> btnRemoveWishlist{this, "btnRemoveWishlist"};
  Part<TmButton> btnEditWishlist{this, "btnEditWishlist"};
  Part<Container> parameterPlace{this, "parameterPlace"};
  Part<Node> alertOneNumText{this, "alertOneNumText"};
  Part<Text> tfText{this, "alertOneNumText.tfText"};
  Part<Node> fukidashi{this, "fukidashi"};
  Part<TmButton> btnVideo{this, "fukidashi.btnVideo"};
  Part<Node> baloonTapPreview{this, "baloon_tap_preview"};
};

namespace {

constexpr int UsualPieces = 3;

bool offersFreeTolmi(const ShopItem& item) {
  constexpr int MostThatMayLack = 3000;
  const UserData& player = *UserData::viewer();
  // With a price of 5000, a player with 2000 lacks 3000 and is still offered the video; one with
  // 1999 lacks 3001 and is not. Who has enough gets no offer either.
  auto lacking = item.priceTolmi - player.tolmi;
  return lacking > 0 && lacking <= MostThatMayLack && player.isAvailableFreeTolmi();
}

}  // namespace

NewShopInfoPanel::NewShopInfoPanel(ItemSelectableScene& scene) : scene_(scene) {}

NewShopInfoPanel::~NewShopInfoPanel() = default;

void NewShopInfoPanel::setUp() {
  AbstractShopInfoPanel::setUp();
  parts_ = make<NewShopInfoPanelView>();
  setView(parts_);
  // Takes its buttons from parts_, so the view must exist by now.
  wishes_ = keep(make<WishHelper>(&scene_, parts_->btnAddWishlist, parts_->btnRemoveWishlist,
                                  parts_->btnEditWishlist));
  parameters_ = std::make_unique<ItemParameterDisplaySet>(*parts_->parameterPlace, 0, 0);
  parameters_->maxDisplayNum = 4;
  parameters_->verticalGap = 34;
  // However the panel is shut, the balloon goes and its tween stops with it.
  sigClose.add(this, &NewShopInfoPanel::hideVideoAdFukidashi);
}

const Ref<TmButton>& NewShopInfoPanel::buttonTorioki() const {
  return parts_->btnTorioki;
}

const Ref<TmButton>& NewShopInfoPanel::videoAdButton() const {
  return parts_->btnVideo;
}

void NewShopInfoPanel::refreshContent(const Ref<ItemInfo>& info, const Ref<ShopItem>& item) {
  // Must be set before refreshBuyButtonEnable below, which dereferences it.
  currentItem_ = item;
  showItem(info);
  showDetails(info);
  parts_->tfRarity->setText(info->itemRank());

  // A K-money price above 0 wins over the tolmi price, and the number and icon follow the same
  // choice.
  bool forKmoney = item->priceKmoney > 0;
  parts_->tfPriceTolmi->setText(QString::number(forKmoney ? item->priceKmoney : item->priceTolmi));
  parts_->iconKmoney->setVisible(forKmoney);
  parts_->iconTolmi->setVisible(!forKmoney);
  parts_->alertOneNumText->setVisible(info.as<ItemInfoMaterial>() || item->num != UsualPieces);
  parts_->tfText->setText(QString("3個ではなく%1個の販売です").arg(item->num));

  // Something already put aside can't be put aside again.
  parts_->btnTorioki->setEnabled(!item->holdItem());
  wishes_->refreshVisibleButton(info);
  offersFreeTolmi(*item) ? showVideoAdFukidashi() : hideVideoAdFukidashi();
  // Comes last, as it renews the touch areas after the buttons above have been shown, hidden or
  // enabled.
  refreshBuyButtonEnable();
}

// Needs a refreshContent before it, for currentItem_.
void NewShopInfoPanel::refreshBuyButtonEnable() {
  CheckShopItemResult check = ShopHelper::checkShopItem(*currentItem_);
  // A lot of 5 that can be bought gets the note that it is 5 and not 3. If it can't be bought, the
  // reason for that takes the place of the note.
  bool isOddLot = check.isSucess() && currentItem_->num != UsualPieces;
  tfAlert_->setText(isOddLot ? QString("3個ではなく%1個販売です").arg(currentItem_->num)
                             : check.message);
  buttonBuy()->setEnabled(check.isSucess());
  refreshTouchArea();
}

void NewShopInfoPanel::showDetails(const Ref<ItemInfo>& info) {
  // Clears the last item's parameters first, since only one of the three branches sets new ones.
  parameters_->reset();
  if (ItemPanelUtil::showsParameters(*info)) {
    // The parameters stand in for the explanation, so the text of the item before must go.
    ftfExplain_->setText({});
    parameters_->setParameters(*info);
    // Four rows, the most that setUp allows, are shrunk to nine tenths; fewer keep full size.
    parts_->parameterPlace->setScale(parameters_->currentNum() >= 4 ? 0.9 : 1);
  } else if (info.as<ItemInfoMaterial>()) {
    bool isPartyOn = bool(Master::partyManager()->getCurrentEventInfo());
    // Materials show the party notice during an event and otherwise an empty text, not their own
    // explanation.
    ftfExplain_->setText(
        isPartyOn ? "パーティーイベント期間中\nショップランク最大だと\nそざいが販売されます。"
                  : "");
  } else {
    ftfExplain_->setText(info->explain);
  }
}

void NewShopInfoPanel::showVideoAdFukidashi() {
  parts_->fukidashi->setVisible(true);
  // A balloon already bobbing goes on; a second endless tween on the same node would run against
  // the first.
  if (bob_) return;
  // The last tween may have been stopped anywhere between 0 and 6, so the height is put back
  // first.
  parts_->fukidashi->setY(0);
  bob_ = Tween::endless(parts_->fukidashi.get(),
                        {{0.3, {.y = 6}, Ease::QuadOut}, {0.3, {.y = 0}, Ease::QuadOut}});
}

void NewShopInfoPanel::hideVideoAdFukidashi() {
  parts_->fukidashi->setVisible(false);
  // Needed here because the call on closing is not followed by a refreshTouchArea.
  parts_->btnVideo->removeTouchArea();
  // Empties bob_ as it stops the tween, so the next show starts a new one.
  if (bob_) std::exchange(bob_, nullptr)->stop();
}

void NewShopInfoPanel::showTapPreviewHint(bool show) {
  parts_->baloonTapPreview->setVisible(show);
}
