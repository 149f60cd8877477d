/*
 * Slides the menu up from the bottom edge and listens for a tap on the stage, which leads back to
 * the test party.
 */
#include "scenes/party/room/TestPartyMenuMode.h"

#include "async/Tween.h"
#include "scenes/party/room/TestPlayingPartyMode.h"
#include "scenes/room/modes/ModeHolder.h"
#include "zel/display/LayoutConst.h"
#include "zel/ui/touch/TouchManager.h"

void TestPartyMenuMode::enterMode() {
  // Read on the first entry alone: after a slide cut short by exitMode() the menu would stand too
  // low.
  if (!restY_) restY_ = menu->y();
  menu->setY(LayoutConst::SCREEN_HEIGHT);
  slide_ = Tween::to(menu.get(), 0.3, {.y = restY_}, Ease::CubicOut);
  // The buttons have moved with the menu, so their touch areas are renewed where it stops.
  slide_->done().then(this, [this] {
    for (TmButton* button :
         {btnYoho.get(), btnPartyName.get(), btnGuestList.get(), btnPartyList.get()}) {
      button->refreshTouchArea();
    }
  });
  TouchManager::setEnableTouchArea(true);
  resume();
}

void TestPartyMenuMode::exitMode() {
  slide_->stop();
  pause();
}

void TestPartyMenuMode::pause() {
  TouchManager::sigUp.remove(this, &TestPartyMenuMode::onStageTap);
}

void TestPartyMenuMode::resume() {
  TouchManager::sigUp.add(this, &TestPartyMenuMode::onStageTap);
}

void TestPartyMenuMode::onStageTap() {
  room()->changeMode(ModeHolder::get<TestPlayingPartyMode>());
}
