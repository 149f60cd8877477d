/*
 * Loads the viewer's own room and then replaces itself with NoCharaRoomScene, with the UI enabled
 * again.
 */
#include "scenes/home/away/NoCharaRoomLoadingScene.h"

#include "model/player/UserData.h"
#include "scenes/home/away/NoCharaRoomScene.h"
#include "script/ScriptHelper.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"

void TransitSceneUtil::transitNoCharaRoom() {
  replaceByLoading(make<NoCharaRoomLoadingScene>(), {}, Retries::Anew);
}

Ref<UserData> NoCharaRoomLoadingScene::userData() const {
  return UserData::viewer();
}

void NoCharaRoomLoadingScene::transitScene(const Ref<RoomParams>& params) {
  ScriptHelper::enableUi();
  Director::replaceScene(classOf<NoCharaRoomScene>(), params);
}

// A retry doesn't load again in this scene: it sets ignore here first and then starts a new
// loading scene.
bool NoCharaRoomLoadingScene::retry() {
  ignore = true;
  TransitSceneUtil::transitNoCharaRoom();
  return true;
}
