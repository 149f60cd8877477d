/*
 * Asks once for the player's social friends, keeps those with a name on mixi and shows them in
 * pages. onFound filters the users and connects the tab; showUsers then replaces the pages,
 * whether it is called for the first display or by a change of tab. The view must exist before the
 * request starts, because both methods write to it. pages_ holds the current pages, or null while
 * there are none.
 */
#include "scenes/social/SearchFriendBySnsScene.h"

#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "scenes/social/SocialFriendUI.h"
#include "service/Services.h"
#include "service/UserDataService.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TabButtonGroup.h"
#include "zel/ui/component/TmButton.h"

// Outside an anonymous namespace, because the header declares this type for view_.
struct SearchFriendBySnsSceneView : ViewOf<SearchFriendBySnsSceneView> {
  static constexpr auto File = "social/search_by_sns.svg";
  Part<Node> text_no_message{this, "text_no_message"}, paginationFooter{this, "paginationFooter"};
  Part<TabButton> tabMixi{this, "tabMixi"};
  Part<Text> tfPage{this, "tfPage"};
  Part<TmButton> btnPrev{this, "btnPrev"}, btnNext{this, "btnNext"}, closeBtn{this, "closeBtn"};
};

// Defined here, where the view and SocialFriendUI are complete types; the header merely declares
// them.
SearchFriendBySnsScene::SearchFriendBySnsScene() = default;
SearchFriendBySnsScene::~SearchFriendBySnsScene() = default;

void SearchFriendBySnsScene::initialize() {
  ListPage::initialize();
  view_ = addChild(make<SearchFriendBySnsSceneView>());
  view_->text_no_message->setVisible(false);
  view_->paginationFooter->setVisible(false);
  view_->closeBtn->sigTouch.addOnce(this, [] { Director::popScene(); });
  HandleFutureUtil::syncNormal($userData().getSocialFriendUsers())
      .then(this, &SearchFriendBySnsScene::onFound);
}

void SearchFriendBySnsScene::onFound(const UserRow::Users& users) {
  UserRow::Users mixi = FindUsers(users).mixi;
  auto tabs = keep(make<TabButtonGroup>());
  tabs->addTabButton(view_->tabMixi);
  // The handler keeps a copy of the list, which it needs long after onFound has returned.
  tabs->sigChange.add(this, [this, mixi] { showUsers(mixi); });
  if (mixi.empty()) return;
  view_->tabMixi->activate();
  showUsers(mixi);
}

void SearchFriendBySnsScene::showUsers(const UserRow::Users& users) {
  // The member is emptied before the old pages are disposed of, so it doesn't point at them if the
  // new list is empty and the method returns early.
  if (pages_) std::exchange(pages_, nullptr)->dispose();
  view_->text_no_message->setVisible(users.empty());
  // The footer and the message exclude each other: page buttons for a list with users, the message
  // for an empty one.
  view_->paginationFooter->setVisible(!users.empty());
  view_->btnNext->refreshTouchArea();  // it doesn't follow the group in which the button stands
  if (users.empty()) return;
  liftScenery();
  pages_ = keep(make<SocialFriendUI>(container_, users));
  pages_->initializePageElement(view_->btnPrev, view_->btnNext, view_->tfPage);
  pages_->show();
}
