#pragma once

#include "async/Future.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "ui/component/CachedTextField.h"
#include "zel/ui/component/TmButton.h"

class DropLayer;

/// The player's king points and what the next tier brings, with the ways to all tiers and the help.
class KingPointWindow : public ViewOf<KingPointWindow> {
 public:
  static constexpr auto File = "kingbonus/points.svg";

  /// Completes when it has gone.
  static Future<> show(const Ref<Container>& container, double offsetX = 0);

  /// Its help is about to open a list of certificates; and that list has been closed.
  static inline Signal<> sigHide, sigShow;

 protected:
  void setUp() override;

 private:
  void showStatus(size_t page);
  void showHelp(DropLayer& layer);

  Part<CachedTextField> ctfCurKingPoint{this, "ctfCurKingPoint"},
      ctfNextBonusKingPoint{this, "ctfNextBonusKingPoint"};
  Part<Text> tfBonusExplain{this, "tfBonusExplain"};
  Part<TmButton> btnClose{this, "btnClose"}, btnStatus{this, "btnStatus"},
      btnBonusList{this, "btnBonusList"}, hatena{this, "hatena"};
};
