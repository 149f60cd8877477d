/*
 * Invites the player to rate contest photos. The bonus in the question is looked up when the popup
 * is built, whether it's still due only when it shows.
 */
#include "ui/popup/PhotoBonusPopup.h"

#include "model/player/ClientStatus.h"
#include "scenes/contest/RoomContestHelper.h"
#include "util/TransitSceneUtil.h"
#include "zel/time/GameClock.h"

namespace {

// Falls back to a general word when there is no contest or it has no such bonus.
QString likeBonusName() {
  auto contest = Master::getCurrentRoomContest();
  return contest && contest->likeBonus ? contest->likeBonus->displayName() : "ボーナス";
}

}  // namespace

PhotoBonusPopup::PhotoBonusPopup()
    : QuestionPopup("", "お部屋コンテストの投稿を評価して、" + likeBonusName() + "をGETしよう！",
                    "評価する") {}

bool PhotoBonusPopup::isDue() const {
  return RoomContestHelper::isNeedShowPopup();
}

void PhotoBonusPopup::accept() {
  TransitSceneUtil::pushContestRandomWatchScene();
}

void PhotoBonusPopup::decline() {
  // Saved at once, so that the refusal outlasts this run.
  ClientStatus::instance().cancelPhotoBonusPopupDate = GameClock::now();
  ClientStatus::instance().save();
}
