/*
 * Asks only while the strip's bonus hasn't been received; accepting opens the strip.
 */
#include "ui/popup/FourkomaPopup.h"

#include "model/player/UserData.h"
#include "scenes/fourkoma/FourkomaScene.h"
#include "zel/core/Director.h"

bool FourkomaPopup::isDue() const {
  return !UserData::viewer()->isReceivedFourkomaBonus();
}

void FourkomaPopup::accept() {
  Director::pushScene(make<FourkomaScene>());
}
