/*
 * Keeps a visited room at rest, with the creature idling and a timer that fades the panels.
 * Entering shows the resting buttons and starts listening; a tap then either wakes faded panels or
 * queues the menu mode. Pausing stops the listening, the timer and the idling, and resuming starts
 * them again with the panels shown. Leaving takes back the buttons and handlers but lets the
 * idling run on.
 */
#include "scenes/visit/OtherUserFreeMode.h"

#include "platform/stage/Stage.h"
#include "scenes/room/IdleLoop.h"
#include "scenes/room/modes/ModeHolder.h"
#include "scenes/room/modes/RoomModeQueue.h"
#include "scenes/room/modes/ScrollMode.h"
#include "scenes/visit/OtherUserMenuMode.h"
#include "scenes/visit/OtherUserRoomScene.h"
#include "scenes/visit/VisitPanels.h"
#include "ui/parts/FadingControls.h"

OtherUserFreeMode::OtherUserFreeMode() = default;
OtherUserFreeMode::~OtherUserFreeMode() = default;

Ref<OtherUserRoomScene> OtherUserFreeMode::visit() const {
  return room().as<OtherUserRoomScene>();
}

void OtherUserFreeMode::enterMode() {
  visit()->idleLoop->start();
  blinkText->setVisible(visit()->shouldRecommendFriendRequest());
  VisitPanels& panels = *visit()->panels;
  panels.showRestButtons(true);
  panels.scrollButton->sigTouch.add(this,
                                    [] { RoomModeQueue::push(ModeHolder::get<ScrollMode>()); });
  panels.showRemoveBannerButton(true);
  listen();
}

// The creature goes on idling under whatever mode follows.
void OtherUserFreeMode::exitMode() {
  stopListening();
  VisitPanels& panels = *visit()->panels;
  panels.showRestButtons(false);
  panels.scrollButton->sigTouch.removeOwner(this);
  panels.showRemoveBannerButton(false);
}

void OtherUserFreeMode::pause() {
  stopListening();
  visit()->idleLoop->pause();
}

void OtherUserFreeMode::resume() {
  visit()->idleLoop->start();
  wakePanels();
}

void OtherUserFreeMode::listen() {
  // wakePanels() calls this while the handlers may still be connected. Removing them first keeps a
  // tap from being handled twice, and the timer begins from zero.
  stopListening();
  TouchManager::sigUp.add(this, &OtherUserFreeMode::onStageTap);
  Stage::get().sigActivate.add(this, &OtherUserFreeMode::wakePanels);
  // On the round they have shown during the stroke already.
  bool isBrief = std::exchange(isFirstWait_, false) && visit()->fromNademawari;
  visit()->panels->fading->startTimer(FadingControls::HIDE_UI_TIME / (isBrief ? 2 : 1));
}

void OtherUserFreeMode::stopListening() {
  TouchManager::sigUp.removeOwner(this);
  Stage::get().sigActivate.removeOwner(this);
  visit()->panels->fading->stopTimer();
}

void OtherUserFreeMode::onStageTap() {
  if (visit()->panels->fading->isFadedOut()) return wakePanels();
  RoomModeQueue::push(ModeHolder::get<OtherUserMenuMode>());
}

void OtherUserFreeMode::wakePanels() {
  visit()->panels->fadeIn();
  listen();
}
