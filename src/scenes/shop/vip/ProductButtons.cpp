/*
 * Draws three kinds of product button and gives them one common touch behaviour. The public
 * functions differ only in the picture class they hand to `productButton`, which fills the picture
 * from the product, wraps it in a button and attaches the handler. That handler chooses between
 * the popup and a direct purchase. The two K-money pictures share all their logic and differ in
 * their artwork.
 */
#include "scenes/shop/vip/ProductButtons.h"

#include "helper/shop/VipShopHelper.h"
#include "model/itemInfo/ItemInfoInternal.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "scenes/shop/vip/PackContents.h"
#include "scenes/shop/vip/PackTexts.h"
#include "scenes/shop/vip/PopupBuyPack.h"
#include "ui/component/CachedTextField.h"
#include "util/DisplayStringUtil.h"
#include "zel/core/Director.h"

// A derived class adds only its file, so both artworks must contain every part named at the end of
// this class.
template <class T>
class KmoneyButtonViewOf : public ViewOf<T> {
 public:
  void showProduct(const PurchaseShopItem& product) {
    int kmoney = 0;
    for (const Ref<Item>& item : product.items) {
      // Amounts are not added up: if several items are purchased K-money, the last one counts. A
      // product with none shows 0.
      if (item->itemInfoId == ItemInfoInternal::ID_PURCHASED_KMONEY) kmoney = item->num;
    }
    ctfKmoney_->setValue(kmoney);
    tfPrice_->setText(PackTexts::yen(product.priceKmoney));
    offAd_->setVisible(product.offAdDay() > 0);
    tfExpire_->setText(QString("%1日").arg(product.offAdDay()));
    // The bonus is the K-money beyond one per yen: 1200 for 1000 yen shows 200. With no surplus
    // the field is hidden, so the text set next does not matter then.
    tfOtoku_->setVisible(kmoney > product.priceKmoney);
    tfOtoku_->setText(QString("%1Kお得").arg(kmoney - product.priceKmoney));
    // This reads the visibility set above and so has to stay last.
    if (!offAd_->visible() && !tfOtoku_->visible()) amount_->setY(12);  // level with the price
  }

 private:
  Part<Node> amount_{this, "amount"};
  Part<CachedTextField> ctfKmoney_{this, "ctfKmoney"};
  Part<Text> tfPrice_{this, "tfPrice"}, tfOtoku_{this, "tfOtoku"},
      tfExpire_{this, "offAd.tfExpire"};
  Part<Node> offAd_{this, "offAd"};
};

class BuyKmoneyButton : public KmoneyButtonViewOf<BuyKmoneyButton> {
 public:
  static constexpr auto File = "shop/vip/kmoney_button.svg";
};

class BuyKmoneySlimButton : public KmoneyButtonViewOf<BuyKmoneySlimButton> {
 public:
  static constexpr auto File = "shop/vip/kmoney_slim_button.svg";
};

class BuyPackItemButton : public ViewOf<BuyPackItemButton> {
 public:
  static constexpr auto File = "shop/vip/pack_button.svg";

  void showProduct(const PurchaseShopItem& product) {
    tfName_->setText(product.productName);
    tfCount_->setText(PackTexts::shortLimit(product.boughtNum(), product.buyableNum));
    tfPrice_->setText(PackTexts::yen(product.priceKmoney));
    tfRealPrice_->setText(PackTexts::yen(product.priceReal));
    PackTexts::strikeOut(*tfRealPrice_, *batsu_);
    // A former price of five digits or more is wider, so the price moves 20 to the left. The shift
    // starts from the current position, which means a picture is to be filled only once.
    if (product.priceReal >= 10000) tfPrice_->setX(tfPrice_->x() - 20);
    tfEndDate_->setVisible(product.isLimited());
    tfEndDate_->setText(DisplayStringUtil::date_MD(product.endDate) + "まで");

    constexpr int Sizes[] = {65, 56, 48, 40, 35};  // for up to four things, five, six …
    // The count is clamped to 4 to 8 and then used as an index: three things get 65, six get 48,
    // ten get 35. Six at 48 are 55 apart (55.2 cut down), which makes a row 5 * 55 + 48 = 323
    // wide.
    int size = Sizes[std::clamp<size_t>(product.items.size(), 4, 8) - 4];
    addPackContents(*contents_, product.items, size, static_cast<int>(size * 1.15));
  }

 private:
  Part<Text> tfName_{this, "tfName"}, tfCount_{this, "tfCount"}, tfPrice_{this, "tfPrice"},
      tfRealPrice_{this, "tfRealPrice"}, tfEndDate_{this, "tfEndDate"};
  Part<Node> batsu_{this, "batsu"};
  Part<Container> contents_{this, "contents"};
};

namespace {

template <class Picture>
Ref<TouchButton> productButton(const Ref<PurchaseShopItem>& product) {
  auto picture = make<Picture>();
  picture->showProduct(*product);
  auto button = make<TouchButton>(picture, nullptr, 0, 0);
  button->setName(product->productId);
  // The handler holds its own reference to the product, so the product lives as long as the
  // handler does.
  button->sigTouch.add(button.get(), [product] {
    // Ad-free days need the popup even when the product is no pack, since that is where the old
    // and new end dates are shown.
    if (product->isPack() || product->offAdDay() > 0) {
      PopupBuyPack::show(Director::runningScene(), product);
    } else {
      VipShopHelper::purchaseNativeItem(product);
    }
  });
  return button;
}

}  // namespace

Ref<TouchButton> ProductButtons::kmoney(const Ref<PurchaseShopItem>& product) {
  return productButton<BuyKmoneyButton>(product);
}

Ref<TouchButton> ProductButtons::slimKmoney(const Ref<PurchaseShopItem>& product) {
  return productButton<BuyKmoneySlimButton>(product);
}

Ref<TouchButton> ProductButtons::pack(const Ref<PurchaseShopItem>& product) {
  return productButton<BuyPackItemButton>(product);
}
