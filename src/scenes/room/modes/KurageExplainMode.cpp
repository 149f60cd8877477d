/*
 * Sends the creature clear of the balloon and lets a panel go through the texts. Only a full
 * reading reaches complete, which sets the flag and dispatches the signal before the room leaves
 * the mode. A mode cut short just takes its panel away.
 */
#include "scenes/room/modes/KurageExplainMode.h"

#include "helper/ad/AdBannerManager.h"
#include "model/player/ClientStatus.h"
#include "scenes/room/Chara.h"
#include "scenes/room/CharaRoomScene.h"
#include "scenes/room/Helper.h"
#include "ui/guide/KurageExplain.h"

void KurageExplainMode::enterMode() {
  Helper::disableTouch();
  AdBannerManager::instance().hideTopBanner();
  // The balloon at the left would leave the creature without its head.
  constexpr double BesideBalloon = 300;
  if (Ref<Chara> creature = charaRoom() ? charaRoom()->pomul() : nullptr) {
    charaRoom()->pauseCreature();
    // From 120 it walks to 300; at 450 it already stands far enough right.
    creature->walkYoko(std::max(creature->x(), BesideBalloon));
  }
  panel_ = room()->addChild(make<KurageExplain>());
  panel_->start(texts_).then(this, &KurageExplainMode::complete);
}

void KurageExplainMode::complete() {
  // Cleared first, so that exitMode leaves a finished panel alone.
  panel_ = nullptr;
  if (completeFlagId_ != NO_FLAG) {
    ClientStatus::instance().setFlag(completeFlagId_);
    ClientStatus::instance().save();
  }
  AdBannerManager::instance().showIfNeed();
  sigComplete.dispatch();
  room()->exitCurrentMode();
}

void KurageExplainMode::exitMode() {
  dropCallbacks();
  if (auto unread = std::exchange(panel_, nullptr)) {
    unread->removeFromParent();
    unread->dispose();
  }
  Helper::enableTouch();
}
