/*
 * Lets the player change `showPartyRoom` with a checkbox that is put into the view's `checkPlace`.
 * The box holds the choice until a button is tapped: OK sends it through the user data service and
 * pops the scene afterwards, while the other two buttons pop it at once and drop the choice.
 */
#include "scenes/party/top/PartyConfigScene.h"

#include "model/player/UserData.h"
#include "platform/art/View.h"
#include "service/Services.h"
#include "service/UserDataService.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"
#include "zel/display/Checkbox.h"
#include "zel/ui/component/TmButton.h"

namespace {

class PartyConfigSceneView : public ViewOf<PartyConfigSceneView> {
 public:
  static constexpr auto File = "party/top/config.svg";
  Part<TmButton> closeBtn{this, "closeBtn"}, btnCancel{this, "btnCancel"}, btnOk{this, "btnOk"};
  Part<Container> checkPlace{this, "checkPlace"};
};

}  // namespace

void PartyConfigScene::initialize() {
  auto view = addChild(make<PartyConfigSceneView>());
  Checkbox* box = $(make<Checkbox>(UserData::viewer()->showPartyRoom(),
                                   Art::make("party/top/config.svg#InfoWinCheckBoxOn"),
                                   Art::make("party/top/config.svg#InfoWinCheckBoxOff"), 15, 15))
                      .name("showPartyRoom")
                      .addTo(view->checkPlace.get())
                      .get();
  auto close = [] { Director::popScene(); };
  view->closeBtn->sigTouch.add(this, close);
  view->btnCancel->sigTouch.add(this, close);
  // The box is read at the tap, not when the handler is added, so its last state counts.
  view->btnOk->sigTouch.add(this, [this, box, close] {
    // With nothing changed there is no request to wait for, and the scene closes directly.
    if (box->isChecked() == UserData::viewer()->showPartyRoom()) return close();
    HandleFutureUtil::syncNormal($userData().setShowPartyRoom(box->isChecked())).then(this, close);
  });
}
