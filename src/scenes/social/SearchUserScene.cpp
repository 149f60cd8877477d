/*
 * Shows a menu from which each way of searching, and the list of blocked players, opens as a scene
 * of its own. The buttons push their scene on top of this one, so the menu is still there when
 * that scene is popped. The search on mixi alone has a condition, which searchOnMixi checks first.
 */
#include "scenes/social/SearchUserScene.h"

#include "platform/art/View.h"
#include "scenes/etc/account/Account.h"
#include "scenes/social/AcessBlockListScene.h"
#include "scenes/social/SearchFriendByIdScene.h"
#include "scenes/social/SearchFriendByLevelScene.h"
#include "scenes/social/SearchFriendByNameScene.h"
#include "scenes/social/SearchFriendBySnsScene.h"
#include "ui/dialog/TamveloDialog.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"

namespace {

struct SearchUserSceneView : ViewOf<SearchUserSceneView> {
  static constexpr auto File = "social/search.svg";
  Part<TmButton> btnId{this, "btnId"}, btnName{this, "btnName"}, btnLevel{this, "btnLevel"},
      btnSns{this, "btnSns"}, btnAcessBlock{this, "btnAcessBlock"}, closeBtn{this, "closeBtn"};
};

// Looks at the mixi login at each touch, so a player who links his account later gets through
// without this menu being built anew. Without the login an alert asks him to link it, and no scene
// is pushed.
void searchOnMixi() {
  if (Account::person()->mixiLogin()) return Director::pushScene(classOf<SearchFriendBySnsScene>());
  TamveloDialog::showAlert("", "この機能はmixi連携専用です。mixiアカウントと連携してください。");
}

}  // namespace

void SearchUserScene::initialize() {
  auto view = addChild(make<SearchUserSceneView>());
  view->btnId->sigTouch.add(this, [] { Director::pushScene(classOf<SearchFriendByIdScene>()); });
  view->btnName->sigTouch.add(this,
                              [] { Director::pushScene(classOf<SearchFriendByNameScene>()); });
  view->btnLevel->sigTouch.add(this,
                               [] { Director::pushScene(classOf<SearchFriendByLevelScene>()); });
  view->btnSns->sigTouch.add(this, [] { searchOnMixi(); });
  view->btnAcessBlock->sigTouch.add(this,
                                    [] { Director::pushScene(classOf<AcessBlockListScene>()); });
  // Once, because a second touch would pop another scene from the stack.
  view->closeBtn->sigTouch.addOnce(this, [] { Director::popScene(); });
}
