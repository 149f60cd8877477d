/*
 * Offers a button for each parameter valid in the party event, up to the twelve that the view has,
 * and opens the list of items for the one tapped. The buttons exist in the drawing already;
 * `initialize` hides the surplus and puts the parameter's display on the others.
 */
#include "scenes/party/top/PartyUsableItemTopScene.h"

#include "helper/party/PartyEventUtil.h"
#include "scenes/party/top/UsablePartyItemScene.h"
#include "ui/parameter/ItemParameterDisplay.h"
#include "util/WebViewUtil.h"
#include "zel/core/Director.h"
#include "zel/display/Layouter.h"
#include "zel/ui/component/TmButton.h"

namespace {

class PartyUsableItemTopSceneView : public ViewOf<PartyUsableItemTopSceneView> {
 public:
  static constexpr auto File = "party/top/usable_top.svg";
  static constexpr int ButtonNum = 12;  // "btn1" and so on; further parameters have none
  Part<TmButton> btnClose{this, "btnClose"}, btnHelp{this, "btnHelp"};
};

}  // namespace

void PartyUsableItemTopScene::initialize() {
  auto view = addChild(make<PartyUsableItemTopSceneView>());
  view->btnClose->sigTouch.add(this, [] { Director::popScene(); });
  view->btnHelp->sigTouch.add(this,
                              [this] { WebViewUtil::showDetail("help_party_usable_item", *this); });

  std::vector<QString> keys = PartyEventUtil::getValidParameters();
  for (int i = 0; i < view->ButtonNum; ++i) {
    auto button = view->find<TmButton>("btn" + QString::number(i + 1));
    // With 5 keys, "btn1" to "btn5" show and the rest are hidden. The `continue` below then keeps
    // `keys[i]` within the vector.
    button->setVisible(i < std::ssize(keys));
    if (!button->visible()) continue;
    $(ItemParameterDisplay::createKeyOnly(keys[i])).scale(1.2).pos(30, 24).addTo(button);
    // The handler takes its own copy of the key, as `keys` is gone by the time of a tap.
    button->sigTouch.add(this,
                         [key = keys[i]] { Director::pushScene(make<UsablePartyItemScene>(key)); });
  }
}
