// The way into the museum.

#include "model/Master.h"
#include "model/player/ClientStatus.h"
#include "scenes/museum/MuseumScene.h"
#include "service/LoaderService.h"
#include "service/Services.h"
#include "service/museum/MuseumService.h"
#include "ui/toast/Toast.h"
#include "util/FutureCreator.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"
#include "zel/display/LoadingIconWithDark.h"

void TransitSceneUtil::transitMuseumScene() {
  auto open = [](const Ref<Loader>& curator, const Ref<MuseumResult>& owed) {
    LoadingIconWithDark::hide();
    Director::pushScene(make<MuseumScene>(curator, owed));
  };
  // A newer catalogue may have bonuses for what he gave before.
  auto askForBonuses = [open](const Ref<Loader>& curator) {
    unsigned version = Master::versions()->itemInfoVersion;
    if (ClientStatus::instance().lastMuseumBonusCheckVersion >= version) {
      return open(curator, nullptr);
    }
    $museum().receiveBonus().then(
        hub(),
        [=](const Ref<MuseumResult>& owed) {
          ClientStatus::instance().lastMuseumBonusCheckVersion = version;
          ClientStatus::instance().save();
          open(curator, owed);
        },
        [=] { open(curator, nullptr); });
  };
  LoadingIconWithDark::show(60);
  FutureCreator::loader($loader()._createLoader("app:/item/chara/metal", "clothes"))
      .then(hub(), askForBonuses, [open] {
        Toast::show("メタルぽむるの画像読み込みに失敗しました", 3);
        open(nullptr, nullptr);
      });
}
