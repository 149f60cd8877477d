#pragma once

#include "async/Future.h"
#include "platform/art/View.h"
#include "zel/ui/component/TmButton.h"

class DropLayer;

/// Tells what king points are, and leads to the certificates that would still bring some.
class ExplainKingBonusWindow : public ViewOf<ExplainKingBonusWindow> {
 public:
  static constexpr auto File = "kingbonus/help.svg";

  /// Completes when it has gone.
  static Future<> show(const Ref<Container>& container, double offsetX = 0);

  /// Before that list opens, and after it has been closed.
  static inline Signal<> sigHide, sigShow;

 private:
  static void showCerts(DropLayer* layer);

  Part<TmButton> btnClose{this, "btnClose"}, btnKingPointCert{this, "btnKingPointCert"};
};
