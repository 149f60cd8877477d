/*
 * Gathers all that a story needs into `params_` and hands it to the story's scene. The
 * constructors choose the materials, `load` fetches pictures, clothes and script side by side,
 * `preparations` bakes the hall, and `onCompleteLoad` changes scenes. Each failure ends in
 * `goBack`, whose flag turns the later steps into no-ops.
 */
#include "scenes/museum/MuseumScriptLoadingScene.h"

#include "model/itemInfo/equipment/ItemInfoClothes.h"
#include "model/player/UserData.h"
#include "script/ScriptLoader.h"
#include "service/LoaderService.h"
#include "service/Services.h"
#include "ui/dialog/TamveloDialog.h"
#include "util/DisplayErrorUtil.h"
#include "zel/core/Director.h"

MuseumScriptLoadingScene::MuseumScriptLoadingScene(Ref<MuseumScript> story)
    : story_(std::move(story)) {
  // Set in this constructor alone, which is why a replay reports nothing.
  params_.toReport = story_;
  params_.materials = MuseumHall::chooseMaterials(*story_);
}

MuseumScriptLoadingScene::MuseumScriptLoadingScene(const MuseumViewedScript& viewed)
    : story_(viewed.script()) {
  // The recorded ids serve only when the story names no needed items; otherwise the choice is made
  // from the story again.
  params_.materials =
      story_->needItems.empty() ? viewed.itemIds : MuseumHall::chooseMaterials(*story_);
}

AnyFuture MuseumScriptLoadingScene::load() {
  sigMAXRetry.add(this, [this] { goBack("", "読み込みに失敗しました。"); });
  hall_ = make<MuseumHall>(params_.materials);
  std::vector<AnyFuture> loads = hall_->load();
  params_.clothes = $loader().createLoader(UserData::viewer()->equipments.clothes());
  loads.push_back(createFuture(params_.clothes, "きせかえ"));
  // The list gets the future after `then`, so `params_.script` is set before the parallel load
  // counts as complete.
  loads.push_back(
      ScriptLoader::load(story_->scriptPath()).then(this, [this](const Ref<Script>& script) {
        params_.script = script;
      }));
  return Futures::parallel(std::move(loads));
}

LoadingBaseScene::Steps MuseumScriptLoadingScene::preparations() {
  return {[this] {
    if (!isGoingBack_) params_.hall = hall_->bake();
  }};
}

void MuseumScriptLoadingScene::onCompleteLoad() {
  if (isGoingBack_) return;
  // Empties `params_`, so nothing here may read it afterwards. Replacing this scene lets the
  // story's own pop lead to the screen beneath.
  Director::replaceSceneWithoutClearStack(make<MuseumScriptScene>(std::move(params_)));
}

void MuseumScriptLoadingScene::handlePararellError(
    const std::vector<Ref<ParallelResult>>& results) {
  for (const Ref<ParallelResult>& result : results) {
    if (result->isError()) return handleError(result->error());
  }
}

void MuseumScriptLoadingScene::handleError(const Error& error) {
  goBack("エラー", DisplayErrorUtil::toString(error));
}

void MuseumScriptLoadingScene::goBack(const QString& title, const QString& message) {
  // The first failure wins. If the retries run out after an error was shown, there is no second
  // alert and no second pop.
  if (std::exchange(isGoingBack_, true)) return;
  TamveloDialog::showAlert(title, message).then(this, [] { Director::popScene(); });
}
