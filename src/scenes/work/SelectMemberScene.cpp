#include "scenes/work/SelectMemberScene.h"

#include "helper/player/ProfileImageHelper.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/parts/ProfileImageSprite.h"
#include "ui/status/FavoComponentCreator.h"
#include "zel/core/Director.h"

namespace {

constexpr auto MemberRowLayout = R"(
  <horizontal>
    <image id="face" alignV="centre">88,88</image>
    <vertical gapV="10" width="560" alignV="centre">
      <label id="name"><font color="#524027" size="30"/></label>
      <label id="level"><font color="#003399" size="22"/></label>
    </vertical>
    <image id="hearts" alignH="right" alignV="centre">180,32</image>
  </horizontal>)";

Value memberRow(const Ref<UserData>& user) {
  bool isFriend = UserData::viewer()->isFriend(user->id);
  return ValueMap{{"face", ProfileImageHelper::createProfileImage(user->personId, 88,
                                                                  {.friendMark = isFriend})},
                  {"name", user->userName},
                  {"level", "レベル " + QString::number(user->level)},
                  {"hearts", FavoComponentCreator::create(user)},
                  {"user", user}};
}

}  // namespace

void SelectMemberScene::initialize() {
  ValueList rows;
  for (const Ref<UserData>& user : candidates_) {
    if (std::ranges::count(choicedWork_->users, user) == 0) rows.push_back(memberRow(user));
  }
  if (rows.empty()) {
    sigSceneActive.addOnce(this, [this] {
      TamveloDialog::showAlert("", "選択できる同行者候補がいません。").then(this, [] {
        Director::popScene();
      });
    });
  }
  showList(QString::number(choicedWork_->lastIndex + 1) + "人めのバイト同行者を選んでください",
           MemberRowLayout, std::move(rows));
}

void SelectMemberScene::onRow(const Value& row) {
  if (std::exchange(choicedWork_->isChanged, true)) return;
  choicedWork_->users.at(choicedWork_->lastIndex) = row["user"].toObject<UserData>();
  Director::popScene();
}
