/*
 * Builds the explanation when the task runs, not when it is made, so that the day and the present
 * are those of that moment, and then lets the base task show it.
 */
#include "scenes/contest/ShowContestBonusExplainTask.h"

#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "scenes/contest/RoomContestHelper.h"
#include "ui/item/ItemIcon.h"

namespace {

struct ExplainImageRandomAppraise : ViewOf<ExplainImageRandomAppraise> {
  static constexpr auto File = "contest/explain_appraise.svg";

  Part<Container> iconPlace{this, "iconPlace"};
  Part<Text> tfBonus{this, "tfBonus"};
  Part<Node> tfAlertFirstDay{this, "tfAlertFirstDay"};
};

}  // namespace

void ShowContestBonusExplainTask::run(const Value& input) {
  auto picture = make<ExplainImageRandomAppraise>();
  picture->tfAlertFirstDay->setVisible(RoomContestHelper::isFirstDayOrSecondDay());
  // Without a contest or a present, the icon's place and the text stay as drawn.
  if (auto contest = Master::getCurrentRoomContest(); contest && contest->likeBonus) {
    picture->iconPlace->addChild(ItemIcon::create(contest->likeBonus, 80));
    picture->tfBonus->setText(contest->likeBonus->displayName());
  }
  // The constructor gave the base no object, so this has to be set before the base's run().
  dispObj = picture;
  ShowDisplayObjectTask::run(input);
}
