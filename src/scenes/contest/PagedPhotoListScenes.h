#pragma once

#include "scenes/contest/AbstractRoomPhotoListScene.h"

class TabButtonGroup;

/// A list of the running contest's photos that comes 25 at a time, up to the 500th.
class PagedPhotoListScene : public AbstractRoomPhotoListScene {
 protected:
  static constexpr int PAGE_SIZE = 25, LAST_OFFSET = 475;

  /// `counter` is the word after the page's numbers.
  PagedPhotoListScene(QString title, QString counter)
      : AbstractRoomPhotoListScene(std::move(title)), counter_(std::move(counter)) {}

  void prepareView() override;
  void updateView() override;
  void showFrom(int offset);

  int offset_ = 0;

 private:
  QString counter_;
};

/// By the likes of 24 hours, of 72 or of all the time; or the newest.
class ContestRankingScene : public PagedPhotoListScene {
 public:
  ContestRankingScene();
  ~ContestRankingScene() override;

 protected:
  void prepareView() override;
  std::optional<Future<Photos>> fetch() override;
  int firstRank() const override { return category_ == NEW ? 0 : offset_ + 1; }
  ContestDetailScene::Options detailOptions() const override;

 private:
  static constexpr auto NEW = "new";

  QString category_ = RoomContestService::RANKING_24;
  Ref<TabButtonGroup> tabs_;
};

/// Those that the player has liked.
class LikeHistoryListScene : public PagedPhotoListScene {
 public:
  LikeHistoryListScene() : PagedPhotoListScene("いいねした投稿", "件め") {}

 protected:
  void prepareView() override;
  std::optional<Future<Photos>> fetch() override;
};
