/*
 * Lists the held materials in the grid and gives away one at a time. A donation asks first, then
 * runs a script if one is due, and only after that redraws the list, closes the panel and lets the
 * curator give thanks. The button for giving several switches to SelectMultiHasItemMode, which
 * leads back here.
 */
#include "scenes/museum/modes/SelectHasItemMode.h"

#include "helper/item/MaterialCapacity.h"
#include "model/player/UserData.h"
#include "scenes/museum/MuseumCharaSerifuHolder.h"
#include "scenes/museum/modes/SelectMultiHasItemMode.h"
#include "service/Services.h"
#include "service/activity/AtelierService.h"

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
  // Whether the list is empty is noted right after showHeld filled it, not when the delay ends.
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
}

void SelectHasItemMode::donate() {
  // The id is copied before the question, so the thanks name the piece given even if the selection
  // has changed by then.
  int id = scene_.selectedInfo()->id;
  MuseumHelper::confirmAndDonateSingleMaterials(id, Ref(&scene_)).then(this, [=, this](bool given) {
    if (!given) return;
    scene_.runScriptIfNeed().then(this, [=, this] {
      // The script may have led to another mode; then the grid and the panel are left alone.
      if (!scene_.isIn<SelectHasItemMode>()) return;
      showHeld(scene_.curPage());
      scene_.closeInfoPanel().then(this, [=, this] { scene_.thanksMetal({id}); });
    });
  });
}

void SelectHasItemMode::askToExpand() {
  MaterialCapacity::offer(this, scene_, scene_.bgm(), [] {});
}
