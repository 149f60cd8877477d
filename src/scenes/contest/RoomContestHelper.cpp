/*
 * Answers questions about the running contest from the master data, the player's data and the
 * game's clock, and prepares texts of a photo for display. It keeps no result, so an answer can
 * change between two calls, as when a day or the contest ends. Sharing builds a message and pushes
 * the share scene.
 */
#include "scenes/contest/RoomContestHelper.h"

#include "async/Futures.h"
#include "model/contest/RoomPhoto.h"
#include "model/player/ClientStatus.h"
#include "model/player/UserData.h"
#include "platform/base/App.h"
#include "platform/display/Pixels.h"
#include "quorbi/QuorbiWebUrl.h"
#include "scenes/etc/share/ShareScene.h"
#include "ui/toast/Toast.h"
#include "util/DisplayStringUtil.h"
#include "zel/core/Director.h"
#include "zel/time/GameClock.h"
#include "zel/util/DateUtil.h"

namespace {

bool isToday(const QDateTime& date) {
  return date.isValid() && DateUtil::isSameDay(date, GameClock::now());
}

}  // namespace

bool RoomContestHelper::isFirstDayOrSecondDay() {
  auto contest = Master::getCurrentRoomContest();
  // A contest that starts on the 1st at 15:00 has its first day on the 1st and its second on the
  // 2nd, whatever the hour. Without a contest the answer is no.
  return contest && (isToday(contest->startDate) || isToday(contest->startDate.addSecs(24 * 3600)));
}

bool RoomContestHelper::isNeedShowPopup() {
  // Declining the popup silences it for that day only; the next day it may come again.
  return isInPeriod() && !isFirstDayOrSecondDay() && !UserData::viewer()->isReceivedPhotoBonus() &&
         !isToday(ClientStatus::instance().cancelPhotoBonusPopupDate);
}

bool RoomContestHelper::isNeedBonusExplain() {
  auto contest = Master::getCurrentRoomContest();
  const QDateTime& last = UserData::viewer()->lastPhotoBonus;
  // A present from an earlier contest doesn't count, nor does a date that was never set: both
  // still need the explanation.
  return contest && !(last.isValid() && contest->isDuring(last));
}

std::vector<Ref<CertInfo>> RoomContestHelper::getCerts() {
  auto contest = Master::getCurrentRoomContest();
  return contest ? Master::getCertInfoByRoomContestId(contest->id) : std::vector<Ref<CertInfo>>();
}

QString RoomContestHelper::getUserName(const RoomPhoto& photo) {
  return photo.hideName || photo.userName.isEmpty() ? "匿名さん" : photo.userName;
}

QString RoomContestHelper::getDateText(const RoomPhoto& photo) {
  return DisplayStringUtil::date_MDHMM(photo.date);
}

QString RoomContestHelper::createDuringText(const RoomContest& contest) {
  return DisplayStringUtil::during(contest.startDate, contest.endDate);
}

QString RoomContestHelper::titleLine(const RoomPhoto& photo) {
  // Works on a copy; the photo keeps its line breaks.
  return QString(photo.title).replace(u'\n', u' ');
}

Future<> RoomContestHelper::pushShareScene(const Ref<RoomPhoto>& photo, const Ref<Pixels>& picture,
                                           bool isOwn) {
  if (!photo || !picture) {
    Toast::show("シェアに失敗しました", 2);
    return Futures::error(Error("there is no picture to share"));
  }
  // Another player's "Desk" by Ann gives "『Desk』by Ann" and then the link; one's own has the words
  // for having posted it and no name.
  QString message = "『" + photo->title + (isOwn ? "』を投稿しました" : "』");
  // An empty name leaves out the "by", while a hidden one still gets it, with the anonymous name
  // from getUserName().
  if (!isOwn && !photo->userName.isEmpty()) message += "by " + getUserName(*photo);
  message += " " + QuorbiWebUrl::ROOM_PHOTO(photo->keyString);

  auto scene = make<ShareScene>();
  scene->defaultGlobalTabVisible = false;
  Completer<> back;
  Director::pushScene(scene,
                      ValueMap{{"message", message}, {"bitmap_data", picture}, {"imgShare", true}},
                      {app(), [back] { back.complete(); }});
  return back.future();
}
