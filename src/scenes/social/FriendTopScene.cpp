/*
 * Serves as the hub for everything social: it shows the friend count and the stroke power, and its
 * buttons push the other scenes. The stroke power is drawn once in initialize and then from the
 * change signal, while the friend count is also rewritten whenever the scene becomes active. The
 * profile icon is replaced after a visit to the picture selection.
 */
#include "scenes/social/FriendTopScene.h"

#include "helper/player/ExplainStatus.h"
#include "model/player/ChangeValues.h"
#include "platform/art/View.h"
#include "scenes/history/VisitorHistoryScene.h"
#include "scenes/recruit/SelectRecuritTypeScene.h"
#include "scenes/room/RoomBgmLocator.h"
#include "scenes/social/FriendScene.h"
#include "scenes/social/SearchUserScene.h"
#include "scenes/social/SelectDengonnTypeScene.h"
#include "ui/component/CachedTextField.h"
#include "ui/guide/TutorialFingerLeft.h"
#include "ui/image/ProfileIcon.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"
#include "zel/sound/XSoundManager.h"
#include "zel/ui/component/TmButton.h"

struct FriendTopSceneView : ViewOf<FriendTopSceneView> {
  static constexpr auto File = "social/top.svg";
  Part<CachedTextField> ctfPomulFriend{this, "ctfPomulFriend"}, ctfNadepower{this, "ctfNadepower"};
  Part<Text> tfExNadePower{this, "tfExNadePower"};
  Part<TmButton> btnPomulFriend{this, "btnPomulFriend"}, btnSearchUser{this, "btnSearchUser"},
      btnVisitorHistory{this, "btnVisitorHistory"}, btnDengonn{this, "btnDengonn"},
      btnRecruit{this, "btnRecruit"}, btnProfileIcon{this, "btnProfileIcon"};
};

FriendTopScene::FriendTopScene() = default;
FriendTopScene::~FriendTopScene() = default;

void FriendTopScene::initialize() {
  UserData& player = *UserData::viewer();
  view_ = addChild(make<FriendTopSceneView>());
  // Must be read before the first setNadePower, which moves the field relative to this value. Read
  // later, it could already contain the shift.
  nadePowerX_ = view_->ctfNadepower->x();
  setNadePower(player.strokePower);
  // The friend count is rewritten at any change of values, the stroke power only if it is among
  // them.
  player.sigChangeValues.add(this, [this](const Ref<ChangeValues>& changes, const Ref<UserData>&) {
    refreshNadePower(changes);
    showFriendCount();
  });
  view_->tfExNadePower->setText("＋" + QString::number(player.strokePowerEx));
  // An extra of 0 is hidden, so "＋0" never shows; an extra of 5 reads "＋5".
  view_->tfExNadePower->setVisible(player.strokePowerEx > 0);
  showProfileIcon();
  if (ExplainStatus::needTekipomulTutorial()) {
    addChild(make<TutorialFingerLeft>())->setPosition(218, 264);
  }

  view_->btnPomulFriend->sigTouch.add(this, [] { Director::pushScene(classOf<FriendScene>()); });
  view_->btnSearchUser->sigTouch.add(this, [] { Director::pushScene(classOf<SearchUserScene>()); });
  view_->btnVisitorHistory->sigTouch.add(
      this, [] { Director::pushScene(classOf<VisitorHistoryScene>()); });
  view_->btnDengonn->sigTouch.add(this,
                                  [] { Director::pushScene(make<SelectDengonnTypeScene>()); });
  view_->btnRecruit->sigTouch.add(this,
                                  [] { Director::pushScene(classOf<SelectRecuritTypeScene>()); });
  // Connected for every activation, not just the first, so the count is fresh and the room's music
  // plays again after a pushed scene has closed. Without a room tune the music is left as it is.
  sigSceneActive.add(this, [this] {
    showFriendCount();
    if (RoomBgmLocator::bgm()) XSoundManager::playBgm(RoomBgmLocator::bgm());
  });
}

void FriendTopScene::showProfileIcon() {
  auto icon = make<ProfileIcon>(UserData::viewer()->personId, 54,
                                ImageFrame{.borderSize = 3, .bgColor = 0xEEEEEE});
  icon->autoDispose = false;
  icon->setPosition(18, 14);
  view_->btnProfileIcon->addChild(icon);
  view_->btnProfileIcon->sigTouch.add(this, [this, icon] {
    // Registered before the other scene is pushed, and for one activation, so the icon is renewed
    // on the way back. Each tap registers anew.
    sigSceneActive.addOnce(this, [icon] { icon->replace(UserData::viewer()->personId, true); });
    TransitSceneUtil::pushSelectProfileImageScene();
  });
}

void FriendTopScene::showFriendCount() {
  const UserData& player = *UserData::viewer();
  view_->ctfPomulFriend->setValue(
      QString("%1 / %2人").arg(player.friendIds.size()).arg(player.maxFriendNum));
}

// A one-digit value is moved 22 to the right of the drawn position. If that is 100, a power of 9
// stands at 122 and a power of 10 at 100 again; counting from nadePowerX_ keeps repeated calls
// from adding up.
void FriendTopScene::setNadePower(int current) {
  view_->ctfNadepower->setValue(
      QString("%1 / %2").arg(current).arg(UserData::viewer()->maxStrokePower));
  view_->ctfNadepower->setX(nadePowerX_ + (current < 10 ? 22 : 0));
}

void FriendTopScene::refreshNadePower(const Ref<ChangeValues>& changeValues) {
  if (changeValues->strokePower.isChanged()) setNadePower(changeValues->strokePower.current);
}
