/*
 * Runs the museum's top menu. `setUp` connects the buttons: two change the mode, others open a
 * window over the museum, and certificates and memories are scenes of their own, pushed through
 * `visit`. The curator greets on entering the mode and again after such a visit.
 */
#include "scenes/museum/modes/MuseumTopMode.h"

#include "helper/reward/CertUtil.h"
#include "model/Master.h"
#include "model/itemInfo/ItemInfoMaterial.h"
#include "scenes/cert/SpecificCertScene.h"
#include "scenes/museum/MuseumCharaSerifuHolder.h"
#include "scenes/museum/MuseumOmoideScene.h"
#include "scenes/museum/modes/SelectDonatedItemMode.h"
#include "scenes/museum/modes/SelectHasItemMode.h"
#include "task/ShowSelectCaseTask.h"
#include "ui/dialog/TamveloDialog.h"

void MuseumTopMode::setUp() {
  view().btnDonate->sigTouch.add(this, [this] { scene_.changeMode<SelectHasItemMode>(); });
  view().btnWatch->sigTouch.add(this, [this] { scene_.changeMode<SelectDonatedItemMode>(); });
  view().btnHelp->sigTouch.add(this, [this] { scene_.showHelp(/*needWatchAllPage=*/false); });
  view().btnCert->sigTouch.add(this, &MuseumTopMode::showCerts);
  view().btnOmoide->sigTouch.add(this, [this] { visit(make<MuseumOmoideScene>()); });
  view().btnCase->sigTouch.add(this, [this] {
    constexpr int SampleMaterial = 15000;
    auto sample = Master::getItemInfoById(SampleMaterial).as<ItemInfoMaterial>();
    make<ShowSelectCaseTask>(Ref(&scene_), sample, /*notUsable=*/true)->start();
  });
}

void MuseumTopMode::enterMode() {
  MuseumSceneView::showGroup(*view().top_buttons, true);
  view().point_header->setVisible(true);
  greet();
}

void MuseumTopMode::exitMode() {
  MuseumSceneView::showGroup(*view().top_buttons, false);
  view().point_header->setVisible(false);
  // Undoes what `greet` began; the bubble belongs to the scene's view and would otherwise stay in
  // the next mode.
  scene_.actionMetal("stop_front");
  view().hideSerifu();
}

void MuseumTopMode::greet() {
  scene_.delay(this, LineDelay, [this] {
    // The player may have changed the mode during the delay. `exitMode` has then already hidden
    // the bubble, and a late greeting would bring it back over the other mode.
    if (!scene_.isIn<MuseumTopMode>()) return;
    scene_.actionMetal("hee");
    view().showSerifu(MuseumCharaSerifuHolder::choiceAtTop());
  });
}

void MuseumTopMode::showCerts() {
  const UserData& player = *UserData::viewer();
  auto certs =
      CertUtil::getCertsByCategory(CertCategory::MUSEUM, Master::findAppearedCertInfo(player));
  // Without a certificate to list, the alert takes the place of the scene.
  if (certs.empty()) {
    TamveloDialog::showAlert("", "関連する賞状はありません");
    return;
  }
  int kinds = player.getDonationTypeNum(ItemInfoMaterial::TYPE_NORMAL);
  visit(make<SpecificCertScene>(),
        ValueMap{{"certs", ValueList(certs.begin(), certs.end())},
                 {"title", "そざい博物館の賞状一覧"},
                 {"sub_title", QString("寄贈した通常そざい: %1種類").arg(kinds)},
                 {"hide_kingpoint", true}});
}

void MuseumTopMode::visit(SceneEgg scene, Value data) {
  // Connected before the push, so that it catches this very departure, and only once, as each
  // visit connects it anew.
  scene_.sigSceneDeactive.addOnce(this, [this] { view().hideSerifu(); });
  // The mode stays the same during a visit, so `enterMode` isn't called on the return; the
  // callback greets in its place.
  Director::pushScene(std::move(scene), std::move(data), {this, [this] { greet(); }});
}
