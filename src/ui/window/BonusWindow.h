#pragma once

#include "async/Future.h"
#include "platform/art/View.h"
#include "ui/component/CachedTextField.h"
#include "zel/ui/component/TmButton.h"

/// Tells of a bonus of K-money.
class BonusWindow : public ViewOf<BonusWindow> {
 public:
  static constexpr auto File = "ui/window/bonus.svg";
  static Future<> show(const Ref<Container>& container, int kmoney);

 private:
  Part<CachedTextField> ctfKmoney{this, "ctfKmoney"};
  Part<TmButton> btnOk{this, "btnOk"};
};

/// Tells that the player has had that bonus before.
class AlreadyGetBonusWindow : public ViewOf<AlreadyGetBonusWindow> {
 public:
  static constexpr auto File = "ui/window/already_get_bonus.svg";
  static Future<> show(const Ref<Container>& container);

 private:
  Part<TmButton> btnOk{this, "btnOk"};
};
