/*
 * Plays the stamps one after another, each step starting the next when its animation is done.
 */
#include "scenes/home/board/StampBeginnerBoardTask.h"

#include "async/Futures.h"
#include "async/Tween.h"
#include "ui/dialog/TamveloDialog.h"
#include "zel/display/LayoutConst.h"

void StampBeginnerBoardTask::stampNext() {
  if (stampIndex_.empty()) {
    Futures::delayed(1).then(this, &StampBeginnerBoardTask::congratulate);
    return;
  }
  // Taken from the back: {2, 5} stamps 5, then 2, with 0.2 seconds after each, and then waits a
  // second. An empty list goes straight to that wait.
  int index = stampIndex_.back();
  stampIndex_.pop_back();
  board_->stamp(index).then(
      this, [this] { Futures::delayed(0.2).then(this, &StampBeginnerBoardTask::stampNext); });
}

void StampBeginnerBoardTask::congratulate() {
  if (!BeginnerChallengeHelper::allStamped()) return slideAway();
  TamveloDialog::showAlert("ビギナーチャレンジ 全クリア！",
                           "すべてのビギナーチャレンジをクリアしました！おめでとうございます！")
      .then(this, &StampBeginnerBoardTask::slideAway);
}

void StampBeginnerBoardTask::slideAway() {
  follow(Tween::to(board_.get(), 0.3, {.y = LayoutConst::SCREEN_HEIGHT}, Ease::CubicOut)->done());
}
