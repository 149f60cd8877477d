/*
 * Draws a shop pack as a single button: `setUp` fills a view with the pack's texts and icons and
 * hands it over as the normal sprite.
 */
#include "scenes/atelier/MaterialPackButton.h"

#include "model/shop/VipShop.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "scenes/shop/vip/PackTexts.h"
#include "ui/material/MaterialComponent.h"

class MaterialPackButtonView : public ViewOf<MaterialPackButtonView> {
 public:
  static constexpr auto File = "atelier/pack_button.svg";
  Part<Text> ftfName{this, "ftfName"}, tfPrice{this, "tfPrice"}, tfLimit{this, "tfLimit"};
  Part<Container> materialPlace{this, "materialPlace"};
};

MaterialPackButton::MaterialPackButton(Ref<VipShopItem> pack)
    : TouchButton(nullptr), pack_(std::move(pack)) {}

// Defined here because the header only declares `VipShopItem`, whose full type is known in this
// file.
MaterialPackButton::~MaterialPackButton() = default;

void MaterialPackButton::setUp() {
  auto view = make<MaterialPackButtonView>();
  view->ftfName->setText(pack_->productName);
  view->tfPrice->setText(QString::number(pack_->priceKmoney) + "K");
  view->tfLimit->setText(PackTexts::shortLimit(pack_->boughtNum(), pack_->buyableNum));

  auto materials = make<MaterialComponent>(3, 6);
  materials->noChangeBg = true;
  materials->refreshIcons(pack_->items);
  // The icons are there to be seen; the touch belongs to the button around them.
  materials->setEnabledNoRefresh(false);
  $(materials).scale(1.05).addTo(view->materialPlace.ref());

  setName("btnMaterialPack");
  // The constructor gave the base no sprite, so the finished view is set before the base's own
  // `setUp` runs.
  setSpriteNormal(view);
  TouchButton::setUp();
}
