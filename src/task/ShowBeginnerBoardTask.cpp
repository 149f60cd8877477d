/*
 * Slides the board up from below the screen, then explains it in a dialog if the flag for that
 * isn't set yet. The board's close signal starts the way back down, and the task completes when
 * that tween is done.
 */
#include "task/ShowBeginnerBoardTask.h"

#include "async/Tween.h"
#include "model/player/ClientStatus.h"
#include "scenes/home/board/BeginnerBoard.h"
#include "ui/dialog/TamveloDialog.h"
#include "zel/display/LayoutConst.h"

void ShowBeginnerBoardTask::run(const Value&) {
  board = make<BeginnerBoard>(BeginnerChallengeHelper::stamps(), /*touchable=*/true);
  board->setPosition(5, LayoutConst::SCREEN_HEIGHT);
  container_->addChild(board);
  Tween::to(board.get(), 0.5, {.y = 0}, Ease::CubicOut)->done().then(this, [this] {
    board->refreshTouchArea();
    board->sigClose.addOnce(this, &ShowBeginnerBoardTask::slideAway);
    explainOnce();
  });
}

void ShowBeginnerBoardTask::explainOnce() {
  if (ClientStatus::instance().getFlag(ClientFlagId::DONE_BEGINNER_CHALLENGE_INTRO)) return;
  TamveloDialog::showAlert(
      "ビギナーチャレンジとは？",
      "9つのチャレンジをクリアして、ゲームの遊び方をマスターしよう！\n"
      "1つクリアするごとに「ごほうび」がもらえるよ。全部クリアで豪華ごほうびをゲットしよう！")
      .then(this, [] {
        // Set when the alert's future completes, not when the alert opens, so that an explanation
        // cut short comes again.
        ClientStatus::instance().setFlag(ClientFlagId::DONE_BEGINNER_CHALLENGE_INTRO);
        ClientStatus::instance().save();
      });
}

void ShowBeginnerBoardTask::slideAway() {
  board->disableButtons();
  Tween::to(board.get(), 0.4, {.y = LayoutConst::SCREEN_HEIGHT}, Ease::CubicOut)
      ->done()
      .then(this, [this] {
        // The exchange empties the public field before `complete()`, so what follows the task
        // already finds null there.
        std::exchange(board, nullptr)->removeFromParent();
        complete();
      });
}
