/*
 * Builds a companion's face image and hearts, either straight into a card's named containers or as
 * the values of one row in a picker's list. Both ways get the face from one helper that accepts a
 * missing player. A picker that has nothing to offer is made to say so and close itself.
 */
#include "helper/companion/CompanionDisplay.h"

#include "helper/player/ProfileImageHelper.h"
#include "model/player/UserData.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/parts/ProfileImageSprite.h"
#include "ui/status/FavoComponentCreator.h"
#include "zel/core/Director.h"
#include "zel/core/Scene.h"

namespace {

// Without a user the image gets an empty person id and no friend mark; the && keeps user->id from
// being read then.
auto companionFace(const Ref<UserData>& user, int size) {
  return ProfileImageHelper::createProfileImage(
      user ? user->personId : QString(), size,
      {.friendMark = user && UserData::viewer()->isFriend(user->id)});
}

}  // namespace

void CompanionDisplay::showOnCard(Container& card, const Ref<UserData>& user, int faceSize) {
  auto put = [&card](const char* name, const Ref<Node>& content) {
    auto place = card.find<Container>(name);
    for (const Ref<Node>& old : place->children()) old->dispose();
    place->removeAllChildren();
    place->addChild(content);
  };
  auto face = companionFace(user, faceSize);
  face->autoDispose = false;  // it leaves the stage for as long as the picker is open
  put("face", face);
  put("hearts", FavoComponentCreator::create(user));
}

// Unlike showOnCard, this needs a user: userName is read without a null test.
ValueMap CompanionDisplay::row(const Ref<UserData>& user, int faceSize) {
  return {{"face", companionFace(user, faceSize)},
          {"name", user->userName},
          {"hearts", FavoComponentCreator::create(user)},
          {"user", user}};
}

void CompanionDisplay::closeEmptyPicker(Scene& picker) {
  // The alert waits until the scene is active, and the pop waits for the alert. popScene names no
  // scene, so the picker must be the current one by then.
  picker.sigSceneActive.addOnce(&picker, [&picker] {
    TamveloDialog::showAlert("", "選択できる同行者候補がいません。").then(&picker, [] {
      Director::popScene();
    });
  });
}
