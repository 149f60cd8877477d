/*
 * Loads a script together with the room it plays in, and opens that room on top of the scene the
 * player came from. load() starts all files at once and keeps them in members, and
 * onCompleteLoad() packs them into the parameters of the script's scene. All failures end in
 * giveUpWith(), which goes back to the scene below.
 */
#include "scenes/home/RunScriptLoadingScene.h"

#include "model/ContentPath.h"
#include "model/itemInfo/equipment/ItemInfoCd.h"
#include "model/itemInfo/equipment/ItemInfoClothes.h"
#include "model/player/UserData.h"
#include "scenes/home/RunScriptScene.h"
#include "scenes/room/RoomBgmLocator.h"
#include "scenes/room/deco/RoomViewHelper.h"
#include "script/ScriptHelper.h"
#include "script/ScriptLoader.h"
#include "service/LoaderService.h"
#include "ui/dialog/TamveloDialog.h"
#include "util/DisplayErrorUtil.h"
#include "util/ParallelResultUtil.h"
#include "util/TransitSceneUtil.h"
#include "zel/loader/SoundLoader.h"

void TransitSceneUtil::transitRunScriptScene(const QString& scriptUrl, const QString& wallAndFloor,
                                             const QString& table, const QString& obj,
                                             const QString& clothes, const QString& bgm) {
  // Shut off before the files load; on failure giveUpWith() opens it again.
  ScriptHelper::disableUi();
  Director::pushScene(make<RunScriptLoadingScene>(
      RunScriptLoadingScene::Request{scriptUrl, wallAndFloor, table, obj, clothes, bgm}));
}

RunScriptLoadingScene::RunScriptLoadingScene(Request request) : request_(std::move(request)) {}
RunScriptLoadingScene::~RunScriptLoadingScene() = default;

AnyFuture RunScriptLoadingScene::load() {
  sigMAXRetry.add(this, [this] { giveUpWith("", "読み込みに失敗しました。"); });
  std::vector<AnyFuture> futures;
  // Adds the file to those waited for and hands the loader back, so it can be stored before it has
  // finished.
  auto await = [&](const Ref<Loader>& loader, const char* typeName) {
    futures.push_back(createFuture(loader, typeName));
    return loader;
  };
  auto resource = [](const QString& name) {
    return $loader().createLoaderByUrl(contentPath("/script/resources/", name, ".svg"));
  };
  const Equipments& worn = UserData::viewer()->equipments;
  wallAndFloor_ = await(resource(request_.wallAndFloor), "背景");
  // Without a name an empty loader stands in, which isn't waited for, so the parameters never
  // carry null.
  table_ = request_.table.isEmpty() ? make<Loader>() : await(resource(request_.table), "テーブル");
  obj_ = request_.obj.isEmpty() ? make<Loader>() : await(resource(request_.obj), "もの");
  // Clothes fall back to what the player wears, not to nothing as table and object do.
  clothes_ = await(request_.clothes.isEmpty() ? $loader().createLoader(worn.clothes())
                                              : resource(request_.clothes),
                   "きせかえ");

  // Noted before `bgm` is overwritten below, as it decides how the name is read: the player's own
  // music is loaded as it stands, a requested one from the content path.
  bool isOwnMusic = request_.bgm.isEmpty();
  if (isOwnMusic && worn.cd()) request_.bgm = worn.cd()->mp3;
  auto music = isOwnMusic
                   ? SoundLoader::load(request_.bgm)
                   : SoundLoader::loadByPath(contentPath("/item/bgm/", request_.bgm, ".mp3"));
  futures.push_back(
      createFuture(music, "BGM").then(this, [this](const Ref<Sound>& sound) { music_ = sound; }));
  futures.push_back(ScriptLoader::load(request_.scriptUrl).then(this, [this](const Ref<Script>& s) {
    script_ = s;
  }));
  return Futures::parallel(std::move(futures));
}

void RunScriptLoadingScene::onCompleteLoad() {
  // The alert is already up and will pop the scene, so the room mustn't open beneath it.
  if (hasGivenUp_) return;
  auto params = make<RoomParams>();
  params->wallAndFloor = RoomViewHelper::createWallAndFloorBitmap(wallAndFloor_, nullptr);
  // Only after the bitmap has been made from it.
  wallAndFloor_->unload();
  params->table = table_;
  params->obj = obj_;
  params->clothes = clothes_;
  params->script = {script_};
  RoomBgmLocator::setBgm(make<XSound>(music_, 1, request_.bgm));
  // The stack is kept, so that the scene below is still there to return to.
  Director::replaceSceneWithoutClearStack(make<RunScriptScene>(), params);
}

void RunScriptLoadingScene::handlePararellError(const std::vector<Ref<ParallelResult>>& results) {
  giveUpWith("エラー", ParallelResultUtil::toString(results));
}

void RunScriptLoadingScene::handleError(const Error& error) {
  giveUpWith("エラー", DisplayErrorUtil::toString(error));
}

void RunScriptLoadingScene::giveUpWith(const QString& title, const QString& message) {
  // Retries running out and an error may both report. Only the first gets an alert, since a second
  // popScene() would take away the scene below too.
  if (std::exchange(hasGivenUp_, true)) return;
  TamveloDialog::showAlert(title, message).then(this, [] {
    ScriptHelper::enableUi();
    Director::popScene();
  });
}
