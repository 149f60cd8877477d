/*
 * Ties the named parts of the shop's drawing to typed members, through which ShopScene wires
 * buttons and sets values. A layer renamed in the drawing has to be renamed here; a dot leads into
 * a nested part. The points are places for nodes that the scene makes itself.
 */
#pragma once

#include "platform/art/View.h"
#include "ui/component/CachedTextField.h"
#include "ui/component/Meter.h"
#include "zel/ui/component/TmButton.h"

class ShopSceneView : public ViewOf<ShopSceneView> {
 public:
  static constexpr auto File = "shop/shop.svg";
  /* The first is also where the flight of an item put aside ends. */
  static constexpr QPointF HOLD_ITEM_POS{86, 526}, PREMIUM_ITEM_POS{82, 152};
  static constexpr QPointF SERIFU_POS{24, 116}, CERT_PANEL_POS{270, 2}, BUY_FINGER_POS{246, 590};

  Part<Node> defaultBg{this, "default_bg"}, newRankBg{this, "NewRankBg"};
  Part<TmButton> closeBtn{this, "closeBtn"}, btnShuffle{this, "btnShuffle"};
  Part<TmButton> cursorLeft{this, "cursorLeft"}, cursorRight{this, "cursorRight"};
  Part<Text> tfPage{this, "tfPage"};
  Part<CachedTextField> ctfTolmi{this, "ctfTolmi"}, ctfKmoney{this, "ctfKmoney"};
  Part<Node> iconTolmi{this, "money.iconTolmi"}, iconKmoney{this, "money.iconKmoney"};

  Part<CachedTextField> ctfLevel{this, "levelComponentView.ctfLevel"};
  Part<CachedTextField> ctfLevelMeter{this, "levelComponentView.ctfLevelMeter"};
  Part<Meter> meterLevel{this, "levelComponentView.meterLevel"};

  /* The balloon and the premium slot take turns; ShopScene switches them. */
  Part<Node> shopkeeper{this, "shopkeeper"}, fukidashi{this, "fukidashi"},
      premiumSlot{this, "premiumSlot"};
  Part<TmButton> hatena{this, "premiumSlot.hatena"};
  Part<CachedTextField> ctfPriceKmoney{this, "premiumSlot.ctfPriceKmoney"};
  Part<Text> tfTime{this, "premiumSlot.tfTime"};
};
