#pragma once

#include "async/Future.h"
#include "platform/art/View.h"
#include "ui/item/ItemIcon.h"
#include "zel/sound/XSound.h"
#include "zel/ui/component/TmButton.h"

/// Asks whether to use an item, and shows how many would be left. Who has too few can buy some
/// from here, and comes back to the same question.
class ConfirmUseItemWin : public ViewOf<ConfirmUseItemWin> {
 public:
  static constexpr auto File = "ui/item/confirm_use.svg";

  /// True when the player wants to use it.
  static Future<bool> show(const Ref<ItemInfo>& info, int useNum, const Ref<Container>& container,
                           double offsetX = 0);
  void dispose() override;

 private:
  void showCounts();
  void openShop();
  void onReturn();

  Part<Text> tfTitle{this, "tfTitle"}, tfAlert{this, "tfAlert"};
  Part<Text> tfBefore{this, "tfBefore"}, tfAfter{this, "tfAfter"};
  Part<TmButton> btnUse{this, "btnUse"}, btnPurchase{this, "btnPurchase"};
  Part<TmButton> btnCancel{this, "btnCancel"};
  Ref<ItemIcon> icon_;
  int useNum_ = 0;
  Ref<XSound> music_;
};
