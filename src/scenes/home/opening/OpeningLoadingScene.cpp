/*
 * Sets up the room that the opening is played in: the viewer's own record and equipment, with
 * another wall, floor and table, an empty layout, and at most one script. It then hands the
 * finished params on to OpeningScene.
 */
#include "scenes/home/opening/OpeningLoadingScene.h"

#include "helper/player/TutorialStatus.h"
#include "scenes/home/opening/OpeningScene.h"
#include "script/ScriptHelper.h"
#include "script/scripts/TutorialScripts.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"

void TransitSceneUtil::openOpeningRoom() {
  replaceByLoading(classOf<OpeningLoadingScene>());
}

Ref<UserData> OpeningLoadingScene::userData() const {
  return UserData::viewer();
}

Equipments OpeningLoadingScene::equipments() const {
  constexpr int WhiteWall = 4050, WhiteFloor = 3048, NoTable = 5000;
  // A copy, so that the three ids below change this room alone and the player's record keeps its
  // own.
  Equipments bare = userData()->equipments;
  bare.wallId = WhiteWall;
  bare.floorId = WhiteFloor;
  bare.tableId = NoTable;
  return bare;
}

DecoLayout OpeningLoadingScene::decoLayout() const {
  return {};
}

bool OpeningLoadingScene::retry() {
  ignore = true;
  TransitSceneUtil::transitHome();
  return true;
}

std::vector<Ref<Script>> OpeningLoadingScene::getScripts() {
  // Someone who comes back with the talk behind him gets no script, so it isn't told twice.
  if (TutorialStatus::due() > TutorialStep::FirstTalk) return {};
  return {TutorialScripts::firstTalk01()};
}

void OpeningLoadingScene::transitScene(const Ref<RoomParams>& params) {
  ignore = true;
  ScriptHelper::disableUi();
  Director::replaceScene(classOf<OpeningScene>(), params);
}
