// The ways into the contest's screens.

#include "async/Futures.h"
#include "model/player/UserData.h"
#include "scenes/contest/ContestDetailScene.h"
#include "scenes/contest/ContestListScene.h"
#include "scenes/contest/ContestRandomWatchScene.h"
#include "scenes/contest/PastRoomContestTopScene.h"
#include "scenes/contest/RoomContestHelper.h"
#include "scenes/contest/RoomContestTopScene.h"
#include "service/RoomContestService.h"
#include "ui/dialog/TamveloDialog.h"
#include "util/FutureCreator.h"
#include "util/TransitSceneUtil.h"
#include "util/UiLoader.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"

// Does nothing when no contest is running. The scene replaces the current one, so its close button
// goes home, where that of the past contest's page, which is pushed below, can pop.
void TransitSceneUtil::transitContestTopScene() {
  auto contest = Master::getCurrentRoomContest();
  if (!contest) return;
  fetchAndOpen(FutureCreator::decoration(UiLoader::loadContestTopBg(*contest)),
               "画像の取得に失敗しました", [](const Ref<Loader>& background) {
                 Director::replaceScene(make<RoomContestTopScene>(background));
               });
}

// While a contest runs, `open` is called at once, before this returns. Otherwise the level only
// chooses the message: one level below NeedLevel the player reads about the level, at NeedLevel
// that no contest is on.
void TransitSceneUtil::whenContestIsOn(std::function<void()> open) {
  if (RoomContestHelper::isInPeriod()) return open();
  bool isTooEarly = UserData::viewer()->level < RoomContest::NeedLevel;
  TamveloDialog::showAlert(
      "",
      isTooEarly
          ? QString("お部屋コンテストは、レベル%1から参加できます。").arg(RoomContest::NeedLevel)
          : "いま開催中のお部屋コンテストはありません。");
}

void TransitSceneUtil::transitPastContestTopScene(const Ref<RoomContest>& contest) {
  fetchAndOpen(FutureCreator::decoration(UiLoader::loadContestTopBg(*contest, true)),
               "画像の取得に失敗しました", [contest](const Ref<Loader>& background) {
                 Director::pushScene(make<PastRoomContestTopScene>(background, contest));
               });
}

void TransitSceneUtil::pushContestListScene(const std::vector<Ref<RoomContest>>& contests) {
  Director::pushScene(make<ContestListScene>(contests));
}

// The contest is taken before the request and kept by the callback, so the theme shown is the one
// at the time of asking, even if the contest ends meanwhile.
void TransitSceneUtil::pushContestRandomWatchScene() {
  auto contest = Master::getCurrentRoomContest();
  if (!contest) return;
  HandleFutureUtil::syncNormal($roomContest().getRandomPhotos(ContestRandomWatchScene::GOAL), 30)
      .then(run(), [contest](const RoomContestService::Photos& photos) {
        // Fewer photos than GOAL are accepted, but none at all gives an alert, so the scene starts
        // with at least one.
        if (photos.empty()) return void(TamveloDialog::showAlert("", "データの取得に失敗しました"));
        Director::pushScene(make<ContestRandomWatchScene>(photos, contest->theme));
      });
}

Future<> TransitSceneUtil::pushContestDetailSceneIfNeed() {
  // The key is emptied as it is read, before the request: one link opens one photo, and a failed
  // request isn't repeated by the next call.
  QString key = std::exchange(RoomContestHelper::showPhotoKeyString, {});
  if (key.isEmpty()) return Futures::success();
  return HandleFutureUtil::syncNormal($roomContest().getRoomPhoto(key), 30)
      .chain(run(), [](const Ref<RoomPhoto>& photo) {
        // With a photo to show, the future completes only when the player comes back from the
        // detail scene, so a caller can wait for that; without a key it has succeeded already.
        Completer<> back;
        Director::pushScene(make<ContestDetailScene>(photo), {},
                            {run(), [back] { back.complete(); }});
        return back.future();
      });
}
