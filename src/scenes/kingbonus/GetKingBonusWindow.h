#pragma once

#include "async/Future.h"
#include "model/reward/KingBonus.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "zel/ui/component/TmButton.h"

/// Announces a new tier, with all that it brings.
class GetKingBonusWindow : public ViewOf<GetKingBonusWindow> {
 public:
  static constexpr auto File = "kingbonus/get_bonus.svg";

  /// Completes when it has gone.
  static Future<> show(int curPoint, const Ref<KingBonus>& curBonus,
                       const Ref<KingBonus>& nextBonus, const Ref<Container>& container,
                       double offsetX = 0);

 private:
  Part<Text> tfKingPoint{this, "tfKingPoint"}, tfExplain{this, "tfExplain"};
  Part<TmButton> btnOk{this, "btnOk"};
};
