#pragma once

#include "async/Future.h"
#include "platform/art/View.h"
#include "ui/component/CachedTextField.h"
#include "zel/sound/XSound.h"
#include "zel/ui/component/TmButton.h"

class ModalLayer;
class Scene;

/// Too little K-money, for a screen that waits to hear when the matter is over: the player has
/// closed the window, or has come back from the shop.
class OutOfKMoneyWindow : public ViewOf<OutOfKMoneyWindow> {
 public:
  static constexpr auto File = "ui/window/out_of_kmoney.svg";

  /// The music plays again after the shop. With `onlyPurchased`, free K-money doesn't count.
  static Future<> show(const Ref<Scene>& scene, int need, const Ref<XSound>& bgm = nullptr,
                       bool onlyPurchased = false);

 private:
  void onReturn();

  Part<CachedTextField> ctfHasKmoney{this, "ctfHasKmoney"}, ctfNeedKMoney{this, "ctfNeedKMoney"};
  Part<TmButton> btnClose{this, "btnClose"}, btnBuy{this, "btnBuy"};
  Ref<XSound> bgm_;
  ModalLayer* layer_ = nullptr;  // its parent
};
