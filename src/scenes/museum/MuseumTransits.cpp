// The way into the museum.

#include "async/Futures.h"
#include "model/Master.h"
#include "model/player/ClientStatus.h"
#include "scenes/museum/MuseumScene.h"
#include "service/LoaderService.h"
#include "service/Services.h"
#include "service/museum/MuseumService.h"
#include "ui/toast/Toast.h"
#include "util/FutureCreator.h"
#include "util/TransitSceneUtil.h"
#include "util/waiting/BusyWait.h"
#include "zel/core/Director.h"

namespace {

/// A newer catalogue may have bonuses for what he gave before. Null when there are none.
Future<Ref<MuseumResult>> receiveOwedBonuses() {
  // With 7 stored, a catalogue of version 7 asks nothing, while version 8 sends one request.
  unsigned version = Master::versions()->itemInfoVersion;
  if (ClientStatus::instance().lastMuseumBonusCheckVersion >= version) {
    return Futures::success(Ref<MuseumResult>());
  }
  return $museum()
      .receiveBonus()
      .then(&$museum(),
            [version] {
              // Stored only after the server has answered, so a failed request is made again on
              // the next visit. The number was read before the request, so a catalogue that
              // arrives meanwhile still gets its own check.
              ClientStatus::instance().lastMuseumBonusCheckVersion = version;
              ClientStatus::instance().save();
            })
      .recover(&$museum(), [] { return Ref<MuseumResult>(); });
}

}  // namespace

void TransitSceneUtil::transitMuseumScene() {
  auto curator = FutureCreator::returnNullAtError(
      FutureCreator::loader($loader()._createLoader("app:/item/chara/metal", "clothes")));
  // Both futures turn their errors into null, so neither failure keeps the player out. Their order
  // here fixes the indices 0 and 1 below.
  BusyWait::during(Futures::parallel(curator, receiveOwedBonuses()))
      .then(run(), [](const ParallelValues& got) {
        auto clip = got.get<Ref<Loader>>(0);
        if (!clip) Toast::show("メタルぽむるの画像読み込みに失敗しました", 3);
        Director::pushScene(make<MuseumScene>(clip, got.get<Ref<MuseumResult>>(1)));
      });
}
