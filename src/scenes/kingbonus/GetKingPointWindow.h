#pragma once

#include "async/Future.h"
#include "model/player/ChangeValues.h"
#include "model/reward/KingBonus.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "ui/component/CachedTextField.h"
#include "zel/ui/component/TmButton.h"

/// Counts up the king points that certificates have brought. At each new tier it stops, and goes on
/// when that has been announced.
class GetKingPointWindow : public ViewOf<GetKingPointWindow> {
 public:
  static constexpr auto File = "kingbonus/get_points.svg";

  /// Completes when it has gone; at once when nothing was gained. `kingBonus` is the tier that the
  /// player had before, or null for the one that he has.
  static Future<> showIfNeed(const ChangeValue& change, const Ref<KingBonus>& kingBonus,
                             const Ref<Container>& container, double offsetX = 0);

 private:
  void refresh(const Ref<KingBonus>& held);
  void showCount();
  void countUpUntilLevelup();
  void announceLevelup();

  Part<CachedTextField> addKingPoint{this, "addKingPoint"};
  Part<Text> tfCurPoint{this, "tfCurPoint"}, tfBonusExplain{this, "tfBonusExplain"};
  Part<TmButton> btnOk{this, "btnOk"};
  int curPoint_ = 0, goalPoint_ = 0;
  Ref<KingBonus> curBonus_, nextBonus_;
  double offsetX_ = 0;
};
