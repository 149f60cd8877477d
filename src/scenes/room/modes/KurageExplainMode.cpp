#include "scenes/room/modes/KurageExplainMode.h"

#include "helper/ad/AdBannerManager.h"
#include "model/player/ClientStatus.h"
#include "scenes/room/Helper.h"
#include "scenes/room/RoomBaseScene.h"
#include "ui/guide/KurageExplain.h"

void KurageExplainMode::enterMode() {
  Helper::disableTouch();
  AdBannerManager::instance().hideTopBanner();
  panel_ = room()->addChild(make<KurageExplain>());
  panel_->start(*texts).then(this, &KurageExplainMode::complete);
}

void KurageExplainMode::complete() {
  panel_ = nullptr;
  if (*completeFlagId != NO_FLAG) {
    ClientStatus::instance().setFlag(std::exchange(*completeFlagId, NO_FLAG));
    ClientStatus::instance().save();
  }
  AdBannerManager::instance().showIfNeed();
  sigComplete.dispatch();
  room()->exitCurrentMode();
}

void KurageExplainMode::exitMode() {
  dropCallbacks();
  if (auto unread = std::exchange(panel_, nullptr)) {
    *completeFlagId = NO_FLAG;  // or the next explanation would set it
    unread->removeFromParent();
    unread->dispose();
  }
  Helper::enableTouch();
}
