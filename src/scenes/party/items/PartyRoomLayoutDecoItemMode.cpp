/*
 * Hides the editor's buttons while a piece is placed, and starts the tutorial's guide until its
 * message has been shown.
 */
#include "scenes/party/items/PartyRoomLayoutDecoItemMode.h"

#include "helper/party/PartyTutorialStatus.h"

void PartyRoomLayoutDecoItemMode::enterMode() {
  LayoutDecoItemMode::enterMode();
  editor()->hideButtons();
  if (PartyTutorialStatus::beforeLayoutPartyRoom() && editor()->finger && !*alreadyShowMessage) {
    guide(*alreadyShowMessage);
  }
}
