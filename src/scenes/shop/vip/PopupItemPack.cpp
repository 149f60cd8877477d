/*
 * Fills one popup from a VIP pack, opens it as a modal layer and buys the pack when its button is
 * touched. Texts, icons and the state of the button are set once, before it opens, and do not
 * follow later changes of the pack.
 */
#include "scenes/shop/vip/PopupItemPack.h"

#include "helper/shop/VipShopUtil.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "scenes/shop/vip/PackContents.h"
#include "scenes/shop/vip/PackTexts.h"
#include "ui/window/ModalLayer.h"
#include "util/DisplayStringUtil.h"
#include "zel/ui/component/TmButton.h"

class PopupItemPackView : public ViewOf<PopupItemPackView> {
 public:
  static constexpr auto File = "shop/vip/popup_item_pack.svg";

  Part<Text> ftfName{this, "ftfName"}, tfExpire{this, "tfExpire"}, tfCount{this, "tfCount"},
      tfPrice{this, "btnBuy.tfPrice"};
  Part<Container> contents{this, "contents"};
  Part<TmButton> btnClose{this, "btnClose"}, btnBuy{this, "btnBuy"};
};

Future<> PopupItemPack::show(const Ref<Container>& container, const Ref<VipShopItem>& pack) {
  auto view = make<PopupItemPackView>();
  view->ftfName->setText(pack->productName);
  // A pack without an end has an invalid date, and the field then keeps what the artwork holds.
  if (pack->endDate.isValid()) {
    view->tfExpire->setText(DisplayStringUtil::date_MDHMM(pack->endDate) + "まで");
  }
  view->tfCount->setText(PackTexts::limit(pack->boughtNum(), pack->buyableNum));
  view->tfPrice->setText(QString::number(pack->priceKmoney) + "Kマネー");
  view->btnBuy->setEnabled(pack->buyable());
  auto icons = addPackContents(*view->contents, pack->items, 80, 92);
  // `addPackContents` makes one icon per item in order, so index `i` means the same thing in both
  // lists.
  for (size_t i = 0; i < icons.size(); ++i) icons[i]->setNum(pack->items[i]->num);

  // The layer must exist before the buy handler is added, because a purchase that succeeds closes
  // it through the captured pointer.
  ModalLayer* layer = ModalLayer::open(container, view, {.darkness = 0.65}).get();
  view->btnBuy->sigTouch.add(
      layer, [layer, pack] { VipShopUtil::buy(pack).then(layer, &ModalLayer::close, [] {}); });
  return layer->closeOn(*view->btnClose);
}
