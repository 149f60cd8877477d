/*
 * Runs one stay in the care menu, from sliding the buttons in to leaving the room's mode. A button
 * opens a picker, whose choice comes back to a handler here, or starts a script at once; both
 * paths end in runSystemScript, which withdraws the menu, plays the script and leaves. Callbacks
 * that belong to a single stay are owned by entry_, which enterMode creates and endEntry disposes.
 * isBusy_ and hasScript_ keep banner changes, late data and further presses from disturbing a
 * script under way.
 */
#include "scenes/home/care/MenuMode.h"

#include "async/Futures.h"
#include "helper/ad/AdBannerManager.h"
#include "helper/ad/AdConfig.h"
#include "helper/player/DecoTutorialStatus.h"
#include "helper/player/UserDataStatusHelper.h"
#include "helper/work/WorkHelper.h"
#include "model/DebugConfig.h"
#include "model/itemInfo/ItemInfoBath.h"
#include "model/itemInfo/ItemInfoFood.h"
#include "model/itemInfo/ItemInfoFushigi.h"
#include "platform/art/Art.h"
#include "platform/stage/Stage.h"
#include "scenes/home/MyRoomScene.h"
#include "scenes/home/care/MenuHelper.h"
#include "scenes/home/care/MenuTicker.h"
#include "scenes/kingbonus/KingPointWindow.h"
#include "scenes/select/SelectItemScene.h"
#include "scenes/select/care/SelectBathScene.h"
#include "scenes/select/care/SelectFoodScene.h"
#include "scenes/select/care/SelectFushigiScene.h"
#include "scenes/work/ChoicedWork.h"
#include "scenes/work/PrepareWorkScene.h"
#include "scenes/work/SelectWorkScene.h"
#include "script/ScriptHelper.h"
#include "script/ScriptRuntime.h"
#include "script/scripts/SystemScripts.h"
#include "script/scripts/WorkScripts.h"
#include "service/UserDataService.h"
#include "ui/dialog/TamveloDialog.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"
#include "zel/display/TransparentTouchButton.h"
#include "zel/ui/touch/TouchGuard.h"

namespace {

// The name serves both as the fragment in the drawing and as the node's name: "ButtonGrayOk" loads
// "home/care/buttons.svg#ButtonGrayOk".
Ref<TmButton> createMenuButton(const QString& name) {
  auto button = Art::make<TmButton>("home/care/buttons.svg#" + name);
  button->setName(name);
  return button;
}

// The callback gets what the picker hands back when it is popped. That may be empty, so the
// handlers test the choice before they convert it.
template <class Picker>
void openPicker(PopCallback callback = {}) {
  Director::pushScene(make<Picker>(), {}, std::move(callback));
}

}  // namespace

MenuMode::MenuMode() = default;

MenuMode::~MenuMode() {
  endEntry();
}

Ref<MyRoomScene> MenuMode::home() const {
  return room().as<MyRoomScene>();
}

Ref<ViewerInfoHeader> MenuMode::header() const {
  return home()->header;
}

void MenuMode::setUp() {
  MenuModeView::setUp();
  // The base class must have set up the view first, since the slide is given its menu part.
  slide_.setMenu(menu.get(), [this] { measureButtons(); });
  connectCareButtons();
  connectBalloonButtons();
}

void MenuMode::connectCareButtons() {
  btnFood->sigTouch.add(this, [this] { openPicker<SelectFoodScene>({this, &MenuMode::feed}); });
  btnBath->sigTouch.add(this, [this] { openPicker<SelectBathScene>({this, &MenuMode::bathe}); });
  btnNaderu->sigTouch.add(
      this, [this] { runSystemScript(SystemScripts::createNaderuSelfScript(home().get())); });
  btnTalk->sigTouch.add(
      this, [this] { runSystemScript(SystemScripts::createBeforeTalkScript(home().get())); });
  btnWork->sigTouch.add(this, &MenuMode::chooseWork);
  btnItem->sigTouch.add(this, [this] {
    // With decoration items enabled, the button toggles the balloon, from which the kind of item
    // is chosen; otherwise it goes straight to the item picker.
    UserData::viewer()->enableDecoItem() ? showBalloon(!itemFukidashi->visible())
                                         : transitItemScene();
  });
  btnFushigi->sigTouch.add(
      this, [this] { openPicker<SelectFushigiScene>({this, &MenuMode::useFushigi}); });
  btnDeco->sigTouch.add(this, [] { TransitSceneUtil::transitLayoutDecoItemScene(); });
}

void MenuMode::connectBalloonButtons() {
  btnNormal->sigTouch.add(this, &MenuMode::transitItemScene);
  MenuHelper::connectItemLists(*this);
}

// Coming and going.

void MenuMode::enterMode() {
  // A new owner for each stay. The flags are cleared with it, or the script of the last stay would
  // block this one.
  entry_ = make<Object>();
  isBusy_ = hasScript_ = false;
  AdBannerManager& banners = AdBannerManager::instance();
  for (Signal<>* change : {&banners.sigShowBottomBanner, &banners.sigHideBottomBanner}) {
    change->add(entry_.get(), [this] { followBanner(); });
  }
  $userData().sigCatchUp.add(entry_.get(), [this] {
    // The check for a script waits for the later step as well, so one that has started in between
    // still keeps the header and room from being refreshed under it.
    Futures::later().then(entry_.get(), [this] {
      if (isBusy_) return;
      header()->refreshAll();
      home()->catchUp();
    });
  });
  home()->catchUp();  // it may have come while the menu was on its way
  slideIn();
  unlockButtons();
  // Before this point of the tutorial both header buttons stay null, which the methods that use
  // them have to allow for.
  if (TutorialStatus::completeAfterFirstWork()) addHeaderButtons();
  room()->addActor(ticker_ = make<MenuTicker>(this));
  addDevelopersControls();
  TouchManager::setEnableTouchArea(true);
  listenForTaps(true);
}

void MenuMode::exitMode() {
  listenForTaps(false);
  slide_.stop();
  // Taking the buttons out of their fields leaves null behind, so a callback that comes late finds
  // nothing to measure and the next stay starts afresh. Those that this stay never made are
  // skipped.
  for (Ref<Node> button : std::initializer_list<Ref<Node>>{
           std::exchange(btnHealFatigue_, nullptr), std::exchange(lastWorkButton_, nullptr),
           std::exchange(transparentKingPointButton_, nullptr)}) {
    if (!button) continue;
    button->removeFromParent();
    button->dispose();
  }
  endEntry();
}

/// Neither may outlive the menu, even when its room is dropped without a word.
void MenuMode::endEntry() {
  // Both exitMode and the destructor come here. The exchange makes the second call do nothing.
  if (auto ticker = std::exchange(ticker_, nullptr)) ticker->dispose();
  if (auto entry = std::exchange(entry_, nullptr)) entry->dispose();
}

void MenuMode::pause() {
  listenForTaps(false);
  header()->setVisible(false);
}

void MenuMode::resume() {
  // A menu that is resumed while a script loads or plays must stay deaf to taps, or one of them
  // would end the mode under the script.
  listenForTaps(!isBusy_);
  header()->setVisible(true);
  measureHeaderButtons();
}

void MenuMode::onVisibleChanged() {
  MenuModeView::onVisibleChanged();
  // The ticker exists only during a stay, while visibility may change outside one.
  if (visible() && ticker_) ticker_->reset();
}

void MenuMode::listenForTaps(bool listens) {
  // Removing first keeps a repeated call from subscribing twice, so callers needn't know the
  // present state.
  TouchManager::sigUp.removeOwner(this);
  if (listens) TouchManager::sigUp.add(this, &MenuMode::onStageTap);
}

/// A button that isn't open yet is no part of the room.
void MenuMode::onStageTap() {
  const Stage& stage = Stage::get();
  // Looks for a locked care button under the pointer. A tap there keeps the menu open; one that
  // hits no locked button closes it.
  bool isOnButton = std::ranges::any_of(careButtons(), [&](const TmButton* button) {
    return !button->isEnabled() && button->boundsIn(stage).contains(stage.pointerPlace());
  });
  if (!isOnButton) leave();
}

void MenuMode::leave() {
  room()->exitCurrentMode();
}

// What shows.

void MenuMode::slideIn() {
  showBalloon(false);
  // Where the buttons can be touched is measured again once the row has risen, as the places taken
  // on the way up no longer fit.
  slide_.rise().then(entry_.get(), [this] { measureButtons(); });
}

// Bathing is open from the start; the others depend on tutorial progress or, for items, on level
// 2. The decoration button shares its condition with btnFushigi.
void MenuMode::unlockButtons() {
  btnFood->setEnabled(MenuHelper::isEnabledEat());
  btnBath->setEnabled(true);
  btnNaderu->setEnabled(MenuHelper::isEnabledStroke());
  btnTalk->setEnabled(MenuHelper::isEnableTalk());
  btnWork->setEnabled(MenuHelper::isEnabledWork());
  btnItem->setEnabled(MenuHelper::isEnableItem());
  btnFushigi->setEnabled(MenuHelper::isEnabledFushigi());
  btnDeco->setEnabled(MenuHelper::isEnabledFushigi());
}

void MenuMode::addHeaderButtons() {
  btnHealFatigue_ = createMenuButton("ButtonHealFatigue");
  btnHealFatigue_->setPosition(218, 63);
  btnHealFatigue_->sigTouch.add(this, &MenuMode::healFatigue);
  header()->addChild(btnHealFatigue_);

  const Node& counter = *header()->header->ctfKingPoint;
  // An invisible button laid over the point counter. With the counter at (100, 20) it sits at (54,
  // 6) and covers 112 by 60. Since autoRemove is off, exitMode has to remove it.
  transparentKingPointButton_ =
      make<TransparentTouchButton>(112, 60, TransparentTouchButton::Options{.autoRemove = false});
  transparentKingPointButton_->setName("transparentKingPointButton");
  transparentKingPointButton_->setPosition(counter.x() - 46, counter.y() - 14);
  transparentKingPointButton_->sigTouch.add(this, [this] { KingPointWindow::show(room(), -53); });
  header()->addChild(transparentKingPointButton_);
}

void MenuMode::followBanner() {
  // During a script the row is sinking or gone, and putting it at rest would interfere with
  // withdraw.
  if (isBusy_) return;
  slide_.putAtRest();
  measureButtons();
  measureHeaderButtons();
}

void MenuMode::showBalloon(bool shown) {
  itemFukidashi->setVisible(shown);
  // The balloon's buttons are enabled whether it is shown or hidden; their touch areas are
  // refreshed after the visibility has changed.
  for (TmButton* button : balloonButtons()) {
    button->setEnabled(true);
    button->refreshTouchArea();
  }
}

void MenuMode::measureButtons() {
  auto measure = [](const auto& buttons) {
    for (TmButton* button : buttons) {
      // Locked buttons are passed over, so unlocking one later calls for a new measurement.
      if (button->isEnabled()) button->refreshTouchArea();
    }
  };
  measure(careButtons());
  measure(balloonButtons());
}

/// A step later, when the header has found its place.
void MenuMode::measureHeaderButtons() {
  Futures::later().then(entry_.get(), [this] {
    // The menu may have no header buttons, or have lost them since the step was scheduled. The two
    // are made and dropped together, so one test covers both.
    if (!btnHealFatigue_) return;
    btnHealFatigue_->refreshTouchArea();
    transparentKingPointButton_->refreshTouchArea();
  });
}

// What the buttons do.

void MenuMode::feed(const Value& choice) {
  if (choice) runWhenLoaded(CareChoice::feed(choice.toObject<ItemInfoFood>(), home().get()));
}

void MenuMode::bathe(const Value& choice) {
  if (choice) runWhenLoaded(CareChoice::bathe(choice.toObject<ItemInfoBath>(), home().get()));
}

void MenuMode::useFushigi(const Value& choice) {
  if (!choice) return;
  Ref<Script> script = CareChoice::useFushigi(choice.toObject<ItemInfoFushigi>(), home().get());
  // No script means that there is nothing to play, and the menu stays open.
  if (script) runSystemScript(script);
}

void MenuMode::healFatigue() {
  CareChoice::confirmFriendPoints().then(entry_.get(), [this](bool yes) {
    if (yes) runSystemScript(SystemScripts::createUseFriendPointScript(home().get()));
  });
}

// The first obstacle decides: a creature both hungry and dirty gets only the script about hunger.
// From level 5, with the badge setting on, the player passes through PrepareWorkScene; at level 4
// he goes to SelectWorkScene. Both hand their choice to startWork.
void MenuMode::chooseWork() {
  const UserData& player = *UserData::viewer();
  if (DecoTutorialStatus::nowTutorialing()) {
    TamveloDialog::showAlert(
        "",
        "今はこの機能を利用できません。\nおでかけ・ユニバース工房・デコアイテムのチュートリアルを完了させましょう。");
  } else if (UserDataStatusHelper::isHungry(player)) {
    runSystemScript(WorkScripts::createTooHungryScript());
  } else if (UserDataStatusHelper::isDirty(player)) {
    runSystemScript(WorkScripts::createTooDirtyScript());
  } else if (player.level >= 5 && AdConfig::enablePetitBadge) {
    openPicker<PrepareWorkScene>({this, &MenuMode::startWork});
  } else {
    openPicker<SelectWorkScene>({this, &MenuMode::startWork});
  }
}

void MenuMode::startWork(const Value& choice) {
  if (!choice) return;
  auto work = choice.toObject<ChoicedWork>();
  // Fatigue is checked only here because it depends on the job chosen. If it forbids the job, the
  // script about tiredness plays instead and lastWorkId stays as it was.
  if (!WorkHelper::enableGoWork(*work->info)) {
    return runSystemScript(WorkScripts::createTooTiredScript());
  }
  const UserData& player = *UserData::viewer();
  // Either badge is enough for the job to be played as one with friends, and that script takes the
  // whole choice rather than just the job's info.
  bool withFriends = player.isEnableFriendBadge() || player.enablePetitFriendBadge;
  runSystemScript(withFriends ? WorkScripts::createCoopWorkScript(work)
                              : WorkScripts::createWorkScript(work->info),
                  /*disableUiAfterCompleteScript=*/true);
  lastWorkId = work->info->id;
}

void MenuMode::transitItemScene() {
  // The hint has served its purpose once the item picker opens. It may be absent.
  if (Ref<Node> hint = room()->childByName("text_please_equip")) hint->removeFromParent();
  openPicker<SelectItemScene>({this, &MenuMode::preview});
}

void MenuMode::preview(const Value& choice, const Value& placeAnotherPosition) {
  MenuHelper::preview(*room(), choice, placeAnotherPosition);
}

// Scripts.

void MenuMode::runWhenLoaded(const CareChoice::Answer& answer) {
  // Marks the menu busy but leaves hasScript_ false, since runSystemScript would otherwise refuse
  // the script when it arrives. If loading fails, the menu leaves, so neither the flag nor the
  // guard has to be undone here.
  isBusy_ = true;
  listenForTaps(false);
  TouchGuard::of(entry_.get()).enableTouchArea(false);
  answer.then(
      entry_.get(),
      [this](const Ref<Script>& script) {
        TouchGuard::of(entry_.get()).release();  // the script may have buttons of its own
        runSystemScript(script);
      },
      [this] { leave(); });
}

void MenuMode::runSystemScript(const Ref<Script>& script, bool disableUiAfterCompleteScript) {
  // One script per stay: of two quick presses the second is ignored, as the flag is set at once
  // while the script itself starts a step later.
  if (std::exchange(hasScript_, true)) return;
  if (UserData::viewer()->errand()) return leave();  // after the creature
  isBusy_ = true;
  listenForTaps(false);
  Futures::later().then(entry_.get(), [=, this] {
    // Paired with enableUi on completion, except for scripts that ask to keep the interface off,
    // as the two for jobs do.
    ScriptHelper::disableUi();
    withdraw();
    ScriptRuntime& runtime = *charaRoom()->scriptRuntime;
    runtime.run(script);
    // Only now, or it would hear of the end of the idling that `run` has cut short.
    runtime.sigComplete.addOnce(entry_.get(), [=, this] {
      if (!disableUiAfterCompleteScript) ScriptHelper::enableUi();
      leave();
    });
  });
}

// Clears the stage for a script: buttons are locked, the balloon and header buttons hidden, and
// the room scrolls back after the row has sunk. Nothing is restored here; the next enterMode
// unlocks the buttons and builds new header buttons.
void MenuMode::withdraw() {
  for (TmButton* button : careButtons()) button->setEnabled(false);
  showBalloon(false);
  for (Node* button : std::initializer_list<Node*>{btnHealFatigue_.get(), lastWorkButton_.get(),
                                                   transparentKingPointButton_.get()}) {
    if (button) button->setVisible(false);
  }
  slide_.sink().then(entry_.get(), [this] { charaRoom()->scrollBack(); });
}

// For developers.

void MenuMode::addDevelopersControls() {
  if (!DebugConfig::rapidPlay()) return;
  lastWorkButton_ = createMenuButton("ButtonGrayOk");
  lastWorkButton_->setPosition(0, 420);
  lastWorkButton_->sigTouch.add(this, [this] {
    // Repeats the last job without a picker, starting from id 1 if none was begun since the
    // program started. startWork still checks fatigue, and an unknown id does nothing.
    if (Ref<WorkInfo> info = Master::getWorkInfoById(lastWorkId))
      startWork(make<ChoicedWork>(info));
  });
  addChild(lastWorkButton_);
}
