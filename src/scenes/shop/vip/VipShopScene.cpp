/*
 * Runs a shop of two pages within one scene: a grid of goods priced in K-money, and a showcase
 * where K-money and packs are sold. A selected entry goes through refreshInfoView, which fills the
 * info panel or opens a pack's popup; the panel's button leads to buy. showBuyView and showGoods
 * change the page through setGoodsVisible, and buyView_ is set only while the loaded products are
 * on show. refreshMoney redraws the balances when the viewer's values change.
 */
#include "scenes/shop/vip/VipShopScene.h"

#include "helper/shop/PurchaseHelper.h"
#include "helper/shop/VipShopHelper.h"
#include "helper/shop/VipShopUtil.h"
#include "helper/system/MusicUtil.h"
#include "model/itemInfo/ItemInfoInternal.h"
#include "model/player/UserData.h"
#include "platform/net/Servers.h"
#include "scenes/common/AboutTapjoyScene.h"
#include "scenes/shop/KurageSerifUpdator.h"
#include "scenes/shop/ShopHelper.h"
#include "scenes/shop/ShopMusic.h"
#include "scenes/shop/vip/PopupItemPack.h"
#include "scenes/shop/vip/ProductViews.h"
#include "scenes/shop/vip/VipShopInfoPanel.h"
#include "ui/component/CachedTextField.h"
#include "ui/toast/Toast.h"
#include "ui/window/ModalLayer.h"
#include "ui/window/OutOfKMoneyWindow.h"
#include "util/DisplayStringUtil.h"
#include "util/WebViewUtil.h"
#include "zel/core/Director.h"
#include "zel/display/Layouter.h"
#include "zel/display/text/FTETextFieldBuilder.h"

class VipShopSceneView : public ViewOf<VipShopSceneView> {
 public:
  static constexpr auto File = "shop/vip/vip_shop.svg";

  Part<TmButton> closeBtn{this, "closeBtn"}, btnTokusho{this, "btnTokusho"};
  Part<CachedTextField> ctfTolmi{this, "ctfTolmi"}, ctfKmoney{this, "ctfKmoney"};
  Part<Node> kmoneyDetail{this, "kmoneyDetail"};
  Part<CachedTextField> ctfFree{this, "ctfFree"}, ctfPayed{this, "ctfPayed"},
      ctfPremium{this, "ctfPremium"};

  // With the goods.
  Part<Node> shelves{this, "shelves"};
  Part<Container> fukidashi{this, "fukidashi"};
  Part<TmButton> cursorLeft{this, "cursorLeft"}, cursorRight{this, "cursorRight"},
      btnGetKMoney{this, "btnGetKMoney"};
  Part<Text> tfPage{this, "tfPage"};

  // With the store's products.
  Part<Container> showcase{this, "showcase"};
  Part<TmButton> btnShowGoods{this, "btnShowGoods"}, btnHintRemoveAd{this, "btnHintRemoveAd"},
      btnOfferWall{this, "btnOfferWall"};
};

class RemoveAdHintWinView : public ViewOf<RemoveAdHintWinView> {
 public:
  static constexpr auto File = "shop/vip/remove_ad_hint.svg";

  Part<TmButton> btnClose{this, "btnClose"};
  Part<Text> tfCurLimit{this, "tfCurLimit"};
};

namespace {

// Marks a cell only if its entry holds a single item and more than one piece of it: a num of 5 is
// written on the icon, a num of 1 is not, and neither is a bundle's. Data that is no VipShopItem
// is passed over.
void attachCellCount(ItemIconButton& cell, const Value& data) {
  auto entry = elementAs<VipShopItem>(data);
  if (entry && entry->items.size() == 1 && entry->items.front()->num > 1) {
    VipShopInfoPanel::attachCount(*cell.icon(), *entry->items.front());
  }
}

}  // namespace

VipShopScene::VipShopScene(const Ref<VipShop>& vipShop, bool buyKmoney)
    : SelectItemBaseScene(toDatas(vipShop->getLineUpItems())), firstViewBuyKMoney_(buyKmoney) {}

VipShopScene::~VipShopScene() = default;

// The order matters: showBuyView uses the shopkeeper and the info panel, and buy uses the music,
// so all three are made before the first page is chosen in the last line.
void VipShopScene::initialize() {
  view_ = initializeGrid(make<VipShopSceneView>());
  view_->closeBtn->sigTouch.add(this, [] { Director::popScene(); });
  view_->btnTokusho->sigTouch.add(this, [] { WebViewUtil::openOutside(Servers::legalNotice()); });
  view_->btnGetKMoney->sigTouch.add(this, &VipShopScene::showBuyView);
  // While the products are still loading buyView_ is null and the tap does nothing. Without this
  // test the goods could come back first, and the finished load would then add its view to the
  // hidden showcase.
  view_->btnShowGoods->sigTouch.add(this, [this] {
    if (buyView_) showGoods();
  });
  view_->btnHintRemoveAd->sigTouch.add(this, &VipShopScene::showRemoveAdHint);
  view_->btnOfferWall->sigTouch.add(this, &VipShopScene::openOfferwall);
  initializeShopkeeper();

  infoPanel_ = addChild(make<VipShopInfoPanel>());
  infoPanel_->buttonBuy()->sigTouch.add(this, &VipShopScene::buy);

  music_ = keep(make<ShopMusic>());
  music_->play("app:/sound/bgm/vipshop.mp3");
  // Called once by hand, since the signal reports later changes and not the balances of the
  // moment.
  refreshMoney();
  UserData::viewer()->sigChangeValues.add(this, &VipShopScene::refreshMoney);
  keepUpToDate(*infoPanel_);
  firstViewBuyKMoney_ ? showBuyView() : setGoodsVisible(true);
}

// The text field goes into fukidashi, so the shopkeeper's words hide and show together with the
// goods.
void VipShopScene::initializeShopkeeper() {
  auto field = FTETextFieldBuilder::build("")
                   .name("ftfSerifu")
                   .width(220)
                   .height(166)
                   .size(20)
                   .leading(6)
                   .multiline()
                   .color(0x534128)
                   .pos(18, 16)
                   .addTo(view_->fukidashi.ref());
  serifUpdator_ = make<KurageSerifUpdator>(KurageSerifUpdator::Type::Vip, field, 7);
  addActor(serifUpdator_);
}

void VipShopScene::refreshMoney() {
  const UserData& player = *UserData::viewer();
  view_->ctfTolmi->setValue(player.tolmi);
  view_->ctfKmoney->setValue(player.kmoney);
  view_->ctfFree->setValue(player.freeKmoney);
  view_->ctfPayed->setValue(player.purchasedKmoney);
  view_->ctfPremium->setValue(player.premiumKmoney);
}

// The base class has already put itemData into the new cell, so its count can be written at once.
// Cells that get other data later are marked in onRefreshItemIconButton.
Ref<ItemIconButton> VipShopScene::createItemIconButton(int slot) {
  Ref<ItemIconButton> cell = SelectItemBaseScene::createItemIconButton(slot);
  attachCellCount(*cell, cell->itemData);
  return cell;
}

void VipShopScene::onRefreshItemIconButton(ItemIconButton& button, const Ref<ItemInfo>&,
                                           const Value& data) {
  attachCellCount(button, data);
}

// Without an info nothing changes. A pack closes the panel and shows its contents in a popup
// instead; any other entry opens the panel before it is filled.
void VipShopScene::refreshInfoView(const Ref<ItemInfo>& info, const Value& data) {
  if (!info) return;
  auto entry = elementAs<VipShopItem>(data);
  view_->kmoneyDetail->setVisible(info->id == ItemInfoInternal::ID_HIDE_AD);
  if (entry->isSozaiPack()) {
    infoPanel_->close();
    PopupItemPack::show(this, entry);
    return;
  }
  infoPanel_->open();
  infoPanel_->refreshContent(info, *entry);
}

// Checks money first, then room, and only then starts the purchase. Ad removal is measured against
// purchasedKmoney alone: with 500 K-money, 100 of it purchased, and a price of 300, ad removal
// opens the out-of-money window, while another item at that price goes on to the room check.
void VipShopScene::buy() {
  auto entry = elementAs<VipShopItem>(selectedData());
  const UserData& player = *UserData::viewer();
  bool onlyPurchased = selectedInfo()->id == ItemInfoInternal::ID_HIDE_AD;
  if ((onlyPurchased ? player.purchasedKmoney : player.kmoney) < entry->priceKmoney) {
    OutOfKMoneyWindow::show(this, entry->priceKmoney, music_->track(), onlyPurchased)
        .then(this, [this] { refreshInfoView(selectedInfo(), selectedData()); });
    return;
  }
  if (!ShopHelper::checkRoomFor(*entry)) return;
  // The panel closes on success only. The empty second handler leaves it open after a failure,
  // with the same entry still selected.
  VipShopUtil::buy(entry).then(this, [this] { infoPanel_->close(); }, [] {});
}

// Changes the page before the products are there, so the loading icon has a visible showcase to
// stand in. The shopkeeper is paused until showGoods wakes him.
void VipShopScene::showBuyView() {
  serifUpdator_->pause();
  infoPanel_->close();
  setGoodsVisible(false);
  Future<Ref<Products>> loading = PurchaseHelper::getProducts();
  auto icon = $(Art::make("common.svg#loadingIcon")).pos(498, 300).addTo(view_->showcase.ref());
  auto over = [icon] { icon->removeFromParent(); };
  // The same handler serves success and failure, so the loading icon goes away in both cases.
  loading.then(this, over, over);
  loading.then(
      this,
      [this](const Ref<Products>& products) {
        // One buyable pack among the products is enough for the view that also sells packs.
        if (VipShopHelper::includeBuyablePack(*products)) {
          buyView_ = make<BuyKMoneyAndPack>(products);
        } else {
          buyView_ = make<BuyKmoneyView>(products);
        }
        view_->showcase->addChild(buyView_);
      },
      [this] {
        Toast::show("課金アイテム情報の取得に失敗しました", 6);
        showGoods();
      });
}

// Also called after a failed load, when there is no buyView_ to take away. The exchange empties
// the field before the view is disposed, so the field never points to a disposed view.
void VipShopScene::showGoods() {
  if (buyView_) {
    buyView_->removeFromParent();
    std::exchange(buyView_, nullptr)->dispose();
  }
  setGoodsVisible(true);
  serifUpdator_->refreshSoon();
}

void VipShopScene::setGoodsVisible(bool visible) {
  setAllButtonVisible(visible);
  view_->shelves->setVisible(visible);
  view_->fukidashi->setVisible(visible);
  view_->showcase->setVisible(!visible);
  // A button's touches don't follow the group in which it stands.
  view_->cursorLeft->setVisible(visible);
  view_->cursorRight->setVisible(visible);
  view_->btnGetKMoney->setVisible(visible);
  view_->btnHintRemoveAd->setVisible(!visible);
  view_->btnOfferWall->setVisible(!visible);
  // If the scene was opened for buying K-money, the button back to the goods stays hidden on this
  // page.
  view_->btnShowGoods->setVisible(!visible && !firstViewBuyKMoney_);
  // Hidden at each change of page; refreshInfoView shows it again once ad removal is selected.
  view_->kmoneyDetail->setVisible(false);
}

void VipShopScene::openOfferwall() {
  resumeMusicOnReturn(*this);
  Director::pushScene(classOf<AboutTapjoyScene>());
}

// Shows until when ads are hidden, or says that they are being shown. The text is set once, as the
// window opens.
void VipShopScene::showRemoveAdHint() {
  const UserData& player = *UserData::viewer();
  auto hint = make<RemoveAdHintWinView>();
  hint->tfCurLimit->setText(player.isEnableHideAd()
                                ? DisplayStringUtil::date_MDHMM(player.hideAdExpire)
                                : "広告は表示されています");
  ModalLayer::open(this, hint, {.darkness = 0})->closeOn(*hint->btnClose);
}
