/*
 * Supplies each one-page list with its request: the player's own photos, those of an ended contest
 * or those of the visited room's owner.
 */
#include "scenes/contest/SinglePhotoListScenes.h"

#include "helper/player/OwnerDataLocator.h"
#include "scenes/contest/RoomContestHelper.h"

using PhotoFetch = std::optional<Future<RoomContestService::Photos>>;

PhotoFetch ContestSelfPhotoListScene::fetch() {
  if (!RoomContestHelper::isInPeriod()) return std::nullopt;
  return $roomContest().getPhotos();
}

void ContestSelfPhotoListScene::updateView() {
  qint64 likes = 0;
  for (const Ref<RoomPhoto>& photo : photos_) likes += photo->like;
  // An empty list shows no sum at all, rather than a zero.
  view_->tfLikeNum->setText(photos_.empty() ? "" : "総いいね数 " + QString::number(likes));
}

PhotoFetch PastSelfPhotoListScene::fetch() {
  // No check of the period here, as the contest is given; the sum comes from the inherited
  // updateView().
  return $roomContest().getPhotos({}, contest_);
}

PhotoFetch PastContestRankingScene::fetch() {
  return $roomContest().getRanking(contest_, RoomContestService::RANKING_ALL, 0, 25);
}

PhotoFetch ContestUploadedPhotoListScene::fetch() {
  return $roomContest().getPhotos(OwnerDataLocator::get());
}
