/*
 * Loads the picture of the account's person and shows it only if it answers the latest request.
 */
#include "scenes/etc/account/OwnProfileImage.h"

#include "helper/player/ProfileImageHelper.h"
#include "scenes/etc/account/Account.h"
#include "zel/core/Scene.h"

void OwnProfileImage::setUp() {
  Container::setUp();
  setName("profileImage");
  load(false);
}

void OwnProfileImage::load(bool noCache) {
  removeAllChildren();
  ProfileImageHelper::getProfileImage(Account::person()->id, false, noCache)
      .then(this, [this, request = ++lastRequest_](const Ref<Node>& picture) {
        // With two requests under way the counter is 2, so the answer to request 1 is dropped.
        if (request != lastRequest_ || !isOnStage() || !scene_->isActive()) return;
        picture->setWidth(66);
        picture->setHeight(66);
        addChild(picture);
      });
}
