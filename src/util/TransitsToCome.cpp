// The entries of `TransitSceneUtil` whose screens aren't built yet. Whoever brings a screen moves
// its entry into the feature's folder.

#include "model/Campaign.h"
#include "scenes/common/PlainPage.h"
#include "scenes/room/PlainRoomScene.h"
#include "scenes/shop/ShopTopScene.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"

// To come.
void TransitSceneUtil::transitHome() {
  Director::replaceScene(classOf<PlainRoomScene>());
}

// To come.
void TransitSceneUtil::transitDirectRoomAccess() {
  directRoomAccessId.clear();
  transitHome();
}

// To come.
void TransitSceneUtil::transitShopTopScene() {
  Director::replaceScene(make<ShopTopScene>());
}

// To come.
void TransitSceneUtil::transitNademawari() {
  Director::replaceScene(make<PlainPlace>("なでまわり"));
}

// To come.
void TransitSceneUtil::transitCollabTopScene(const Ref<CollabInfo>& collab) {
  Director::pushScene(make<PlainPage>(collab->name));
}
