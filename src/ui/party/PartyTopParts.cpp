#include "ui/party/PartyTopParts.h"

#include "async/Futures.h"
#include "helper/party/PartyEventUtil.h"
#include "helper/party/PartyHelper.h"
#include "model/CertInfo.h"
#include "model/Master.h"
#include "model/UserData.h"
#include "model/guest/PartyEventInfoLocator.h"
#include "platform/base/App.h"
#include "platform/clip/Loader.h"
#include "scenes/cert/SpecificCertScene.h"
#include "scenes/guest/event/PartyEventItemScene.h"
#include "scenes/guest/list/GuestZukanScene.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/party/EventLevelComponent.h"
#include "ui/party/ExplainEventLevelTask.h"
#include "util/DisplayErrorUtil.h"
#include "util/DisplayStringUtil.h"
#include "util/TransitSceneUtil.h"
#include "util/UiLoader.h"
#include "zel/core/Director.h"

Future<Ref<Loader>> PartyTopParts::load(const Ref<PartyEventInfo>& event, const AnyFuture& more) {
  auto fetch = [=] {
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
  btnBonus->sigTouch.add(&scene, [] { openCerts(); });
  btnLevelHelp->sigTouch.add(&scene, [&scene] { make<ExplainEventLevelTask>(scene)->start(); });
  return scene.keep(
      make<EventLevelComponent>(scene, LevelComponent::Parts{ctfLevel, ctfLevelMeter, meterLevel}));
}

void PartyTopParts::refreshCounts() {
  tfGuestNum->setText(
      QString("%1 / %2").arg(PartyEventUtil::foundGuestNum()).arg(PartyEventUtil::guestTotalNum()));
  tfItemNum->setText(PartyEventItemScene::gotNumText());
}

void PartyTopParts::openCerts() {
  Ref<PartyEventInfo> event = PartyEventInfoLocator::targetEventInfo();
  ValueList certs;
  for (int id : event->certIds) {
    // As they stood when it began: most of them have ended with it.
    Ref<CertInfo> cert = Master::getCertInfoById(id);
    if (cert && cert->isAppear(*UserData::viewer(), event->startDate)) certs.emplace_back(cert);
  }
  if (certs.empty()) {
    TamveloDialog::showAlert("", "このイベントに関連する賞状はありません");
    return;
  }
  Director::pushScene(classOf<SpecificCertScene>(),
                      ValueMap{{"certs", certs}, {"title", event->name + "の賞状一覧"}});
}
