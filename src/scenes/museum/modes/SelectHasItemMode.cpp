#include "scenes/museum/modes/SelectHasItemMode.h"

#include "model/Master.h"
#include "model/player/UserData.h"
#include "scenes/museum/MuseumCharaSerifuHolder.h"
#include "scenes/museum/modes/SelectMultiHasItemMode.h"
#include "service/Services.h"
#include "service/activity/AtelierService.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/parts/Toast.h"
#include "ui/window/OutOfKMoneyWindow.h"
#include "util/HandleFutureUtil.h"
#include "util/TransitSceneUtil.h"

void SelectHasItemMode::setUp() {
  scene_.sigDonate.add(this, &SelectHasItemMode::donate);
  view().btnWakuAdd->sigTouch.add(this, &SelectHasItemMode::askToExpand);
  view().btnMatometeDonate->sigTouch.add(this, [this] {
    scene_.closeInfoPanel();
    scene_.changeMode<SelectMultiHasItemMode>();
  });
}

void SelectHasItemMode::enterMode() {
  MuseumSceneView::showGroup(*view().material_header, true);
  view().btnWakuAdd->setVisible(true);
  view().btnMatometeDonate->setVisible(true);
  view().tfSelectedNum->setVisible(false);
  view().btnAddKMoney->setVisible(false);
  view().btnReturn->setVisible(true);
  showHeld(0);
  scene_.setGridVisible(true);
  scene_.delay(this, LineDelay, [this, isEmpty = scene_.datas().empty()] {
    scene_.actionMetal(isEmpty ? "stop_front" : "stop_right");
    view().showSerifu(isEmpty ? MuseumCharaSerifuHolder::NO_HAS_MATERIAL
                              : MuseumCharaSerifuHolder::choiceAtDonationList());
  });
}

void SelectHasItemMode::exitMode() {
  MuseumSceneView::showGroup(*view().material_header, false);
  view().btnReturn->setVisible(false);
  view().btnAddKMoney->setVisible(true);
  scene_.setGridVisible(false);
}

void SelectHasItemMode::showHeld(int page) {
  scene_.refreshItemIconButtons(MuseumHelper::getHasMaterialArray(), page);
  showCapacity();
}

void SelectHasItemMode::showCapacity() {
  const UserData& player = *UserData::viewer();
  view().tfNum->setText(QString("%1 / %2").arg(player.hasMaterialNum()).arg(player.maxMaterialNum));
}

void SelectHasItemMode::donate() {
  int id = scene_.selectedInfo()->id;
  MuseumHelper::confirmAndDonateSingleMaterials(id, Ref(&scene_)).then(this, [=, this](bool given) {
    if (!given) return;
    scene_.runScriptIfNeed().then(this, [=, this] {
      if (!scene_.isIn<SelectHasItemMode>()) return;
      showHeld(scene_.curPage());
      scene_.closeInfoPanel().then(this, [=, this] { scene_.thanksMetal({id}); });
    });
  });
}

void SelectHasItemMode::askToExpand() {
  constexpr int FirstPrice = 10;
  const UserData& player = *UserData::viewer();
  if (int cap = Master::versions()->maxMaterialNum; player.maxMaterialNum >= cap) {
    TamveloDialog::showAlert(
        "", QString("素材の所持枠は%1個が上限です。これ以上、増やすことはできません。").arg(cap));
    return;
  }
  int cost = Master::versions()->expandMaxMaterialNumCost();
  bool isFirst = !player.isExpandMaxMaterialNum();
  QString question = isFirst ? "%1Kマネーで所持枠を5個増やすことができます。\n"
                               "初回のみ10Kマネーで増やすことができますが、増やしますか？\n"
                               "（所持Kマネー:%2K）"
                             : "%1Kマネーで所持枠を5個増やしますか？\n（所持Kマネー:%2K）";
  TamveloDialog::showQuestionDialog("所持枠の拡張", question.arg(cost).arg(player.kmoney))
      .then(this, [this, price = isFirst ? FirstPrice : cost](bool yes) {
        if (!yes) return;
        if (UserData::viewer()->kmoney >= price) return expand();
        OutOfKMoneyWindow::show(Ref(&scene_), price, scene_.bgm());
      });
}

void SelectHasItemMode::expand() {
  HandleFutureUtil::syncNoTimeout($atelier().expandMaxMaterialNum())
      .then(
          this,
          [this] {
            Toast::show(QString("所持枠が%1個になりました").arg(UserData::viewer()->maxMaterialNum),
                        2);
            showCapacity();
          },
          [](const Error& error) { TransitSceneUtil::transitErrorScene(error); });
}
