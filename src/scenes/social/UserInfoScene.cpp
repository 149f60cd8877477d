/*
 * Shows another player's details and lets the viewer block him, make him a favourite or end the
 * friendship. initialize fills in the texts and connects the buttons; a touch leads to a service
 * call, and after its success refreshButtons reads the viewer's record again. Blocking and
 * favourites share changeList, while ending a friendship asks first and reports its own failure.
 * Two special characters, recognised by isKuragepomul and isTekipomul, are treated differently in
 * several places.
 */
#include "scenes/social/UserInfoScene.h"

#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "quorbi/Quorbi.h"
#include "service/Services.h"
#include "service/UserDataService.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/list/UserRow.h"
#include "ui/toast/Toast.h"
#include "util/WebViewUtil.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"

// Outside an anonymous namespace, because the header declares this type for view_.
struct UserInfoSceneView : ViewOf<UserInfoSceneView> {
  static constexpr auto File = "social/user_info.svg";
  Part<Container> face{this, "face"};
  Part<Text> tfName{this, "tfName"}, tfUserId{this, "tfUserId"}, tfFriends{this, "tfFriends"},
      tfQuorbiId{this, "tfQuorbiId"};
  Part<TmButton> btnAccessBlock{this, "btnAccessBlock"}, btnRemoveBlock{this, "btnRemoveBlock"},
      btnAddFavo{this, "btnAddFavo"}, btnRemoveFavo{this, "btnRemoveFavo"},
      btnRemoveFriend{this, "btnRemoveFriend"},
      btnTransitQuorbiProfile{this, "btnTransitQuorbiProfile"}, closeBtn{this, "closeBtn"};
};

UserInfoScene::UserInfoScene(Ref<UserData> user) : user_(std::move(user)) {}
UserInfoScene::~UserInfoScene() = default;

void UserInfoScene::initialize() {
  view_ = addChild(make<UserInfoSceneView>());
  view_->face->addChild(UserRow::picture(*user_));
  view_->tfName->setText(user_->userName);
  view_->tfUserId->setText(user_->id);
  view_->tfFriends->setText(
      QString("%1 / %2").arg(user_->friendIds.size()).arg(user_->maxFriendNum));
  refreshButtons();
  // Must follow the texts above, since it overwrites tfFriends for one of the special characters.
  refreshQuorbiButton();

  view_->btnAccessBlock->sigTouch.add(this, &UserInfoScene::onBlock);
  view_->btnRemoveBlock->sigTouch.add(this, &UserInfoScene::onRemoveBlock);
  view_->btnAddFavo->sigTouch.add(this, &UserInfoScene::onAddFavo);
  view_->btnRemoveFavo->sigTouch.add(this, &UserInfoScene::onRemoveFavo);
  view_->btnRemoveFriend->sigTouch.add(this, &UserInfoScene::onRemoveFriend);
  view_->closeBtn->sigTouch.addOnce(this, [] { Director::popScene(); });
}

// Meant for a single call: it adds a touch handler, and a second call would make one touch open
// the page twice. That is why it is apart from refreshButtons, which runs after each change.
void UserInfoScene::refreshQuorbiButton() {
  if (user_->isKuragepomul()) {
    view_->tfQuorbiId->setText("GreatCeleb");
    view_->tfFriends->setText("9999999 / 9999999");
  }
  // The special characters have no profile page, nor has a player with an empty personId. For them
  // the button is disabled and gets no handler.
  bool hasPage = !user_->isTekipomul() && !user_->isKuragepomul() && !user_->personId.isEmpty();
  view_->btnTransitQuorbiProfile->setEnabled(hasPage);
  if (!hasPage) return;
  view_->tfQuorbiId->setText(user_->personId);
  view_->btnTransitQuorbiProfile->sigTouch.add(this, [this] {
    WebViewUtil::openOutside(Quorbi::current()->getProfileUrl(user_->personId));
  });
}

// Sets the buttons from the viewer's lists, not from what was touched, so it can be called at any
// time. Of each pair, block and unblock or add and remove favourite, exactly one button is
// visible. The friend button stays visible and is merely disabled for someone who isn't a friend.
void UserInfoScene::refreshButtons() {
  const UserData& player = *UserData::viewer();
  bool isBlocked = std::ranges::count(player.blacklistIds, user_->id) > 0;
  bool isFavourite = std::ranges::count(player.favoUserIds, user_->id) > 0;
  view_->btnAccessBlock->setVisible(!isBlocked);
  view_->btnRemoveBlock->setVisible(isBlocked);
  view_->btnAddFavo->setVisible(!isFavourite);
  view_->btnRemoveFavo->setVisible(isFavourite);
  view_->btnRemoveFriend->setEnabled(player.isFriend(user_->id));
}

// The special characters are checked first, so they get their own refusal even if they are
// friends. A friend must be removed from the friends before he can be blocked; the request goes
// out when none of the three cases applies.
void UserInfoScene::onBlock() {
  if (user_->isKuragepomul()) {
    TamveloDialog::showAlert("", "クラゲぽむるをブロックするなんてとんでもない！");
  } else if (user_->isTekipomul()) {
    TamveloDialog::showAlert("", "アクセスブロックすると、てきぽむるが悲しみます…");
  } else if (UserData::viewer()->isFriend(user_->id)) {
    TamveloDialog::showAlert("", "アクセスブロックする前に、ぽむる友から削除をしてください。");
  } else {
    changeList($userData().addBlacklist(user_), "アクセスブロックをしました");
  }
}

void UserInfoScene::onRemoveBlock() {
  changeList($userData().removeBlacklist(user_), "アクセスブロックを解除しました");
}

void UserInfoScene::onAddFavo() {
  // This character can't become a favourite; the other special one isn't refused here.
  if (user_->isKuragepomul()) {
    TamveloDialog::showAlert("", "クラゲぽむるはお気に入りに追加できません。");
    return;
  }
  changeList($userData().addFavoUser(user_), "お気に入りユーザーに追加しました");
}

void UserInfoScene::onRemoveFavo() {
  changeList($userData().removeFavoUser(user_), "お気に入りユーザーから削除しました");
}

// The call has already been made when it arrives here. The buttons change after its success, so
// they rely on the viewer's record being up to date by then; after a failure neither the buttons
// nor the toast come.
void UserInfoScene::changeList(const Future<>& call, const QString& toast) {
  HandleFutureUtil::syncNormal(call).then(this, [this, toast] {
    refreshButtons();
    Toast::show(toast, 2);
  });
}

// Asks first, and does nothing on a no.
void UserInfoScene::onRemoveFriend() {
  TamveloDialog::showQuestionDialog("確認",
                                    user_->userName + "をぽむる友から削除してもいいですか？")
      .then(this, [this](bool yes) {
        if (yes) removeFriend();
      });
}

// Doesn't go through changeList, because a failure here has a toast of its own. The buttons are
// left alone then, as the friendship still stands in the record.
void UserInfoScene::removeFriend() {
  HandleFutureUtil::syncNormal($userData().removeFriend(user_))
      .then(
          this,
          [this] {
            refreshButtons();
            Toast::show("ぽむる友から削除しました", 2);
          },
          [] { Toast::show("ぽむる友の削除に失敗しました", 2); });
}
