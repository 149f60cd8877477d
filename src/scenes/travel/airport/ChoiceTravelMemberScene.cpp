#include "scenes/travel/airport/ChoiceTravelMemberScene.h"

#include "async/Futures.h"
#include "helper/player/DecoTutorialStatus.h"
#include "helper/player/ProfileImageHelper.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "scenes/travel/airport/AirportRules.h"
#include "scenes/travel/airport/SelectTravelMemberScene.h"
#include "service/social/FriendHelper.h"
#include "service/social/NoFriendMemberHelper.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/guide/TutorialFingerLeft.h"
#include "ui/parts/ProfileImageSprite.h"
#include "ui/status/FavoComponentCreator.h"
#include "util/DisplayErrorUtil.h"
#include "zel/core/Director.h"
#include "zel/display/LoadingIconWithDark.h"
#include "zel/ui/component/TmButton.h"
#include "zel/util/RandomUtil.h"

class ChoiceTravelMemberSceneView : public ViewOf<ChoiceTravelMemberSceneView> {
 public:
  static constexpr auto File = "travel/choice_member.svg";

  Part<Text> tfTitle{this, "tfTitle"};
  Part<TmButton> btnClose{this, "btnClose"}, btnSelect{this, "btnSelect"}, btnHint{this, "btnHint"};

  /// Each holds "tfLevel" and "tfName", and places for "face" and "hearts".
  TmButton& slot(int index) const { return index == 0 ? *slot1_ : *slot2_; }

 private:
  Part<TmButton> slot1_{this, "slot1"}, slot2_{this, "slot2"};
};

namespace {

FriendHelper::Users cachedFriends() {
  return FriendHelper::cachedUserDatas().value_or(FriendHelper::Users());
}

FriendHelper::Users thoseWhoQualify(FriendHelper::Users users) {
  std::erase_if(users, [](const auto& user) { return !user || !AirportRules::qualifies(*user); });
  return users;
}

/// The busy screen goes however the wait ends.
Future<FriendHelper::Users> awaitUsers(const Future<FriendHelper::Users>& call, double seconds) {
  LoadingIconWithDark::show(seconds + 1);
  Completer<FriendHelper::Users> done;
  auto owner = make<Object>();
  auto fail = [done](const Error& error) {
    LoadingIconWithDark::hide();
    done.completeError(error);
  };
  auto pass = [done](const FriendHelper::Users& users) {
    LoadingIconWithDark::hide();
    done.complete(users);
  };
  call.then(owner.get(), pass, fail).setTimeout(seconds, owner.get(), fail);
  return done.future();
}

}  // namespace

ChoiceTravelMemberScene::ChoiceTravelMemberScene() = default;
ChoiceTravelMemberScene::~ChoiceTravelMemberScene() = default;

void ChoiceTravelMemberScene::initialize() {
  record_ = data.toObject<ChoicedTravel>();
  view_ = addChild(make<ChoiceTravelMemberSceneView>());
  view_->tfTitle->setText("おでかけ：" + record_->info->name);
  view_->btnSelect->sigTouch.add(this, [this] { leave(record_); });
  view_->btnClose->sigTouch.add(this, [this] { leave(nullptr); });
  view_->btnHint->sigTouch.add(this, [] {
    TamveloDialog::showAlert(
        "",
        "おでかけは、ぽむる友2人と一緒に行くことができます。同行したぽむる友は、おみやげを持ってかえることができます。");
  });
  for (int slot : {0, 1}) view_->slot(slot).sigTouch.add(this, [=, this] { openPicker(slot); });
  sigSceneActive.add(this, [this] {
    if (std::exchange(record_->isChanged, false)) drawSlot(record_->lastIndex);
  });

  if (DecoTutorialStatus::notDoneFirstTravel()) {
    auto finger = addChild(make<TutorialFingerLeft>());
    finger->setRotation(-90);
    finger->setPosition(view_->btnSelect->x() + 260, view_->btnSelect->y() + 16);
  }
  FriendHelper::isCached() ? chooseByDefault() : fetchFriends();
}

void ChoiceTravelMemberScene::leave(const Value& result) {
  if (!std::exchange(isLeaving_, true)) Director::popScene(1, result);
}

void ChoiceTravelMemberScene::fetchFriends() {
  awaitUsers(FriendHelper::getFriends(), 30)
      .then(this, &ChoiceTravelMemberScene::chooseByDefault, [this](const Error& error) {
        TamveloDialog::showAlert(
            "エラー", "ぽむる友の取得に失敗しました。 " + DisplayErrorUtil::toString(error));
        fillAtRandom({});
      });
}

void ChoiceTravelMemberScene::chooseByDefault() {
  Users friends = thoseWhoQualify(cachedFriends());
  if (friends.size() >= 2) return fillAtRandom(friends);
  ensureCandidates().then(this, [this, friends](bool hasOthers) {
    if (!hasOthers) candidates_ = friends;
    fillAtRandom(*candidates_, friends.empty() ? nullptr : friends[0]);
  });
}

Future<bool> ChoiceTravelMemberScene::ensureCandidates() {
  if (candidates_) return Futures::success(true);
  candidates_ = cachedFriends();
  auto append = [this](const Users& others) {
    for (const auto& user : thoseWhoQualify(others)) {
      // The list may be older than a friendship.
      bool isListed = bool(FriendHelper::getUserData(user->id));
      if (user->id != UserData::ID_KURAGEPOMUL && !isListed) candidates_->push_back(user);
    }
    return true;
  };
  return awaitUsers(NoFriendMemberHelper::getUsers(TIMEOUT_SEC), TIMEOUT_SEC + 1)
      .chain(this, append)
      .recover(this, [] { return false; });
}

void ChoiceTravelMemberScene::fillAtRandom(Users users, const Ref<UserData>& forced) {
  users = thoseWhoQualify(std::move(users));
  if (forced) std::erase_if(users, [&](const auto& user) { return user->id == forced->id; });
  for (int slot : {0, 1}) {
    if (slot == 0 && forced) {
      record_->users[slot] = forced;
    } else if (!users.empty()) {
      auto drawn = users.begin() + RandomUtil::generateInt(0, static_cast<int>(users.size()) - 1);
      record_->users[slot] = *drawn;
      users.erase(drawn);
    }
    drawSlot(slot);
  }
}

void ChoiceTravelMemberScene::drawSlot(int slot) {
  const Ref<UserData>& user = record_->users[slot];
  TmButton& card = view_->slot(slot);
  card.find<Text>("tfLevel")->setText(user ? "LV " + QString::number(user->level) : "LV -");
  card.find<Text>("tfName")->setText(user ? user->userName : ChoicedTravel::SpareName);

  auto face = ProfileImageHelper::createProfileImage(
      user ? user->personId : QString(), 80,
      {.friendMark = user && UserData::viewer()->isFriend(user->id)});
  face->autoDispose = false;  // it leaves the stage for as long as the picker is open
  auto put = [&card](const char* name, const Ref<Node>& content) {
    auto place = card.find<Container>(name);
    for (const Ref<Node>& old : place->children()) old->dispose();
    place->removeAllChildren();
    place->addChild(content);
  };
  put("face", face);
  put("hearts", FavoComponentCreator::create(user));
}

void ChoiceTravelMemberScene::openPicker(int slot) {
  ensureCandidates().then(this, [this, slot] {
    record_->lastIndex = slot;
    Director::pushScene(make<SelectTravelMemberScene>(record_, *candidates_));
  });
}
