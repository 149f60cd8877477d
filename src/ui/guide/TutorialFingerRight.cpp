/*
 * Keeps the hand beside the friends' button by placing it again at each resize of the stage.
 */
#include "ui/guide/TutorialFingerRight.h"

#include "platform/stage/Stage.h"
#include "ui/GlobalTab.h"
#include "zel/core/Director.h"

void TutorialFingerRight::pointAtFriends() {
  place();
  Stage::get().sigResized.add(this, &TutorialFingerRight::place);
  Director::topLayerSprite()->addChild(Ref(this));
}

void TutorialFingerRight::place() {
  const GlobalTab& tab = GlobalTab::instance();
  // The tip at (68, 20) thus lands on `tab.x()`.
  setPosition(tab.x() - 68, tab.btnFriend->y() + 32);
}
