/*
 * Keeps the board on the top layer for as long as the mode lasts, with the top banner hidden. When
 * the task completes, the mode is left first and the banner may return after that.
 */
#include "scenes/home/board/BeginnerBoardMode.h"

#include "helper/ad/AdBannerManager.h"
#include "scenes/home/board/BeginnerBoard.h"
#include "scenes/room/RoomBaseScene.h"
#include "task/ShowBeginnerBoardTask.h"
#include "zel/core/Director.h"

BeginnerBoardMode::BeginnerBoardMode() = default;
BeginnerBoardMode::~BeginnerBoardMode() = default;

void BeginnerBoardMode::enterMode() {
  AdBannerManager::instance().hideTopBanner();
  task_ = make<ShowBeginnerBoardTask>(Director::topLayerSprite());
  task_->start().then(this, [this] {
    room()->exitCurrentMode();
    AdBannerManager::instance().showIfNeed();
  });
}

void BeginnerBoardMode::exitMode() {
  // The task may not have a board yet. It must exist itself, so enterMode() has to come first.
  if (Ref<BeginnerBoard> board = std::exchange(task_, nullptr)->board) {
    board->removeFromParent();
    board->dispose();
  }
}

void BeginnerBoardMode::showBoard(bool shown) {
  const Ref<BeginnerBoard>& board = task_->board;
  if (!board) return;
  board->setVisible(shown);
  shown ? board->refreshTouchArea() : board->disableButtons();
}
