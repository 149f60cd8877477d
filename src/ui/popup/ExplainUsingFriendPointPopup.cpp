/*
 * Explains friend points in two alerts, one after the other, and then stores a flag so that they
 * don't come again. isDue looks at the points and the flag, and isNecessaryShow also at where the
 * player is.
 */
#include "ui/popup/ExplainUsingFriendPointPopup.h"

#include "async/Futures.h"
#include "helper/player/OwnerDataLocator.h"
#include "model/player/ClientStatus.h"
#include "scenes/home/MyRoomScene.h"
#include "ui/dialog/TamveloDialog.h"
#include "zel/core/Director.h"

bool ExplainUsingFriendPointPopup::isDue() {
  // Exactly 200 points aren't enough; it starts at 201.
  return UserData::viewer()->friendPoint > 200 &&
         !ClientStatus::instance().getFlag(ClientFlagId::DONE_EXPLAIN_OVER_200_FRIEND_POINT);
}

bool ExplainUsingFriendPointPopup::isNecessaryShow() {
  return isDue() && !OwnerDataLocator::get() && Director::runningScene().as<MyRoomScene>();
}

Future<> ExplainUsingFriendPointPopup::show() {
  // Checked again here, because the player may have left his room since the popup was chosen.
  if (!isNecessaryShow()) return Futures::success();
  auto tellLimit = [] {
    return TamveloDialog::showAlert(
        "", "友情ポイントは最大" + QString::number(UserData::viewer()->maxFriendPoint()) +
                "までしか\nためることができないので、\nつかれがたまってきたら、\n"
                "どんどん使ってみましょう");
  };
  // Runs last, so the flag stays unset if the alerts don't get to their end.
  auto remember = [] {
    ClientStatus::instance().setFlag(ClientFlagId::DONE_EXPLAIN_OVER_200_FRIEND_POINT, true);
    ClientStatus::instance().save();
  };
  return TamveloDialog::showAlert(
             "",
             "友情ポイントが200以上たまりました。\n200Ptを消費して、つかれを50減らすことができます。")
      .chain(this, tellLimit)
      .chain(this, remember);
}
