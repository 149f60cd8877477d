/*
 * Lists the candidates who have no place in the record yet and puts the tapped one into the place
 * `lastIndex`. The record is shared with the screen below, which sees `isChanged` on its return
 * and redraws.
 */
#include "scenes/work/SelectMemberScene.h"

#include "helper/companion/CompanionDisplay.h"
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
  ValueMap row = CompanionDisplay::row(user, 88);
  row["level"] = "レベル " + QString::number(user->level);
  return row;
}

}  // namespace

void SelectMemberScene::initialize() {
  ValueList rows;
  for (const Ref<UserData>& user : candidates_) {
    // The companion who is to be replaced is left out too, so a pick brings somebody else.
    if (std::ranges::count(choicedWork_->users, user) == 0) rows.push_back(memberRow(user));
  }
  if (rows.empty()) CompanionDisplay::closeEmptyPicker(*this);
  showList(QString::number(choicedWork_->lastIndex + 1) + "人めのバイト同行者を選んでください",
           MemberRowLayout, std::move(rows));
}

void SelectMemberScene::onRow(const Value& row) {
  // The flag also serves as a latch: a second tap finds it true and returns, so one pick pops one
  // screen.
  if (std::exchange(choicedWork_->isChanged, true)) return;
  choicedWork_->users.at(choicedWork_->lastIndex) = row["user"].toObject<UserData>();
  Director::popScene();
}
