/*
 * Loads animation, music and companions in parallel and then swaps itself for the working scene.
 * Each load goes through `unlessHopeless` under a key of its own, so one broken piece need not
 * hold up the rest. `onCompleteLoad` therefore has to cope with missing music and an incomplete
 * animation.
 */
#include "scenes/work/WorkLoadingScene.h"

#include "async/Futures.h"
#include "model/ContentPath.h"
#include "model/DebugConfig.h"
#include "model/itemInfo/equipment/ItemInfoCd.h"
#include "model/player/UserData.h"
#include "platform/art/Art.h"
#include "scenes/room/RoomBgmLocator.h"
#include "scenes/work/WorkingScene.h"
#include "script/ScriptHelper.h"
#include "service/LoaderService.h"
#include "service/Services.h"
#include "service/social/UserDataCache.h"
#include "util/Development.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"
#include "zel/loader/SoundLoader.h"

void TransitSceneUtil::transitWorkingScene(const Ref<WorkInfo>& info, bool isCoop) {
  if (!info) return transitErrorScene({Error::Kind::Data, "バイトの情報が見つかりません。"});
  // Rapid play opens no scene at all; it skips past the end of the job instead.
  if (DebugConfig::rapidPlay()) {
    return Development::current()->skipPast(UserData::viewer()->work.endDate,
                                            info->workMin < 30 ? 12 : 30);
  }
  replaceByLoading(make<WorkLoadingScene>(info, isCoop));
}

WorkLoadingScene::WorkLoadingScene(Ref<WorkInfo> info, bool isCoop)
    : info_(std::move(info)), isCoop_(isCoop) {
  TimeoutSec = BrokenFiles::RoundSec;
}

WorkLoadingScene::~WorkLoadingScene() = default;

AnyFuture WorkLoadingScene::load() {
  return Futures::parallel({loadAnimation(), loadMusic(), loadCompanions()});
}

AnyFuture WorkLoadingScene::loadAnimation() {
  animation_ = $loader().createLoaderByWorkInfo(*info_, isCoop_);
  return unlessHopeless(createFuture(animation_, "バイト"),
                        isCoop_ ? Piece::CoopAnimation : Piece::Animation);
}

AnyFuture WorkLoadingScene::loadMusic() {
  musicName_ = info_->bgm;
  if (musicName_.isEmpty()) {
    Ref<ItemInfoCd> cd = UserData::viewer()->equipments.cd();
    // When the CD's music is already held, nothing is loaded and `music_` stays null, so
    // `onCompleteLoad` lets it play on without a restart.
    const Ref<XSound>& held = RoomBgmLocator::bgm();
    if (!cd || (held && held->name() == cd->mp3)) return Futures::success();
    musicName_ = cd->mp3;
  }
  QString path = musicPath(musicName_);
  auto music =
      path.isEmpty()
          ? Futures::error<Ref<Sound>>({Error::Kind::Data, "there is no music " + musicName_})
          : SoundLoader::loadByPath(path);
  // `music_` is set only on success. The original future, not this continuation, is what
  // `unlessHopeless` watches.
  createFuture(music, "BGM").then(this, [this](const Ref<Sound>& sound) { music_ = sound; });
  return unlessHopeless(music, Piece::Music);
}

AnyFuture WorkLoadingScene::loadCompanions() {
  const Work& work = UserData::viewer()->work;
  std::vector<QString> ids{work.friend1, work.friend2};
  // Empty ids and users already in the cache are dropped. With one friend cached and the other id
  // empty, nothing is left to request.
  std::erase_if(ids, [](const QString& id) { return id.isEmpty() || UserDataCache::getUser(id); });
  if (!work.coop || ids.empty()) return Futures::success();
  return unlessHopeless(UserDataCache::loadUsers(ids), Piece::Companions);
}

Future<> WorkLoadingScene::unlessHopeless(const AnyFuture& loading, Piece piece) {
  constexpr int BeyondItemsAndOutings = -10'000'000;
  // Each job takes four keys in a row, one for each `Piece`. Job 7 with `Music`, which is 2, gives
  // -10,000,030, and job 8 begins at -10,000,032. A fifth piece would need a larger factor, or the
  // keys of neighbouring jobs would collide.
  int key = BeyondItemsAndOutings - 4 * info_->id - static_cast<int>(piece);
  return brokenFiles_.orElse(this, loading, key, [] {});
}

void WorkLoadingScene::onCompleteLoad() {
  // After `retry` has left for home, a load that still completes must not open the working scene.
  if (ignore_) return;
  if (music_) {
    RoomBgmLocator::disposeBgm();
    RoomBgmLocator::setBgm(make<XSound>(music_, 1, musicName_));
  }
  // A stock picture replaces an animation that did not load completely, so the next scene has
  // something to show.
  if (!animation_->isComplete()) animation_ = Loader::showing(Art::load("work/anywhere.svg"));
  Director::replaceScene(make<WorkingScene>(info_, animation_));
  ScriptHelper::enableUi();
}

bool WorkLoadingScene::retry() {
  // Set before leaving, so that a completion during the transit is already ignored.
  ignore_ = true;
  TransitSceneUtil::transitHome();
  return true;
}
