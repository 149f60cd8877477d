/*
 * Turns pages by moving offset_ and loading again. The page buttons and a change of tab go through
 * showFrom(), which keeps the offset in range and calls reload(); the fetch() of each list then
 * reads offset_, and for the ranking category_ too, so both must be set before the reload.
 * updateView() fits the buttons and the page's numbers to the result.
 */
#include "scenes/contest/PagedPhotoListScenes.h"

#include "scenes/contest/RoomContestHelper.h"
#include "ui/list/PagePosition.h"
#include "ui/parts/PaleButton.h"
#include "zel/ui/component/TabButtonGroup.h"

void PagedPhotoListScene::prepareView() {
  view_->btnReturn->removeFromParent();
  PagePosition::write(*view_->tfPage, {});
  // Both buttons stay off until updateView() knows whether there is a page on that side.
  enableOrPale(*view_->btnPrev, false);
  enableOrPale(*view_->btnNext, false);
  view_->btnPrev->sigTouch.add(this, [this] { showFrom(offset_ - PAGE_SIZE); });
  view_->btnNext->sigTouch.add(this, [this] { showFrom(offset_ + PAGE_SIZE); });
}

void PagedPhotoListScene::showFrom(int offset) {
  // A step beyond either end stays on the last valid page: -25 becomes 0, and 500 becomes 475.
  offset_ = std::clamp(offset, 0, LAST_OFFSET);
  reload();
}

void PagedPhotoListScene::updateView() {
  enableOrPale(*view_->btnPrev, offset_ > 0);
  // A page that is only partly filled leaves the next button on; an empty one turns it off.
  enableOrPale(*view_->btnNext, !photos_.empty() && offset_ < LAST_OFFSET);
  // The numbers follow the page size, not how many photos came: offset 25 gives "26 〜 50".
  PagePosition::write(*view_->tfPage,
                      QString("%1 〜 %2").arg(offset_ + 1).arg(offset_ + PAGE_SIZE) + counter_);
}

ContestRankingScene::ContestRankingScene() : PagedPhotoListScene("", "通め") {}

ContestRankingScene::~ContestRankingScene() = default;

void ContestRankingScene::prepareView() {
  PagedPhotoListScene::prepareView();
  view_->tab24hour->data = RoomContestService::RANKING_24;
  view_->tab72hour->data = RoomContestService::RANKING_72;
  view_->tabAll->data = RoomContestService::RANKING_ALL;
  view_->tabNew->data = NEW;
  tabs_ = make<TabButtonGroup>();
  for (auto* tab : {&view_->tab24hour, &view_->tab72hour, &view_->tabAll, &view_->tabNew}) {
    tabs_->addTabButton(*tab);
  }
  // Chosen before the listener is added, so that it starts no load here; category_ already begins
  // with the same tab's value.
  tabs_->setActiveTab(view_->tab24hour);
  tabs_->sigChange.add(this, [this](const QString& name) {
    category_ = view_->tabs->find<TabButton>(name)->data.toText();
    // Another category starts again at its first page.
    showFrom(0);
  });
  keep(tabs_);
}

std::optional<Future<ContestRankingScene::Photos>> ContestRankingScene::fetch() {
  auto contest = Master::getCurrentRoomContest();
  if (!contest) return std::nullopt;
  // NEW is this class's own word, so it has to branch off before getRanking().
  if (category_ == NEW) return $roomContest().getNewPhotos(offset_, PAGE_SIZE);
  return $roomContest().getRanking(contest, category_, offset_, PAGE_SIZE);
}

ContestDetailScene::Options ContestRankingScene::detailOptions() const {
  using enum ContestDetailScene::Period;
  return {.period = category_ == RoomContestService::RANKING_24   ? Hours24
                    : category_ == RoomContestService::RANKING_72 ? Hours72
                                                                  : All};
}

void LikeHistoryListScene::prepareView() {
  PagedPhotoListScene::prepareView();
  view_->tabs->removeFromParent();
}

std::optional<Future<LikeHistoryListScene::Photos>> LikeHistoryListScene::fetch() {
  if (!RoomContestHelper::isInPeriod()) return std::nullopt;
  return $roomContest().getLikePhotos(offset_, PAGE_SIZE);
}
