/*
 * Slides the board in on the top layer. Once it rests, the flags are noted and sent, and a
 * `StampBeginnerBoardTask` plays the stamping. Only the stamping decides when this task ends; the
 * server's answer is dealt with apart from it.
 */
#include "task/StampBeginnerBoardTask2.h"

#include "async/Tween.h"
#include "helper/ad/AdBannerManager.h"
#include "model/player/UpdateValues.h"
#include "scenes/home/board/StampBeginnerBoardTask.h"
#include "service/UserDataService.h"
#include "zel/core/Director.h"
#include "zel/ui/touch/TouchGuard.h"

void StampBeginnerBoardTask2::run(const Value&) {
  stampIndex = BeginnerChallengeHelper::getNeedStampIndexes();
  if (stampIndex.empty()) return complete();
  TouchGuard::of(this).enableTouchArea(false);
  if (!noHideAd_) AdBannerManager::instance().hideTopBanner();

  board_ = make<BeginnerBoard>(BeginnerChallengeHelper::stamps(), /*touchable=*/false);
  board_->setPosition(5, LayoutConst::SCREEN_HEIGHT);
  Director::topLayerSprite()->addChild(board_);
  Tween::to(board_.get(), 0.5, {.y = 0}, Ease::CubicOut)->done().then(this, [this] {
    noteStamps();
    make<StampBeginnerBoardTask>(board_, stampIndex)
        ->start()
        .then(this, &StampBeginnerBoardTask2::finish);
  });
}

void StampBeginnerBoardTask2::noteStamps() {
  auto update = make<UpdateValues>();
  update->noTalk = true;
  for (int index : stampIndex) update->setFlag(BeginnerChallengeHelper::stampFlag(index));
  // Holds the player and a copy of the flags itself, so that it can still undo them after the task
  // has ended.
  auto setFlags = [player = Ref(UserData::viewer()), flags = update->flags](bool on) {
    for (int flag : flags) player->flags.set(flag, on);
  };
  setFlags(true);
  // What the server doesn't know of is stamped again when he next comes home. A record that has
  // caught up meanwhile tells that by itself.
  $userData().talk(update).onError(&$userData(), [setFlags, begun = Clock::now()] {
    // With a talk begun at 100, a record asked for at 90 still carries only the local flags, and
    // they are cleared. One asked for at 105 is left as it is.
    if (UserData::viewer()->asked < begun) setFlags(false);
  });
}

void StampBeginnerBoardTask2::finish() {
  board_->removeFromParent();
  if (!noHideAd_) AdBannerManager::instance().showIfNeed();
  complete();
}
