/*
 * Opens and runs the main page of a party event. `transitPartyTopScene` settles the event, loads
 * what the page needs and replaces the current scene. `initialize` then builds the page once,
 * while `onActive` refreshes it at each return to the front and starts either a congratulation or
 * the next goal. The goal panel goes round through `showNextGoal`, `watchNextGoal` and
 * `hideNextGoal`, and `nextGoal_` keeps it for the next round.
 */
#include "scenes/party/top/PartyTopScene.h"

#include "async/Tween.h"
#include "helper/party/PartyEventUtil.h"
#include "helper/party/PartyHelper.h"
#include "model/player/UserData.h"
#include "model/reward/CertInfo.h"
#include "platform/clip/Loader.h"
#include "scenes/party/top/PartyConfigScene.h"
#include "scenes/party/top/PartyEventClearUtil.h"
#include "scenes/party/top/PartyUsableItemTopScene.h"
#include "scenes/party/top/ShowExplainCharaCoinTask.h"
#include "service/PartyService.h"
#include "service/Services.h"
#include "ui/guide/NextGoalPanelButton.h"
#include "ui/party/EventLevelComponent.h"
#include "ui/party/PartyTopParts.h"
#include "ui/reward/UnAchivedCertDetailIDisplay.h"
#include "ui/status/Badge.h"
#include "util/TransitSceneUtil.h"
#include "util/WebViewUtil.h"
#include "zel/core/Director.h"
#include "zel/display/Layouter.h"

// Declared in the header for `view_`, so it can't move into the nameless namespace below.
class PartyTopSceneUiView : public ViewOf<PartyTopSceneUiView>, public PartyTopParts {
 public:
  static constexpr auto File = "party/top/top.svg";
  PartyTopSceneUiView() : PartyTopParts(this, Time::Running) {}

  Part<CachedTextField> ctfFriendPoint{this, "ctfFriendPoint"};
  Part<Badge> badge{this, "badge"};
  Part<TmButton> btnRoom{this, "btnRoom"}, btnUsableItem{this, "btnUsableItem"},
      btnHelp{this, "btnHelp"}, btnConfig{this, "btnConfig"}, btnCharaCoin{this, "CharaCoinButton"};
};

namespace {

// The panel starts its slide at this height and returns to it before it is removed.
constexpr double GoalOutY = -178, GoalSlideSeconds = 0.6;

}  // namespace

void TransitSceneUtil::transitPartyTopScene(const Ref<PartyEventInfo>& eventInfo) {
  // No event is on any more; that at which the player looks takes its place.
  Ref<PartyEventInfo> event = eventInfo ? eventInfo : PartyEventInfoLocator::targetEventInfo();
  if (!event) return transitHome();
  // The starter items are requested just when they haven't been added yet; otherwise an empty
  // future takes their place in the load.
  AnyFuture starterItems =
      $party().isTutorialItemAdded() ? AnyFuture() : $party().addTutorialItems();
  fetchAndOpen(PartyTopParts::load(event, starterItems), PartyTopParts::LoadFailure,
               [event](const Ref<Loader>& bg) {
                 // Without a background the current scene stays and the player is told.
                 bg ? Director::replaceScene(make<PartyTopScene>(event, bg))
                    : PartyTopParts::tellNoPicture();
               });
}

PartyTopScene::PartyTopScene(Ref<PartyEventInfo> eventInfo, Ref<Loader> bg)
    : eventInfo_(std::move(eventInfo)), bg_(std::move(bg)) {
  // Done in the constructor, so the event is already the target when `initialize` and the handlers
  // run.
  PartyEventInfoLocator::setTargetEventInfo(eventInfo_);
}

PartyTopScene::~PartyTopScene() = default;

void PartyTopScene::initialize() {
  addChild(bg_);
  view_ = addChild(make<PartyTopSceneUiView>());
  levelComponent = view_->open(*this);
  view_->ctfFriendPoint->setValue(UserData::viewer()->friendPoint);
  bool isCleared = PartyEventUtil::doneCompleteItem() && PartyEventUtil::doneCompleteGuest();
  view_->btnCharaCoin->setVisible(isCleared);
  // Moves the help button down by 60 while the coin button shows.
  if (isCleared) view_->btnLevelHelp->setY(view_->btnLevelHelp->y() + 60);
  connectButtons();
  sigSceneActive.add(this, &PartyTopScene::onActive);
}

void PartyTopScene::finalize() {
  // The panel may be off the page at this point, as `hideNextGoal` removes it after its slide, so
  // it is disposed of by hand.
  bg_->unload();
  if (nextGoal_) nextGoal_->dispose();
}

void PartyTopScene::connectButtons() {
  view_->btnRoom->sigTouch.add(this, [] { TransitSceneUtil::transitPartyRoomScene(); });
  view_->btnUsableItem->sigTouch.add(
      this, [] { Director::pushScene(classOf<PartyUsableItemTopScene>()); });
  view_->btnConfig->sigTouch.add(this, [] { Director::pushScene(classOf<PartyConfigScene>()); });
  view_->btnHelp->sigTouch.add(
      this, [this] { WebViewUtil::showDetail("event_" + eventInfo_->filename, *this); });
  view_->btnCharaCoin->sigTouch.add(
      this, [] { make<ShowExplainCharaCoinTask>(Director::topLayerSprite())->start(); });
}

void PartyTopScene::onActive() {
  // Screens opened from here can change counts and makable items, so both are read anew each time.
  view_->refreshCounts();
  int makable = static_cast<int>(PartyEventUtil::getMakableEventItems().size());
  view_->badge->setValue(makable);
  view_->badge->setVisible(makable > 0);
  // A congratulation takes precedence; the goal then has to wait until the page becomes active
  // again.
  if (PartyEventClearUtil::getTaskClass()) {
    PartyEventClearUtil::announce();
  } else if ($party().isCompleteTutorial()) {
    delay(this, 0.2, &PartyTopScene::showNextGoal);
  }
}

// The next goal.

void PartyTopScene::showNextGoal() {
  // A panel that still has a parent is showing or sliding, and a second start would disturb it.
  if (view_->showingLevelupHelp || (nextGoal_ && nextGoal_->parent())) return;
  // The panel is made once and reused. While there is no goal, or no party has been held, none is
  // made and the next activation tries again.
  if (!nextGoal_) {
    Ref<CertInfo> goal = PartyEventUtil::getNextReccomendCert();
    if (!goal || PartyHelper::currentEventData()->totalPartyCount() == 0) return;
    nextGoal_ = make<NextGoalPanelButton>(goal);
    nextGoal_->sigPassedTime.add(this, &PartyTopScene::hideNextGoal);
  }
  $(nextGoal_).name("nextGoal").pos(270, GoalOutY).addTo(this);
  // It takes no taps while it slides; `watchNextGoal` turns them on when it has arrived.
  nextGoal_->removeTouchArea();
  Tween::to(nextGoal_.get(), GoalSlideSeconds, {.y = 12}, Ease::CubicOut)
      ->done()
      .then(this, &PartyTopScene::watchNextGoal);
}

/// Its clock stands still while the page is covered.
void PartyTopScene::watchNextGoal() {
  // Added on each arrival and removed in `hideNextGoal`; without that pairing a reused panel would
  // gather handlers.
  nextGoal_->sigTouch.add(this, &PartyTopScene::openNextGoal);
  // If the page was covered during the slide, the panel must not take touches under the other
  // screen.
  if (isActive()) nextGoal_->addTouchArea();
  nextGoal_->watch(4);
}

void PartyTopScene::openNextGoal() {
  // The clock rests while the details are open. Closing them resets the time before waking it, so
  // the panel gets its full time again.
  nextGoal_->sleep();
  Director::topLayerSprite()
      ->addChild(make<UnAchivedCertDetailIDisplay>(nextGoal_->cert))
      ->sigClose.addOnce(this, [this] {
        nextGoal_->resetTime();
        nextGoal_->wakeup();
      });
}

void PartyTopScene::hideNextGoal() {
  // Taps are cut off before the slide, so a leaving panel can't open the details.
  nextGoal_->sigTouch.remove(this, &PartyTopScene::openNextGoal);
  nextGoal_->removeTouchArea();
  // Removal at the end clears the parent, which is what lets `showNextGoal` drop the panel in
  // again.
  Tween::to(nextGoal_.get(), GoalSlideSeconds, {.y = GoalOutY}, Ease::CubicIn)
      ->done()
      .then(nextGoal_.get(), &Node::removeFromParent);
}
