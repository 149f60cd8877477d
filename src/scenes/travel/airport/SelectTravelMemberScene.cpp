/*
 * Lists the candidates who aren't in the record yet, each with the gifts they wish for from the
 * chosen place. A tap either tells why that user can't come along or writes the user into the
 * record's slot `lastIndex` and closes the list. The opener finds the choice in the shared record,
 * since the pop hands nothing back.
 */
#include "scenes/travel/airport/SelectTravelMemberScene.h"

#include "helper/companion/CompanionDisplay.h"
#include "model/player/FlagId.h"
#include "scenes/travel/airport/AirportRules.h"
#include "ui/dialog/TamveloDialog.h"
#include "zel/core/Director.h"

namespace {

constexpr auto TravelMemberRowLayout = R"(
  <frame>
    <image id="face" scale="false">80,80</image>
    <label id="name" x="100" y="4" width="620" alignH="fill"><font color="#524027" size="28"/></label>
    <label id="wishes" x="100" y="46" width="800" alignH="fill" autosize="true">
      <font color="#E0502C" size="21"/></label>
    <image id="hearts" x="770" y="8" scale="false">140,30</image>
  </frame>)";

}  // namespace

void SelectTravelMemberScene::initialize() {
  ValueList rows;
  for (const Ref<UserData>& user : candidates_) {
    // Null entries are passed over, and so is anyone who already has a slot, so the same user
    // can't be picked for both.
    if (user && std::ranges::count(record_->users, user) == 0) rows.push_back(rowOf(user));
  }
  if (rows.empty()) CompanionDisplay::closeEmptyPicker(*this);
  showList(QString("%1人めのおでかけ同行者を選んでください").arg(record_->lastIndex + 1),
           TravelMemberRowLayout, std::move(rows));
}

Value SelectTravelMemberScene::rowOf(const Ref<UserData>& user) const {
  ValueMap row = CompanionDisplay::row(user, 80);
  row["wishes"] = AirportRules::wishedGiftsText(user, *record_->info);
  return row;
}

void SelectTravelMemberScene::onRow(const Value& row) {
  auto user = row["user"].toObject<UserData>();
  if (user->level < AirportRules::CompanionLevel) {
    TamveloDialog::showAlert("", "レベル9未満のユーザーは、おでかけできません。");
  } else if (!user->flags.get(FlagId::DECO_TUTORIAL_DONE_EXPLAIN_END)) {
    TamveloDialog::showAlert("", "選択したユーザーは、まだおでかけできません。");
  } else if (!std::exchange(record_->isChanged, true)) {
    // The first accepted tap turns `isChanged` on, so a second one while the list closes does
    // nothing. The flag must be false when the list opens.
    record_->users.at(record_->lastIndex) = user;
    Director::popScene();
  }
}
