/*
 * Adds the party tutorial's guides to the editor's resting mode, and restricts touches while one
 * of them runs.
 */
#include "scenes/party/items/GuestRoomChoiceItemMode.h"

#include "helper/party/PartyTutorialStatus.h"
#include "scenes/party/items/PartyRoomLayoutDecoItemMode.h"

void GuestRoomChoiceItemMode::enterMode() {
  ChoiceItemMode::enterMode();
  if (!PartyTutorialStatus::beforeLayoutPartyRoom() || !editor()->finger) return;
  // Between the two guides the player must have seen the placing mode's message: first the stock,
  // then placing, then completion. Until that has happened, coming back here shows nothing.
  if (*alreadyShowMessage && !*PartyRoomLayoutDecoItemMode::alreadyShowMessage) return;
  restrictTouchScreen = true;
  (*alreadyShowMessage ? guideToComplete() : guideToStock(0.3)).then(this, [this] {
    *alreadyShowMessage = true;
    restrictTouchScreen = false;
  });
}

void GuestRoomChoiceItemMode::onTouchDecoItemSprite(const Ref<DecoItemSprite>& sprite) {
  if (PartyTutorialStatus::beforeLayoutPartyRoom() && !*placeEventItemWhenTutorial) return;
  ChoiceItemMode::onTouchDecoItemSprite(sprite);
}

const ClassInfo& GuestRoomChoiceItemMode::layoutDecoItemModeClass() const {
  return classOf<PartyRoomLayoutDecoItemMode>();
}
