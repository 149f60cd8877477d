#include "ui/guide/TutorialFingerRight.h"

#include "ui/GlobalTab.h"
#include "zel/core/Director.h"

void TutorialFingerRight::pointAtFriends() {
  const GlobalTab& tab = GlobalTab::instance();
  setPosition(tab.x() - 68, tab.btnFriend->y() + 32);
  Director::topLayerSprite()->addChild(Ref(this));
}
