#include "scenes/home/board/BeginnerBoardMode.h"

#include "helper/ad/AdBannerManager.h"
#include "scenes/home/MyRoomScene.h"
#include "scenes/home/board/BeginnerBoard.h"
#include "task/ShowBeginnerBoardTask.h"
#include "zel/core/Director.h"

BeginnerBoardMode::BeginnerBoardMode() = default;
BeginnerBoardMode::~BeginnerBoardMode() = default;

void BeginnerBoardMode::enterMode() {
  if (auto home = room().as<MyRoomScene>()) home->kurageManager->pause();
  AdBannerManager::instance().hideTopBanner();
  task_ = make<ShowBeginnerBoardTask>(Director::topLayerSprite());
  task_->start().then(this, [this] {
    room()->exitCurrentMode();
    AdBannerManager::instance().showIfNeed();
  });
}

void BeginnerBoardMode::exitMode() {
  if (Ref<BeginnerBoard> board = std::exchange(task_, nullptr)->board) {
    board->removeFromParent();
    board->dispose();
  }
  if (auto home = room().as<MyRoomScene>()) home->kurageManager->resume();
}

void BeginnerBoardMode::showBoard(bool shown) {
  const Ref<BeginnerBoard>& board = task_->board;
  if (!board) return;
  board->setVisible(shown);
  shown ? board->refreshTouchArea() : board->disableButtons();
}
