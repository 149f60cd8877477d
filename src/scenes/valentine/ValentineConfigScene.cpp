/*
 * Lets the player tick or untick one setting and stores it only on OK. Close and cancel just pop
 * the scene, so a changed tick is dropped with it.
 */
#include "scenes/valentine/ValentineConfigScene.h"

#include "model/player/UserData.h"
#include "platform/art/View.h"
#include "service/Services.h"
#include "service/UserDataService.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"
#include "zel/display/Checkbox.h"
#include "zel/ui/component/TmButton.h"

namespace {

class ValentineConfigSceneView : public ViewOf<ValentineConfigSceneView> {
 public:
  static constexpr auto File = "valentine/config.svg";
  Part<TmButton> closeBtn{this, "closeBtn"}, btnCancel{this, "btnCancel"}, btnOk{this, "btnOk"};
};

}  // namespace

void ValentineConfigScene::initialize() {
  auto view = addChild(make<ValentineConfigSceneView>());
  // The box starts from the stored setting, so OK without a touch counts as no change in `decide`.
  auto box = addChild(make<Checkbox>(UserData::viewer()->showValentineRoom(),
                                     Art::make("valentine/parts.svg#InfoWinCheckBoxOn"),
                                     Art::make("valentine/parts.svg#InfoWinCheckBoxOff"), 15, 15));
  box->setName("checkbox");
  box->setPosition(118, 213);
  view->closeBtn->sigTouch.add(this, [] { Director::popScene(); });
  view->btnCancel->sigTouch.add(this, [] { Director::popScene(); });
  view->btnOk->sigTouch.add(this, [this, box] { decide(box->isChecked()); });
}

// An unchanged choice leaves at once, without a call to the service. A changed one is sent first,
// and the scene is popped from the continuation of that call.
void ValentineConfigScene::decide(bool showValentineRoom) {
  if (showValentineRoom == UserData::viewer()->showValentineRoom()) return Director::popScene();
  HandleFutureUtil::syncNormal($userData().setShowValentineRoom(showValentineRoom)).then(this, [] {
    Director::popScene();
  });
}
