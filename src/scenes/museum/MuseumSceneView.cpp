/*
 * Prepares the parts of the entrance hall and switches them in groups. `setUp` collects the tabs
 * and hides what belongs to the modes, which later show their own parts through `showGroup` and
 * the other setters. Visibility and touch areas are separate states here, so `showGroup` and
 * `hideTabs` deal with both.
 */
#include "scenes/museum/MuseumSceneView.h"

#include "model/player/UserData.h"

void MuseumSceneView::setUp() {
  ViewOf::setUp();
  // Tab n of the drawing lands at index n - 1, so `btn1` is `tabs[0]` and `btn5` is `tabs[4]`.
  for (int i = 1; i <= 5; ++i) tabs.push_back(find<TabButton>(QString("btn%1").arg(i)));
  for (auto* group : {&point_header, &top_buttons, &material_header, &multi_buttons}) {
    (*group)->setVisible(false);
  }
  btnReturn->setVisible(false);
  text_no_item->setVisible(false);
  setShelvesVisible(false);
  hideTabs();
  hideSerifu();
}

void MuseumSceneView::showGroup(Container& group, bool visible) {
  group.setVisible(visible);
  // Looks at direct children only; a button nested deeper keeps the touch area it had.
  for (const Ref<Node>& child : group.children()) {
    if (auto button = child.as<TmButton>()) button->refreshTouchArea();
  }
}

void MuseumSceneView::showPoints(const UserData& player) {
  ctfTolmi->setValue(player.tolmi);
  ctfKmoney->setValue(player.kmoney);
  ctfFriendPoint->setValue(player.friendPoint);
  ctfMile->setValue(player.mile);
  tfNum->setText(QString("%1 / %2").arg(player.hasMaterialNum()).arg(player.maxMaterialNum));
}

void MuseumSceneView::setShelvesVisible(bool visible) {
  shelves->setVisible(visible);
  cursorLeft->setVisible(visible);
  cursorRight->setVisible(visible);
  tfPage->setVisible(visible);
}

void MuseumSceneView::hideTabs() {
  for (const Ref<TabButton>& tab : tabs) {
    tab->setVisible(false);
    tab->removeTouchArea();
    tab->deactivate();
  }
}

void MuseumSceneView::setSideTouchable(bool touchable) {
  // The flags are for when the screen comes back to the stage with the panel open.
  for (const Ref<TabButton>& tab : tabs) {
    tab->isEnable = touchable;
    touchable ? tab->addTouchArea() : tab->removeTouchArea();
  }
  // The opposite sense of the tabs' `isEnable`: with `touchable` false, this is true and theirs is
  // false.
  btnReturn->isDisabled = !touchable;
  touchable ? btnReturn->addTouchArea() : btnReturn->removeTouchArea();
}
