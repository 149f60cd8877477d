/*
 * Answers the navigation bar's questions from the player's data and the running scene, and carries
 * out its moves. The present place is stored nowhere here: `go` brings up a scene, and `isAt`
 * later works the place out from the type of the scene that runs. Player data is read afresh at
 * each call, so the answers follow its changes.
 */
#include "app/TabPlaces.h"

#include "model/ClientFlagId.h"
#include "model/ClientStatus.h"
#include "model/UserData.h"
#include "scenes/etc/EtcScene.h"
#include "scenes/room/PlainRoomScene.h"
#include "ui/dialog/TamveloDialog.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"

namespace {

using Place = GlobalTabGame::Place;

// Shop, friends and nademawari share this class, so only the place kept in it lets `isAt` tell
// them apart.
class PlacePage : public PlainPage {
 public:
  PlacePage(QString title, Place place) : PlainPage(std::move(title)), place(place) {}
  bool globalTabVisibleOnNarrowScreen() const override { return true; }

  const Place place;
};

void open(const QString& title, Place place) {
  Director::replaceScene(make<PlacePage>(title, place));
}

}  // namespace

bool TabPlaces::isEnableNademawari() const {
  // From level 3 on the flag no longer matters; below that it alone decides.
  return UserData::viewer()->level >= 3 ||
         ClientStatus::instance().flags[ClientFlagId::COMPLETE_TEKI_TUTORIAL];
}

bool TabPlaces::isAt(Place place) const {
  Ref<Scene> scene = Director::runningScene();
  if (auto page = scene.as<PlacePage>()) return page->place == place;
  return (place == Place::Home && scene.as<PlainRoomScene>()) ||
         (place == Place::Etc && scene.as<EtcScene>());
}

void TabPlaces::go(Place place) {
  switch (place) {
    case Place::Home:
      return TransitSceneUtil::transitHome();
    case Place::Shop:
      return open("おみせ", place);
    case Place::Friend:
      return open("ともだち", place);
    case Place::Nademawari:
      return open("なでまわり", place);
    case Place::Etc:
      return Director::replaceScene(make<EtcScene>());
  }
}

bool TabPlaces::hasStrokePower() const {
  const auto& player = UserData::viewer();
  return player->strokePower + player->strokePowerEx > 0;
}

void TabPlaces::showAlert(const QString& title, const QString& message) {
  TamveloDialog::showAlert(title, message);
}

bool TabPlaces::isMakeItemEnd() const {
  const auto& player = UserData::viewer();
  return player->isMaking() && player->makeItem.isEnd();
}

bool TabPlaces::isFreeTravel() const {
  const auto& player = UserData::viewer();
  // An empty id rules free travel out before the other two conditions are asked.
  return !player->id.isEmpty() && (player->enableFreeTravel || player->isAvailableFreeTravel());
}
