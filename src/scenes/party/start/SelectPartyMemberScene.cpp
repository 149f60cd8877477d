/*
 * Lists the candidates for one place at a party and writes the touched one into the shared choice.
 * Each candidate becomes a row of values, and a touch gets the user back out of that row.
 * refusalOf() decides whether he may come; the scene of members uses it as well for its draw by
 * chance.
 */
#include "scenes/party/start/SelectPartyMemberScene.h"

#include "helper/party/PartyEventUtil.h"
#include "helper/party/PartyHelper.h"
#include "helper/player/ProfileImageHelper.h"
#include "scenes/party/items/PartyItemRules.h"
#include "scenes/party/start/ClothesDisplay.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/parts/ProfileImageSprite.h"
#include "ui/status/FavoComponentCreator.h"
#include "zel/core/Director.h"

namespace {

// The ids must match the keys in partyMemberRow(), which supplies the contents.
constexpr auto PartyMemberRowLayout = R"(
  <frame>
    <image id="image" scale="false">88,88</image>
    <label id="name" x="106" width="620" alignH="fill"><font color="#663333" size="28"/></label>
    <image id="favo" x="770" y="4" scale="false">140,30</image>
    <image id="clothes" x="106" y="40" scale="false">810,50</image>
  </frame>)";

Value partyMemberRow(const Ref<UserData>& user) {
  bool isFriend = UserData::viewer()->isFriend(user->id);
  return ValueMap{
      {"image",
       ProfileImageHelper::createProfileImage(user->personId, 88, {.friendMark = isFriend})},
      {"name", user->userName},
      {"favo", FavoComponentCreator::create(user)},
      {"clothes", make<ClothesDisplay>(UserData::partyClothes(), ClothesDisplay::InRow)},
      {"data", user}};
}

}  // namespace

// An empty text means that the user can come. The first test looks at the user's own progress, the
// second at the player's party level against the common clothes, so the latter turns out alike for
// each candidate.
QString SelectPartyMemberScene::refusalOf(const UserData& user) {
  if (!PartyHelper::checkUnlockParty(user) || !user.isDecoTutorialDone()) {
    return "選択したユーザーは、まだパーティーができません。";
  }
  Ref<ItemInfoClothes> clothes = UserData::partyClothes();
  int level = PartyEventUtil::getNeedEventLevelForUseItem(*clothes, /*isFriend=*/true);
  // Reaching the needed level is enough: a need of 5 passes at level 5 and is refused at 4.
  if (level <= PartyHelper::currentPartyLevel()) return {};
  return "『" + clothes->name + "』を着ているユーザーとパーティーをするには、" +
         PartyItemRules::levelName() + "が" + QString::number(level) + "以上、必要です。";
}

void SelectPartyMemberScene::initialize() {
  ValueList rows;
  for (const Ref<UserData>& user : candidates_) {
    // Leaves out whoever holds either place, the one now being filled included, so nobody can be
    // chosen twice.
    if (user && std::ranges::count(choice_->users, user) == 0) rows.push_back(partyMemberRow(user));
  }
  // Places count from 0 and the title from 1.
  showList(QString("%1人めのパーティー協力者を選んでください").arg(choice_->lastIndex + 1),
           PartyMemberRowLayout, std::move(rows));
}

void SelectPartyMemberScene::onRow(const Value& row) {
  auto user = row["data"].toObject<UserData>();
  if (QString refusal = refusalOf(*user); !refusal.isEmpty()) {
    TamveloDialog::showAlert("", refusal);
  } else if (!std::exchange(choice_->isChanged, true)) {
    choice_->users.at(choice_->lastIndex) = user;
    Director::popScene();
  }
}
