#pragma once

#include "async/Future.h"
#include "platform/art/View.h"
#include "ui/component/CachedTextField.h"

/// What the creature has brought home from work. It slides in, and leaves on a tap on the stage.
class GetMoneyWindow : public ViewOf<GetMoneyWindow> {
 public:
  static constexpr auto File = "ui/window/money_win.svg";

  /// The player has `newMile` miles from the moment when it stands, and the home room shows them.
  static Future<> show(const Ref<Container>& scene, int tolmi, int addMile, int newMile);

 private:
  void showAmounts(int tolmi, int addMile);

  Part<CachedTextField> ctfTolmi{this, "ctfTolmi"}, ctfMile{this, "ctfMile"};
  Part<Node> iconTolmi{this, "iconTolmi"}, iconMile{this, "iconMile"};
};
