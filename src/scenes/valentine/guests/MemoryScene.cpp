/*
 * Builds the page of one guest's memories and wires up its buttons. Three of them reopen the
 * result window with the speech for one grade, and are offered only if the guest has been counted
 * with that grade. Two more start replays, one through a script for this guest and one through a
 * trip with him, and both go by way of `ReplayGuard`. The last pops the scene.
 */
#include "scenes/valentine/guests/MemoryScene.h"

#include "helper/party/ReplayGuard.h"
#include "helper/valentine/ValentineUtil.h"
#include "scenes/travel/outing/MemoryTravelScene.h"
#include "scenes/travel/outing/TravelLoadingScene.h"
#include "scenes/valentine/guests/GuestFigure.h"
#include "scenes/valentine/guests/ValentineGuestResult.h"
#include "script/scripts/ValentineScripts.h"
#include "ui/parts/PaleButton.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"

namespace {

class ValentineMemoryView : public ViewOf<ValentineMemoryView> {
 public:
  static constexpr auto File = "valentine/memory.svg";
  Part<Text> ftfTitle{this, "ftfTitle"};
  Part<TmButton> btn1{this, "btn1"}, btn2{this, "btn2"}, btn3{this, "btn3"}, btn4{this, "btn4"},
      btn5{this, "btn5"}, btnClose{this, "btnClose"};
};

}  // namespace

void MemoryScene::initialize() {
  auto view = addChild(make<ValentineMemoryView>());
  view->ftfTitle->setText(guest_->name + "の思い出");
  view->addChild(make<GuestFigure>(*guest_, 2.2))->setPosition(230, 500);

  auto offerSpeech = [this](TmButton& button, int satisfied, int timesHeard) {
    enableOrPale(button, timesHeard > 0);
    button.sigTouch.add(this, [this, satisfied] { showSpeech(satisfied); });
  };
  // One counter holds all three grades, so a button with a count of 0 is passed on as not enabled.
  const V2018SatisfiedCounter& liked = $v2018().data()->getSatisfiedCounter(guest_->id);
  offerSpeech(*view->btn1, V2018TravelResult::Sokosoko, liked.sokosoko);
  offerSpeech(*view->btn2, V2018TravelResult::Manzoku, liked.manzoku);
  offerSpeech(*view->btn3, V2018TravelResult::Daimanzoku, liked.daimanzoku);
  view->btn4->sigTouch.add(this, &MemoryScene::replayFirstMeeting);
  view->btn5->sigTouch.add(this, &MemoryScene::replayParty);
  view->btnClose->sigTouch.add(this, [] { Director::popScene(); });
}

void MemoryScene::showSpeech(int satisfied) {
  auto window = make<ValentineGuestResult>();
  // The count is today's, not that of the party remembered. An experience of 0 makes the window
  // show a dash and hide its multiplier.
  window->fill(guest_, ValentineUtil::getGuestCount(*guest_), satisfied, 0);
  // Half of what the screen is wider than the main screen: widths of 960 and 760 would give 100.
  window->setX((LayoutConst::SCREEN_WIDTH - LayoutConst::MAIN_SCREEN_WIDTH) / 2.);
  // This must follow `fill`, which sets the same visibility by the guest's type.
  window->hintButton->setVisible(false);
  addChild(window);
  window->btnOk->sigTouch.addOnce(window.get(), [window = window.get()] {
    window->removeFromParent();
    window->dispose();
  });
}

void MemoryScene::replayFirstMeeting() {
  ReplayGuard::playAtHome(ValentineScripts::runFromMemoryScene,
                          ValentineScripts::loadGuestResultScriptByGuest(guest_->id));
}

void MemoryScene::replayParty() {
  // The guard begins before the trip does, and its `finish` is handed on as a callback, not called
  // here.
  ReplayGuard::begin(ValentineScripts::runFromMemoryScene,
                     {&classOf<MemoryTravelLoadingScene>(), &classOf<MemoryTravelScene>()});
  TransitSceneUtil::transitMemoryTravelScene(ValentineUtil::partyTravelInfo(), ReplayGuard::finish,
                                             guest_);
}
