/*
 * Runs a visit to another player's room, from arrival to leaving for the next room of the stroke
 * round. `initialize` lays the panels and the owner's message over the room, and from then on
 * touches, banner changes and delayed calls drive the scene. Giving a present goes from the hint
 * window through a blank mode to a script that plays with the navigation bar off. Flags keep late
 * or repeated calls from doing harm: one holds the message open against its own timer, the other
 * ignores further taps while the next room loads.
 */
#include "scenes/visit/OtherUserRoomScene.h"

#include "async/Futures.h"
#include "async/Tween.h"
#include "helper/ad/AdBannerManager.h"
#include "helper/player/DecoTutorialStatus.h"
#include "helper/player/ExplainStatus.h"
#include "model/DebugConfig.h"
#include "model/itemInfo/ItemInfoMaterial.h"
#include "model/itemInfo/equipment/ItemInfoDeco.h"
#include "model/player/ChangeValues.h"
#include "scenes/room/DengonFukidashi.h"
#include "scenes/room/IdleLoop.h"
#include "scenes/room/modes/BlankMode.h"
#include "scenes/room/modes/ModeHolder.h"
#include "scenes/visit/NademawariMode.h"
#include "scenes/visit/OtherUserFreeMode.h"
#include "scenes/visit/PresentHelpWindow.h"
#include "scenes/visit/PresentScripts.h"
#include "scenes/visit/VisitPanels.h"
#include "script/ScriptHelper.h"
#include "script/ScriptRuntime.h"
#include "script/scripts/OtherUserWaitAnimeScripts.h"
#include "service/UserDataService.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/gain/AddValue.h"
#include "util/TransitSceneUtil.h"
#include "zel/display/LoadingIconWithDark.h"
#include "zel/screen/ScreenResolutionUtil.h"

OtherUserRoomScene::OtherUserRoomScene() = default;
OtherUserRoomScene::~OtherUserRoomScene() = default;

// The two flags are copied from the parameters before the base class initializes, so that an
// overridden hook that runs during it, such as `choiceFirstHomeMode`, would read the right value.
void OtherUserRoomScene::initialize() {
  fromNademawari = params()->fromNadeMawari;
  fromRecruit = params()->fromRecruit;
  CharaRoomScene::initialize();
  idleLoop = keep(make<IdleLoop>(this, &OtherUserWaitAnimeScripts::load));

  panels = uiLayer->addChild(make<VisitPanels>(owner()));
  panels->btnNademawari->sigTouch.add(this, &OtherUserRoomScene::goToNextRoom);
  sigSceneActive.add(panels.get(), &VisitPanels::showCounters);
  $userData().sigCatchUp.add(panels.get(), &VisitPanels::showCounters);
  greetWithMessage();
  if (!DebugConfig::recordingMode()) {
    pomul()->addCharaName(owner()->pomulName);
    suggestPresent();
  }

  // The panels and the message balloon must both exist by now, since this moves them. The same
  // method then answers each banner that shows or hides.
  avoidBanner();
  AdBannerManager::instance().sigShowBottomBanner.add(this, &OtherUserRoomScene::avoidBanner);
  AdBannerManager::instance().sigHideBottomBanner.add(this, &OtherUserRoomScene::avoidBanner);
  // On the round the stroke takes them, so that nothing holds it up.
  if (fromNademawari) return;
  // If the scene is no longer active after the short delay, nothing is captured.
  Futures::delayed(0.05).then(this, [this] {
    if (isActive()) captureWings();
  });
}

bool OtherUserRoomScene::isFriend() const {
  return UserData::viewer()->isFriend(owner()->id);
}

// All the conditions must hold together. The owner needs a free place: with 30 friends of at most
// 30 he is passed over, with 29 he isn't. His minimum level is inclusive, so a minimum of 10
// admits a player of level 10 but not one of level 9.
bool OtherUserRoomScene::shouldRecommendFriendRequest() const {
  const ClientStatus& status = ClientStatus::instance();
  return !status.getFlag(ClientFlagId::FITST_FRIEND_REQUEST) &&
         status.getFlag(ClientFlagId::DONE_EXPLAIN_FRIEND) &&
         ExplainStatus::noFriendWithoutTeki() && !owner()->isTekipomul() &&
         std::ssize(owner()->friendIds) < owner()->maxFriendNum &&
         owner()->actionRestriction.friendRequestMinLevel <= UserData::viewer()->level;
}

// Equipment handed over with the visit takes precedence; the owner's current one is only the
// fallback.
Equipments OtherUserRoomScene::equipments() const {
  return params()->equipments.value_or(owner()->equipments);
}

void OtherUserRoomScene::avoidBanner() {
  panels->avoidBanner();
  dengonFukidashi_->setY(AdBannerManager::instance().topBannerOverlapHeight());
}

// The picture is to hold the room alone, so the message and the panels are out of sight while the
// base class takes it. Their former state is put back rather than a fixed one: a message already
// hidden stays hidden, and panels caught at an alpha of 0.4 return to 0.4.
void OtherUserRoomScene::captureWings() {
  bool showsMessage = dengonFukidashi_->visible();
  dengonFukidashi_->setVisible(false);
  // Hiding them would take their buttons from under a finger.
  double alpha = panels->alpha();
  panels->setAlpha(0);
  CharaRoomScene::captureWings();
  panels->setAlpha(alpha);
  dengonFukidashi_->setVisible(showsMessage);
}

// Modes and scripts.

Ref<RoomMode> OtherUserRoomScene::choiceFirstHomeMode() {
  if (fromNademawari) return ModeHolder::get<NademawariMode>();
  return choiceWaitingOrIdleMode();
}

Ref<RoomMode> OtherUserRoomScene::idleMode() {
  return ModeHolder::get<OtherUserFreeMode>();
}

void OtherUserRoomScene::playUndisturbed(const Ref<Script>& script, Object* listener,
                                         std::function<void()> done) {
  ScriptHelper::disableUi();
  scriptRuntime->run(script);
  // Only now, or it would hear of the end of the idling that `run` has cut short.
  scriptRuntime->sigComplete.addOnce(listener, [done = std::move(done)] {
    // Before `done`, so that a `done` which turns the bar off again has the last word.
    ScriptHelper::enableUi();
    done();
  });
}

// The owner's message.

void OtherUserRoomScene::greetWithMessage() {
  const QString& message = isFriend() ? owner()->friendMessage : owner()->message;
  dengonFukidashi_ = uiLayer->addChild(make<DengonFukidashi>(message));
  dengonFukidashi_->setName("dengonFukidashi");
  ScreenResolutionUtil::keepToEdge(*dengonFukidashi_, -1);
  // The balloon is created even for an empty message and merely stays invisible, because the other
  // methods use it without a null check.
  dengonFukidashi_->setVisible(!message.isEmpty() && !DebugConfig::recordingMode());
  // After three seconds the message fades for 0.3 and is then hidden, unless `showMessage` has
  // been called in the meantime. The tween is kept so that `showMessage` can also stop it halfway.
  delay(this, 3, [this] {
    if (restrictAutoFukidashiClose_) return;
    messageFade_ = Tween::to(dengonFukidashi_.get(), 0.3, {.alpha = 0});
    messageFade_->done().then(this, [this] { hideMessage(); });
  });
}

void OtherUserRoomScene::showMessage() {
  const QString& message = dengonFukidashi_->rawMessage;
  // A message of a single space, half or full width, counts as none.
  if (message.isEmpty() || message == " " || message == "　") return;
  // Nothing resets this flag, so from here on the message stays until `hideMessage` is called.
  restrictAutoFukidashiClose_ = true;
  if (messageFade_) messageFade_->stop();
  // The fade may have left the balloon partly or wholly transparent, and making it visible alone
  // wouldn't bring it back.
  dengonFukidashi_->setAlpha(1);
  dengonFukidashi_->setVisible(true);
}

void OtherUserRoomScene::hideMessage() {
  dengonFukidashi_->setVisible(false);
}

// The present hint.

void OtherUserRoomScene::suggestPresent() {
  std::optional<PresentHint> hint = PresentHint::choose(owner());
  if (!hint) return;
  auto window = make<PresentHelpWindow>(*hint);
  window->sigPushPresentButton.add(this, &OtherUserRoomScene::onPushPresentButton);
  panels->showPresentHint(window);
}

void OtherUserRoomScene::setPresentHintEnabled(bool enabled) {
  panels->setPresentHintEnabled(enabled);
}

// The refusal comes before anything has changed, so the hint stays and the player can return to it
// after the tutorial.
void OtherUserRoomScene::onPushPresentButton(const Present& present) {
  bool isForDecorating = present.item.as<ItemInfoDeco>() || present.item.as<ItemInfoMaterial>();
  if (isForDecorating && !DecoTutorialStatus::completeAll()) {
    TamveloDialog::showAlert(
        "", "チュートリアルが完了するまでデコアイテムと素材アイテムはプレゼントできません。");
    return;
  }
  // Neither a tap nor a queued mode gets in until the creature has said its thanks.
  changeMode(ModeHolder::get<BlankMode>());
  ScriptHelper::disableUi();
  hideDailyMileStatusWindow();  // of a stroke that this cuts short
  // Put off, because this call comes from the hint window's own signal and removing the hint
  // disposes of that window. `present` is captured by value, since the reference would not last
  // until then.
  Futures::later().then(this, [this, present] {
    panels->removePresentHint();
    playUndisturbed(PresentScripts::createScript(owner(), present), this,
                    [this] { exitCurrentMode(); });
  });
}

// The stroke round.

void OtherUserRoomScene::addNademawariButton() {
  // Either kind of power is enough: with 0 ordinary and 1 extra the button is still offered, with
  // 0 and 0 it is taken away.
  const UserData& player = *UserData::viewer();
  panels->offerNextRoom(player.strokePower + player.strokePowerEx > 0);
  ScriptHelper::enableUi();  // the bar has the same way
}

void OtherUserRoomScene::goToNextRoom() {
  // A second tap while the first is under way does nothing; `awaitStaying` clears the flag again.
  if (std::exchange(isLeaving_, true)) return;
  GlobalTab::instance().disableEndark = true;
  TransitSceneUtil::transitNademawari();
  awaitStaying();
}

/// When there is no next room, or it couldn't be had, the button works again.
void OtherUserRoomScene::awaitStaying() {
  // Looks again every half second while the loading icon shows. Once the icon is gone and this
  // still runs, the player has stayed, so both the flag and the setting of the tab bar are taken
  // back.
  delay(this, 0.5, [this] {
    if (LoadingIconWithDark::isShowing()) return awaitStaying();
    isLeaving_ = false;
    GlobalTab::instance().disableEndark = false;
  });
}

// The visitor's counters.

void OtherUserRoomScene::onUserDataChange(const Ref<ChangeValues>& changes,
                                          const Ref<UserData>& user) {
  CharaRoomScene::onUserDataChange(changes, user);
  // Only the extra power is handled here, since the panels follow the ordinary stroke power by
  // themselves. This updates the number; whether the counter shows at all is decided in
  // `showCounters`.
  if (changes->strokePowerEx.isChanged()) panels->setExtraPower(changes->strokePowerEx.current);
}

void OtherUserRoomScene::setOwnMile(int mile) {
  panels->setMile(mile);
}

void OtherUserRoomScene::setOwnTolmi(int tolmi) {
  panels->setTolmi(tolmi);
}

void OtherUserRoomScene::showAddFriendPointValue2(int value) {
  // The value appears above the creature, measured from its feet: with the feet at (320, 600) it
  // is placed at (256, 414).
  QPointF feet = getPomulGlobalPoint();
  addChild(make<AddFriendPointValue>(value))->setPosition(feet.x() - 64, feet.y() - 186);
}
