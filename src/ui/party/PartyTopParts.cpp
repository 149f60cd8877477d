/*
 * Loads what the top page of a party event needs, fills its parts and connects its buttons. A page
 * waits for load and then calls open, which reads the target event; refreshCounts can run again by
 * itself when the numbers have changed. The button handlers belong to the scene but use this
 * object, so it must exist as long as they can fire.
 */
#include "ui/party/PartyTopParts.h"

#include "async/Futures.h"
#include "helper/party/PartyEventUtil.h"
#include "helper/party/PartyHelper.h"
#include "model/Master.h"
#include "model/guest/PartyEventInfoLocator.h"
#include "model/player/UserData.h"
#include "model/reward/CertInfo.h"
#include "platform/base/App.h"
#include "platform/clip/Loader.h"
#include "scenes/cert/SpecificCertScene.h"
#include "scenes/guest/event/PartyEventItemScene.h"
#include "scenes/guest/list/GuestZukanScene.h"
#include "scenes/party/top/PartyNameListScene.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/party/EventLevelComponent.h"
#include "ui/party/ExplainEventLevelTask.h"
#include "util/DisplayErrorUtil.h"
#include "util/DisplayStringUtil.h"
#include "util/TransitSceneUtil.h"
#include "util/UiLoader.h"
#include "zel/core/Director.h"
#include "zel/time/GameClock.h"

Future<Ref<Loader>> PartyTopParts::load(const Ref<PartyEventInfo>& event, const AnyFuture& more) {
  // Copies its captures, because it runs 0.1 seconds later, when the arguments that came by
  // reference may be gone.
  auto fetch = [=] {
    // The order matters: the callback below takes result 0 as the picture's loader. The other two
    // only have to finish.
    return Futures::parallel(UiLoader::loadPartyTopBg(*event), PartyHelper::loadPartyDataIfNeed(),
                             more.withoutValue());
  };
  return Futures::delayed(0.1).chain(app(), fetch).chain(app(), [](const ParallelValues& all) {
    return all.get<Ref<Loader>>(0);
  });
}

void PartyTopParts::tellNoPicture() {
  DisplayErrorUtil::show(Error("パーティートップページ画像の取得に失敗しました"));
}

Ref<EventLevelComponent> PartyTopParts::open(Scene& scene) {
  Ref<PartyEventInfo> event = PartyEventInfoLocator::targetEventInfo();
  ctfLabelLevel->setValue(event->level);
  tfDate->setText(DisplayStringUtil::date_YYYYMDHMM(event->startDate) + " 〜 " +
                  DisplayStringUtil::date_YYYYMDHMM(event->endDate));
  refreshCounts();
  btnClose->sigTouch.add(&scene, [] { TransitSceneUtil::transitShopTopScene(); });
  btnZukan->sigTouch.add(&scene, [] { Director::pushScene(classOf<GuestZukanScene>()); });
  btnItem->sigTouch.add(&scene, [] { Director::pushScene(classOf<PartyEventItemScene>()); });
  btnBonus->sigTouch.add(&scene, [this] { openCerts(); });
  btnLevelHelp->sigTouch.add(&scene, [this, &scene] {
    // Stays true from the touch until the task completes, which is after the window has been
    // removed.
    showingLevelupHelp = true;
    make<ExplainEventLevelTask>(scene)->start().then(&scene,
                                                     [this] { showingLevelupHelp = false; });
  });
  // Uses the event from the time of opening, whereas openCerts looks the target up again at each
  // touch.
  btnPartyName->sigTouch.add(&scene,
                             [event] { Director::pushScene(make<PartyNameListScene>(event)); });
  return scene.keep(
      make<EventLevelComponent>(scene, LevelComponent::Parts{ctfLevel, ctfLevelMeter, meterLevel}));
}

void PartyTopParts::refreshCounts() {
  // With 12 of 40 guests found this reads "12 / 40".
  tfGuestNum->setText(
      QString("%1 / %2").arg(PartyEventUtil::foundGuestNum()).arg(PartyEventUtil::guestTotalNum()));
  tfItemNum->setText(PartyEventItemScene::gotNumText());
}

void PartyTopParts::openCerts() const {
  Ref<PartyEventInfo> event = PartyEventInfoLocator::targetEventInfo();
  // Those of a past one as they stood when it began: most of them have ended with it.
  QDateTime date = time_ == Time::Past ? event->startDate : GameClock::now();
  ValueList certs;
  for (int id : event->certIds) {
    Ref<CertInfo> cert = Master::getCertInfoById(id);
    // Ids without a certificate in the master data are skipped, as are those that don't appear for
    // this player at the chosen date.
    if (cert && cert->isAppear(*UserData::viewer(), date)) certs.emplace_back(cert);
  }
  // Tells the player in an alert instead of opening an empty list.
  if (certs.empty()) {
    TamveloDialog::showAlert("", "このイベントに関連する賞状はありません");
    return;
  }
  Director::pushScene(classOf<SpecificCertScene>(),
                      ValueMap{{"certs", certs}, {"title", event->name + "の賞状一覧"}});
}
