/*
 * Runs the care menu of a room that has no creature to care for. Of the care buttons, items and
 * decorating stay enabled. Items open a balloon with a further choice, or lead straight to the
 * item list when the player can't use decorations yet. What he picks there comes back to
 * preview(), which shows it in this room.
 */
#include "scenes/home/away/NoCharaMenuMode.h"

#include "helper/player/TutorialStatus.h"
#include "platform/art/Art.h"
#include "scenes/home/care/MenuHelper.h"
#include "scenes/room/RoomBaseScene.h"
#include "scenes/room/modes/ModeHolder.h"
#include "scenes/room/modes/ScrollMode.h"
#include "scenes/select/SelectItemScene.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"
#include "zel/screen/ScreenResolutionUtil.h"

void NoCharaMenuMode::setUp() {
  MenuModeView::setUp();
  for (TmButton* button : careButtons()) {
    button->setEnabled(button == btnItem.get() || button == btnDeco.get());
  }
  btnItem->sigTouch.add(this, [this] {
    UserData::viewer()->enableDecoItem() ? showBalloon(!itemFukidashi->visible())
                                         : transitItemScene();
  });
  btnDeco->sigTouch.add(this, [] { TransitSceneUtil::transitLayoutDecoItemScene(); });
  btnNormal->sigTouch.add(this, &NoCharaMenuMode::transitItemScene);
  MenuHelper::connectItemLists(*this);

  scrollButton = addChild(Art::make<TmButton>("home/free_mode.svg#btnScroll"));
  scrollButton->setPosition(770, 28);
  ScreenResolutionUtil::keepToEdge(*scrollButton, 1);
  // The button needs both a finished tutorial and a screen that allows scrolling.
  ScreenResolutionUtil::keepFitted(*scrollButton, [this] {
    scrollButton->setVisible(TutorialStatus::completeAll() && ScreenResolutionUtil::enableScroll());
  });
  scrollButton->sigTouch.add(this, [this] { room()->changeMode(ModeHolder::get<ScrollMode>()); });
}

void NoCharaMenuMode::enterMode() {
  TouchManager::setEnableTouchArea(true);
  showBalloon(false);
}

// The touch areas are refreshed after the balloon has changed its visibility, so that they are
// worked out from the new state.
void NoCharaMenuMode::showBalloon(bool shown) {
  itemFukidashi->setVisible(shown);
  for (TmButton* button : balloonButtons()) button->refreshTouchArea();
}

void NoCharaMenuMode::transitItemScene() {
  Director::pushScene(make<SelectItemScene>(/*disableClothes=*/true), {},
                      {this, &NoCharaMenuMode::preview});
}

void NoCharaMenuMode::preview(const Value& choice, const Value& placeAnotherPosition) {
  MenuHelper::preview(*room(), choice, placeAnotherPosition);
}
