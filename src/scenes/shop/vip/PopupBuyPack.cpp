/*
 * Builds two popups that each sell one product, on a shared base that fills in texts and icons,
 * opens the modal layer and ties the purchase to a button. A view is filled before it is opened,
 * and `showProduct` comes first, because later steps overwrite its texts or read its icons. One
 * popup adds the ad-free period and a second buy button for undiscounted prices; the other waits
 * for a jellyfish to rise before it opens.
 */
#include "scenes/shop/vip/PopupBuyPack.h"

#include "async/Tween.h"
#include "helper/shop/VipShopHelper.h"
#include "model/itemInfo/ItemInfoInternal.h"
#include "model/player/UserData.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "scenes/shop/vip/PackContents.h"
#include "scenes/shop/vip/PackTexts.h"
#include "ui/window/ModalLayer.h"
#include "zel/display/LayoutConst.h"
#include "zel/display/TransparentTouchButton.h"
#include "zel/time/GameClock.h"
#include "zel/ui/component/TmButton.h"

/// What the two popups have in common.
template <class T>
class StorePopupViewOf : public ViewOf<T> {
 public:
  // Both artworks need parts under all of these names, since the two views share this base. A name
  // with a dot is a part inside `btnBuy`.
  Part<Text> tfTitle{this, "tfTitle"}, tfCount{this, "tfCount"}, tfExplain{this, "tfExplain"};
  Part<Container> contents{this, "contents"};
  Part<TmButton> btnClose{this, "btnClose"}, btnBuy{this, "btnBuy"};
  Part<Text> tfRealPrice{this, "btnBuy.tfRealPrice"}, tfPrice{this, "btnBuy.tfPrice"};
  Part<Node> batsu{this, "btnBuy.batsu"};
  std::vector<Ref<ItemIcon>> icons;

  void showProduct(const PurchaseShopItem& product) {
    QString lines;
    for (const Ref<Item>& item : product.items) lines += "・" + item->displayName() + "\n";
    tfExplain->setText(lines);
    tfTitle->setText(product.productName);
    tfCount->setText(PackTexts::limitAndEnd(product));
    tfRealPrice->setText(PackTexts::yen(product.priceReal));
    // This has to follow the `setText` above, as the line takes its position and width from the
    // letters now in the field.
    PackTexts::strikeOut(*tfRealPrice, *batsu);
    tfPrice->setText(PackTexts::yen(product.priceKmoney));
    // There is one icon for each item, in the same order, which lets `showAdFreeDays` use one
    // index for both lists. Three items take 2 * 112 + 100 = 324, so they start at -162, -50 and
    // 62.
    icons = addPackContents(*contents, product.items, 100, 112);
  }

  // Only the button passed in gets the purchase handler, so the caller must pass the one it has
  // made visible.
  Future<> open(const Ref<Container>& container, const Ref<PurchaseShopItem>& product,
                TmButton& buyButton, double offsetX = 0) {
    ModalOptions options{.darkness = 0.65, .offsetX = offsetX};
    ModalLayer* layer = ModalLayer::open(container, Ref<Container>(this), options).get();
    buyButton.sigTouch.add(layer, [layer, product] {
      VipShopHelper::purchaseNativeItem(product).then(layer, [layer] { layer->close(); }, [] {});
    });
    return layer->closeOn(*btnClose);
  }
};

class PopupBuyPackView : public StorePopupViewOf<PopupBuyPackView> {
 public:
  static constexpr auto File = "shop/vip/popup_buy_pack.svg";

  Part<TmButton> btnBuyOnlyPrice{this, "btnBuyOnlyPrice"};
  Part<Text> tfOnlyPrice{this, "btnBuyOnlyPrice.tfPrice"}, tfMessage{this, "tfMessage"},
      tfExpireBefore{this, "tfExpireBefore"}, tfExpireAfter{this, "tfExpireAfter"};
  Part<Node> adFree{this, "adFree"}, pointer{this, "fukidashi_top"};

  // Call this after `showProduct`, whose `icons` it reads. The ad-free panel and the list of
  // contents exclude each other: a product with ad-free days shows the first, one with none the
  // second.
  void showAdFreeDays(const PurchaseShopItem& product) {
    adFree->setVisible(product.offAdDay() > 0);
    tfExplain->setVisible(product.offAdDay() == 0);
    const UserData& player = *UserData::viewer();
    // A stored end date counts only while ads are hidden. Otherwise a null date goes in, and
    // `adFree` starts the new days from now instead of from an old date.
    auto texts = PackTexts::adFree(player.isEnableHideAd() ? player.hideAdExpire : QDateTime(),
                                   product.offAdDay(), Clock::date(), GameClock::now());
    tfExpireBefore->setText(texts.before);
    tfExpireAfter->setText(texts.after);
    tfMessage->setText(texts.message);

    pointer->setVisible(!icons.empty());
    // The first icon is the default target, and an item that hides ads takes over from it; with
    // several of those the last one wins. With three items and the match in the middle, the
    // pointer lands at `contents` x - 50 + 28.
    for (size_t i = 0; i < icons.size(); ++i) {
      if (i == 0 || product.items[i]->itemInfoId == ItemInfoInternal::ID_HIDE_AD) {
        pointer->setX(contents->x() + icons[i]->x() + 28);
      }
    }
  }
};

class PopupBuyPack2View : public StorePopupViewOf<PopupBuyPack2View> {
 public:
  static constexpr auto File = "shop/vip/popup_buy_pack2.svg";
};

class KurageExplainPack : public ViewOf<KurageExplainPack> {
 public:
  static constexpr auto File = "shop/vip/kurage_explain_pack.svg";

  Part<Node> fukidashi{this, "fukidashi"};
};

Future<> PopupBuyPack::show(const Ref<Container>& container, const Ref<PurchaseShopItem>& product) {
  auto view = make<PopupBuyPackView>();
  view->showProduct(*product);
  view->showAdFreeDays(*product);
  int saving = product->priceReal - product->priceKmoney;
  // K-money replaces the title and, if there is a saving, the limit text that `showProduct` has
  // set, so this must come after it. A real price of 1200 sold at 1000 announces 200.
  if (product->isKmoney()) {
    view->tfTitle->setText(product->productName + "マネー");
    if (saving > 0) view->tfCount->setText(QString("%1Kマネーお得！").arg(saving));
  }
  view->tfOnlyPrice->setText(PackTexts::yen(product->priceKmoney));
  // Exactly one buy button shows. Equal prices leave nothing to strike out and pick the plain one;
  // any difference picks `btnBuy`. The choice passed to `open` below must use the same test, or
  // the visible button would do nothing.
  view->btnBuyOnlyPrice->setVisible(saving == 0);
  view->btnBuy->setVisible(saving != 0);
  return view->open(container, product, saving == 0 ? *view->btnBuyOnlyPrice : *view->btnBuy);
}

Future<> PopupBuyPack2::showWithKurage(const Ref<Container>& container,
                                       const Ref<PurchaseShopItem>& product) {
  // This sprite holds the cover, the jellyfish and the popup, so removing it at the end clears
  // away all that was added here.
  Container* layer = container->addChild(make<MSprite>()).get();
  // Nothing below may lead away while the jellyfish rises.
  auto cover = layer->addChild(TransparentTouchButton::createPane(0));
  KurageExplainPack* kurage = layer->addChild(make<KurageExplainPack>()).get();
  kurage->fukidashi->setVisible(false);
  // It starts with its origin at the lower edge of the screen, from where the tween lifts it to
  // 150.8.
  kurage->setPosition(12.3, LayoutConst::SCREEN_HEIGHT);

  auto offer = [=] {
    cover->removeFromParent();
    auto view = make<PopupBuyPack2View>();
    view->showProduct(*product);
    Future<> closed = view->open(layer, product, *view->btnBuy, 24);
    kurage->fukidashi->setVisible(true);
    // Adding the jellyfish again brings it in front of the popup, which was added after it.
    layer->addChild(Ref(kurage));
    return closed;
  };
  // `offer` returns the popup's future, so the chain goes on when the popup has closed and not
  // when the tween ends. Only then is the sprite removed.
  return Tween::to(kurage, 0.6, {.y = 150.8}, Ease::QuadOut)
      ->done()
      .chain(kurage, offer)
      .then(layer, [layer] { layer->removeFromParent(); });
}
