#pragma once

#include "model/campaign/Campaign.h"
#include "scenes/contest/AbstractRoomPhotoListScene.h"

// The lists of photos that have one page.

/// The player's own in the running contest, with the sum of their likes.
class ContestSelfPhotoListScene : public AbstractRoomPhotoListScene {
 public:
  ContestSelfPhotoListScene() : AbstractRoomPhotoListScene("自分の投稿") {}

 protected:
  std::optional<Future<Photos>> fetch() override;
  void updateView() override;
  ContestDetailScene::Options detailOptions() const override { return {.isSelf = true}; }
};

/// The same in one that has ended.
class PastSelfPhotoListScene : public ContestSelfPhotoListScene {
 public:
  explicit PastSelfPhotoListScene(Ref<RoomContest> contest) : contest_(std::move(contest)) {}

 protected:
  std::optional<Future<Photos>> fetch() override;
  ContestDetailScene::Options detailOptions() const override {
    return {.isSelf = true, .past = true};
  }

 private:
  Ref<RoomContest> contest_;
};

/// The best 25 of a contest that has ended.
class PastContestRankingScene : public AbstractRoomPhotoListScene {
 public:
  explicit PastContestRankingScene(Ref<RoomContest> contest)
      : AbstractRoomPhotoListScene("最終ランキング"), contest_(std::move(contest)) {}

 protected:
  std::optional<Future<Photos>> fetch() override;
  int firstRank() const override { return 1; }
  ContestDetailScene::Options detailOptions() const override { return {.past = true}; }

 private:
  Ref<RoomContest> contest_;
};

/// Those of the player whose room is being visited.
class ContestUploadedPhotoListScene : public AbstractRoomPhotoListScene {
 public:
  ContestUploadedPhotoListScene() : AbstractRoomPhotoListScene("コンテストの投稿") {}

 protected:
  std::optional<Future<Photos>> fetch() override;
};
