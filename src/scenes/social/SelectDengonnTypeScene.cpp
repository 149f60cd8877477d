/*
 * Offers two buttons, each of which pushes the scene for editing one kind of message:
 * EditDengonScene for everyone, EditFriendDengonScene for friends. A new edit scene is made at
 * each touch, and this one stays beneath it.
 */
#include "scenes/social/SelectDengonnTypeScene.h"

#include "platform/art/View.h"
#include "scenes/social/EditDengonScene.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"

namespace {

struct SelectDengonnTypeSceneView : ViewOf<SelectDengonnTypeSceneView> {
  static constexpr auto File = "social/dengon_type.svg";
  Part<TmButton> btnAll{this, "btnAll"}, btnFriend{this, "btnFriend"}, closeBtn{this, "closeBtn"};
};

}  // namespace

void SelectDengonnTypeScene::initialize() {
  auto view = addChild(make<SelectDengonnTypeSceneView>());
  view->btnAll->sigTouch.add(this, [] { Director::pushScene(make<EditDengonScene>()); });
  view->btnFriend->sigTouch.add(this, [] { Director::pushScene(make<EditFriendDengonScene>()); });
  view->closeBtn->sigTouch.addOnce(this, [] { Director::popScene(); });
}
