/*
 * Runs the airport screen up to the press of a go button. Pages of four destination buttons hand
 * the chosen destination to one info panel, which is made at first need and then refilled; the
 * schedule and the extra panel for party outings follow it. The choice stays in selectedInfo_,
 * from which the departure starts. The speech, the mini creature with its video offer and the
 * tutorial finger depend on whether the panel is open, so opening and closing have to stay mirror
 * images of each other.
 */
#include "scenes/travel/airport/AirPortScene.h"

#include "helper/player/DecoTutorialStatus.h"
#include "helper/valentine/ValentineUtil.h"
#include "platform/sound/Sound.h"
#include "scenes/room/RoomBgmLocator.h"
#include "scenes/shop/KurageSerifUpdator.h"
#include "scenes/travel/TravelMiniKurage.h"
#include "scenes/travel/TravelVideoOfferTask.h"
#include "scenes/travel/airport/AirportSceneView.h"
#include "scenes/travel/airport/TravelInfoButton.h"
#include "scenes/travel/airport/TravelInfoPanel.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/guide/TutorialFingerLeft.h"
#include "ui/level/TravelLevelComponent.h"
#include "ui/list/PagePosition.h"
#include "ui/work/ScheduleWindow.h"
#include "util/TransitSceneUtil.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/display/text/FTETextFieldBuilder.h"
#include "zel/screen/ScreenResolutionUtil.h"
#include "zel/sound/XSoundManager.h"
#include "zel/ui/touch/TouchManager.h"

namespace {

// It points down, at the upper edge of the words.
constexpr QPointF FingerAtDestination(494, 232), FingerAtGoButton(220, 452);
// An x to the left of the stage. The way out adds the left edge of the visible area to it: with
// that edge at -100 the creature slides to -280.
constexpr double MiniKurageOutside = -180;

}  // namespace

// The list is taken once and kept for the life of the scene. A destination that closes meanwhile
// stays listed, but AirportRules::refusal looks at the clock again when a go button is pressed.
AirPortScene::AirPortScene() : travelInfos_(AirportRules::destinations()) {}
AirPortScene::~AirPortScene() = default;

void AirPortScene::initialize() {
  view_ = addChild(make<AirportSceneView>());
  view_->closeBtn->sigTouch.add(this, [] { TransitSceneUtil::transitShopTopScene(); });
  initializeHeader();
  initializeDestinations();
  createRoomContainer();

  auto line =
      FTETextFieldBuilder::build("").width(220).height(216).size(19).leading(4).color(0x524027);
  serif_ =
      make<KurageSerifUpdator>(KurageSerifUpdator::Type::Airport,
                               line.multiline().pos(24, 18).addTo(view_->kurageFukidashi.ref()), 8);
  addActor(serif_);

  // bgm_ stays null if the asset can't be had, which is why finalize tests it.
  if (auto music = Sound::fromAsset("sound/bgm/airport.mp3")) bgm_ = make<XSound>(*music);
  // Also after the shop for K-money, which has its own.
  sigSceneActive.add(this, [this] { XSoundManager::playBgm(bgm_); });
  // A touch that ends while another scene lies on top, such as the choice of companions, must not
  // close the panel beneath it.
  TouchManager::sigUp.add(this, [this] {
    if (isActive()) closeInfoPanel();
  });

  // Only for a player whose first outing is neither done nor under way. For the others finger_
  // stays null, so each later use tests it.
  if (DecoTutorialStatus::notDoneFirstTravel() && !UserData::viewer()->isTraveling()) {
    finger_ = addChild(make<TutorialFingerLeft>());
    finger_->setName("finger");
    finger_->setRotation(-90);
    finger_->setPosition(FingerAtDestination.x(), FingerAtDestination.y());
  }
  // Once only, because the scene becomes active again after each scene pushed over it, and a
  // second call would add another mini creature over the first.
  sigSceneActive.addOnce(this, [this] {
    if (UserData::viewer()->isAvailableFreeTravel()) showMiniKurage();
  });
}

void AirPortScene::finalize() {
  // While they are closed, they aren't part of the scene.
  if (panel_) panel_->dispose();
  if (valentinePanel_) valentinePanel_->dispose();
  if (bgm_) bgm_->dispose();
  TravelStage::finalize();
}

void AirPortScene::initializeHeader() {
  keep(make<TravelLevelComponent>(
      *this, LevelComponent::Parts{view_->ctfLevel, view_->ctfLevelMeter, view_->meterLevel}));
  view_->meterTired->attachTextField(view_->tfMeterTired.ref());
  // The first values are drawn by hand; after that the signal repeats it with each change.
  refreshCounters();
  UserData::viewer()->sigChangeValues.add(this, &AirPortScene::refreshCounters);
  view_->btnAddKMoney->sigTouch.add(this, [] {
    TransitSceneUtil::transitVipshopScene(/*withoutClearStack=*/false, /*buyKmoney=*/true);
  });
}

void AirPortScene::refreshCounters() {
  view_->ctfKmoney->setValue(UserData::viewer()->kmoney);
  view_->ctfMile->setValue(UserData::viewer()->mile);
  view_->meterTired->initialize(UserData::viewer()->fatigue, 100);
}

// The destinations.

void AirPortScene::initializeDestinations() {
  for (int i = 0; i < BUTTON_NUM; ++i) {
    auto button = view_->destinations->addChild(make<TravelInfoButton>());
    // Two columns, filled row by row: button 3 has 3 % 2 = 1 and 3 / 2 = 1, so it stands on the
    // right of the second row.
    button->setPosition(i % 2 * (TravelInfoButton::WIDTH + 22),
                        i / 2 * (TravelInfoButton::HEIGHT + 16));
    // The info is looked up at the touch, not captured, since showPage puts other destinations on
    // the same buttons.
    button->sigTouch.add(this, [this, i] { refreshInfoPanel(buttons_[i]->info()); });
    buttons_.push_back(button);
  }
  view_->cursorLeft->sigTouch.add(this, [this] { showPage(curPage_ - 1); });
  view_->cursorRight->sigTouch.add(this, [this] { showPage(curPage_ + 1); });
  showPage(0);
}

// With 6 destinations, page 1 starts at index 4: buttons 0 and 1 get items 4 and 5, the other two
// get null and are empty. The page must not be negative, as the index is compared only with the
// end of the list.
void AirPortScene::showPage(int page) {
  curPage_ = page;
  int count = static_cast<int>(travelInfos_.size());
  for (int i = 0; i < BUTTON_NUM; ++i) {
    int index = page * BUTTON_NUM + i;
    buttons_[i]->replaceItem(index < count ? travelInfos_[index] : nullptr);
  }
  PagePosition::of(page, count, BUTTON_NUM)
      .show(*view_->cursorLeft, *view_->cursorRight, *view_->tfPage);
  if (valentinePanel_) valentinePanel_->close();
}

// The panel of the chosen one.

void AirPortScene::refreshInfoPanel(const Ref<TravelInfo>& info) {
  // An empty button on the last page has no info; touching it changes nothing.
  if (!info) return;
  // Has to be set before refreshSchedule, which reads it. It also outlives the panel, for onGo and
  // choiceMember.
  selectedInfo_ = info;
  if (!panel_) createInfoPanel();
  panel_->fill(info);
  panel_->open(*view_->panels);
  refreshSchedule();

  // The mini creature and the speech both rest while the panel is open; closeInfoPanel rouses just
  // one of them.
  if (miniKurage_) miniKurage_->sleep();
  serif_->pause();
  if (finger_) finger_->setPosition(FingerAtGoButton.x(), FingerAtGoButton.y());

  if (ValentineUtil::isPartyTravel(*info)) {
    if (!valentinePanel_) {
      valentinePanel_ = make<ValentineEventMiniPanel>();
      ValentineUtil::refreshValentineLevelView(*valentinePanel_->level);
    }
    valentinePanel_->open(*view_->panels);
  } else if (valentinePanel_) {
    // The last choice was a party and this one isn't, so the extra panel must not stay beside it.
    valentinePanel_->close();
  }
}

void AirPortScene::createInfoPanel() {
  using enum AirportRules::Fare;
  // The handlers carry only the fare. onGo takes the destination from selectedInfo_, so they need
  // no renewal when the panel is filled anew.
  panel_ = make<TravelInfoPanel>();
  panel_->btnGoByKMoney->sigTouch.add(this, [this] { onGo(Kmoney); });
  panel_->btnGoByMile->sigTouch.add(this, [this] { onGo(Mile); });
  panel_->btnGoFree->sigTouch.add(this, [this] { onGo(Free); });
  panel_->btnClose->sigTouch.add(this, &AirPortScene::closeInfoPanel);
}

void AirPortScene::refreshSchedule() {
  const TravelInfo& info = *selectedInfo_;
  // One period needs no schedule; a limited destination with two or more gets one.
  bool recurs = info.isLimited() && info.durations.all.size() > 1;
  if (recurs && !schedule_) {
    schedule_ = make<ScheduleWindow>(info.name, info.durations);
    schedule_->setPosition(338, 514);
    schedule_->setScale(1.38);
    view_->panels->addChild(schedule_);
  }
  // No recurring destination has been chosen yet, so there is no window to hide.
  if (!schedule_) return;
  if (recurs) schedule_->refresh(info.name, info.durations);
  schedule_->setVisible(recurs);
  // The touch area is switched separately from the visibility, here as in closeInfoPanel; a change
  // to one needs the other.
  recurs ? schedule_->btnMore->refreshTouchArea() : schedule_->btnMore->removeTouchArea();
}

void AirPortScene::closeInfoPanel() {
  // Touches that end with no panel open come here too. Without this test each of them would resume
  // the speech or wake the mini creature.
  if (!panel_ || !panel_->isOpen()) return;
  panel_->close();
  if (valentinePanel_) valentinePanel_->close();
  if (schedule_) {
    schedule_->setVisible(false);
    schedule_->btnMore->removeTouchArea();
  }
  if (finger_) finger_->setPosition(FingerAtDestination.x(), FingerAtDestination.y());
  // While the mini creature is there, the balloon is hidden, so the speech stays paused and only
  // the creature wakes.
  miniKurage_ ? miniKurage_->wakeup() : serif_->resume();
}

// An outing for a video.

void AirPortScene::showMiniKurage() {
  // At index 0 it lies behind whatever panels are opened in the same container.
  miniKurage_ = view_->panels->addChildAt(make<FreeTravelMiniKurage>(), 0);
  miniKurage_->slideIn({MiniKurageOutside, 92}, 12);
  miniKurage_->sigTouch.add(this, &AirPortScene::offerFreeTravel);
  view_->kurageFukidashi->setVisible(false);
  serif_->pause();
}

void AirPortScene::hideMiniKurage(bool resumeKurageSerifu) {
  // The member is cleared before the slide begins, so the other methods treat the creature as gone
  // at once and a second call does nothing.
  auto leaving = std::exchange(miniKurage_, nullptr);
  if (!leaving) return;
  double outside = ScreenResolutionUtil::getStageScreenRect().x() + MiniKurageOutside;
  leaving->slideOut(outside).then(this, [this, resumeKurageSerifu] {
    // A new mini creature may have come in during the slide; then the balloon stays hidden and the
    // speech paused.
    if (!resumeKurageSerifu || miniKurage_) return;
    view_->kurageFukidashi->setVisible(true);
    serif_->resume();
  });
}

void AirPortScene::offerFreeTravel() {
  miniKurage_->sleep();
  auto offer = make<AdVideoFreeTravelTask>(*this);
  // The closure holds the task, because claim() is read after the task has ended. On false the
  // same mini creature wakes and can be touched again.
  offer->start().then(this, [this, offer](const Value& isRewarded) {
    if (!isRewarded.toFlag()) return miniKurage_->wakeup();
    hideMiniKurage();
    auto tell = [] {
      TamveloDialog::showAlert(
          "", "無料おでかけができるようになりました。\n行きたい場所を選んでください。");
    };
    // The claim began when the reward was earned and may still be running, so the message is tied
    // to its end and not to that of the video.
    HandleFutureUtil::syncNormal(offer->claim().withoutValue())
        .then(this, tell, &AirPortScene::showMiniKurage);
  });
}
