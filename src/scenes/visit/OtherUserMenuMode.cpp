/*
 * Runs the menu a visitor opens in somebody else's room. Each opening creates an entry object that
 * owns its pending callbacks, so that ending the entry drops them all at once. The buttons slide
 * up and settle() then decides what is shown and touchable. Strokes and presents first pass a
 * check for refusals, then go through runSystemScript(), which marks the menu busy, withdraws it,
 * plays the script and leaves the mode. Other buttons push scenes over the room.
 */
#include "scenes/visit/OtherUserMenuMode.h"

#include "async/Futures.h"
#include "helper/ad/AdBannerManager.h"
#include "helper/player/DecoTutorialStatus.h"
#include "model/Master.h"
#include "model/player/ClientFlagId.h"
#include "model/player/ClientStatus.h"
#include "scenes/contest/SinglePhotoListScenes.h"
#include "scenes/message/WriteMessageScene.h"
#include "scenes/select/FriendItemScene.h"
#include "scenes/select/present/FriendWishlistScene.h"
#include "scenes/select/present/SelectGiftItemPresentScene.h"
#include "scenes/select/present/SelectPresentDecoScene.h"
#include "scenes/select/present/SelectPresentEventItemScene.h"
#include "scenes/select/present/SelectPresentMaterialScene.h"
#include "scenes/select/present/SelectPresentScene.h"
#include "scenes/social/UserInfoScene.h"
#include "scenes/visit/OtherUserRoomScene.h"
#include "scenes/visit/PresentScripts.h"
#include "scenes/visit/VisitPanels.h"
#include "scenes/visit/VisitRefusals.h"
#include "script/ScriptHelper.h"
#include "script/scripts/SystemScripts.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/toast/Toast.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/InvisibleActor.h"
#include "zel/screen/ScreenResolutionUtil.h"

namespace {

bool hasClientFlag(ClientFlagId::Number flag) {
  return ClientStatus::instance().getFlag(flag);
}

/// Tells the player the refusal, if there is one.
bool refuses(const QString& refusal) {
  // An empty refusal means that the action is allowed: nothing is shown and the result is false,
  // so callers go on.
  if (!refusal.isEmpty()) TamveloDialog::showAlert("", refusal);
  return !refusal.isEmpty();
}

/// Makes the button bob that the special creature has asked the player to try.
class OtherUserMenuTicker : public InvisibleActor {
 public:
  explicit OtherUserMenuTicker(OtherUserMenuModeView* menu) : menu_(menu) {}

  void update(double) override {
    using Flag = ClientFlagId;
    // The offset alternates between -6 and 0, one change per update, with a sleep of 0.3 between
    // them. Both buttons share it and would bob in step.
    offsetY_ = offsetY_ == 0 ? -6 : 0;
    if (hasClientFlag(Flag::DONE_FIRST_TEKI_TALK) && !hasClientFlag(Flag::DONE_FIRST_TEKI_STROKE)) {
      menu_->btnNaderu->setY(offsetY_);
    }
    if (hasClientFlag(Flag::DONE_SECOND_TEKI_TALK) &&
        !hasClientFlag(Flag::DONE_FIRST_TEKI_PRESENT)) {
      menu_->btnPresent->setY(offsetY_);
    }
    sleep(0.3);
  }

 protected:
  void setUp() override {
    InvisibleActor::setUp();
    // An earlier ticker may have been disposed of while a button stood at -6, so every button of
    // the row goes back to 0 first.
    for (TmButton* button : menu_->rowButtons()) button->setY(0);
  }

 private:
  OtherUserMenuModeView* menu_;  // which outlives it
  int offsetY_ = 0;
};

}  // namespace

OtherUserMenuMode::OtherUserMenuMode() = default;

OtherUserMenuMode::~OtherUserMenuMode() {
  endEntry();
}

Ref<OtherUserRoomScene> OtherUserMenuMode::visit() const {
  return room().as<OtherUserRoomScene>();
}

const UserData& OtherUserMenuMode::owner() const {
  return *visit()->owner();
}

void OtherUserMenuMode::setUp() {
  OtherUserMenuModeView::setUp();
  // The slide moves the buttons, and it is given measureButtons() so that their touch areas can
  // follow.
  slide_.setMenu(menu.get(), [this] { measureButtons(); });
  connectRow();
  connectBalloon();
  ScreenResolutionUtil::keepToEdge(*request, 1);
  btnFriendRequest->sigTouch.add(this, &OtherUserMenuMode::requestFriendship);
}

void OtherUserMenuMode::connectRow() {
  btnNaderu->sigTouch.add(this, &OtherUserMenuMode::stroke);
  btnPresent->sigTouch.add(this, &OtherUserMenuMode::choosePresent);
  btnWishlist->sigTouch.add(this, [this] { pickPresent<FriendWishlistScene>(); });
  btnKagu->sigTouch.add(
      this, [this] { Director::pushScene(make<FriendItemScene>(visit()->roomLayout())); });
  btnMessage->sigTouch.add(this, &OtherUserMenuMode::writeMessage);
  btnContest->sigTouch.add(this, &OtherUserMenuMode::showContestPhotos);
  btnUserInfo->sigTouch.add(this,
                            [this] { Director::pushScene(make<UserInfoScene>(visit()->owner())); });
}

void OtherUserMenuMode::connectBalloon() {
  btnNormal->sigTouch.add(this, [this] { pickPresent<SelectPresentScene>(); });
  btnEvent->sigTouch.add(this, [this] { pickPresent<SelectPresentEventItemScene>(); });
  btnGift->sigTouch.add(this, [this] { pickPresent<SelectGiftItemPresentScene>(); });
  btnDeco->sigTouch.add(this, [this] {
    if (refuses(VisitRefusals::atelierPresent(owner(), "デコアイテム"))) return;
    pickPresent<SelectPresentDecoScene>();
  });
  btnMaterial->sigTouch.add(this, [this] {
    if (refuses(VisitRefusals::atelierPresent(owner(), "素材アイテム"))) return;
    pickPresent<SelectPresentMaterialScene>();
  });
}

// Coming and going.

void OtherUserMenuMode::enterMode() {
  // Made before anything else, because the banner signals, the slide and the scripts below all use
  // it as their owner.
  entry_ = make<Object>();
  isBusy_ = false;
  AdBannerManager& banners = AdBannerManager::instance();
  // A bottom banner that comes or goes can shift the corner, so the menu is settled anew.
  for (Signal<>* change : {&banners.sigShowBottomBanner, &banners.sigHideBottomBanner}) {
    change->add(entry_.get(), [this] { settle(); });
  }
  visit()->showMessage();
  visit()->panels->removePresentHint();
  visit()->panels->showRemoveBannerButton(true);
  // The id is shared by all menus of a run. Coming back to the same owner keeps it, and the
  // request button stays hidden; in another owner's room it is cleared, and the button may show
  // again.
  if (owner().id != *askedUserId) askedUserId->clear();
  recommendsRequest_ = visit()->shouldRecommendFriendRequest();
  slideIn();
  room()->addActor(ticker_ = make<OtherUserMenuTicker>(this));
  listenForTaps(true);
}

void OtherUserMenuMode::exitMode() {
  listenForTaps(false);
  slide_.stop();
  visit()->panels->showRemoveBannerButton(false);
  visit()->hideMessage();
  endEntry();
}

/// Neither may outlive the menu, even when its room is dropped without a word.
void OtherUserMenuMode::endEntry() {
  // The member is emptied before the object is disposed of, so the destructor finds nothing left
  // to do after exitMode().
  if (auto ticker = std::exchange(ticker_, nullptr)) ticker->dispose();
  if (auto entry = std::exchange(entry_, nullptr)) entry->dispose();
}

void OtherUserMenuMode::pause() {
  listenForTaps(false);
}

void OtherUserMenuMode::resume() {
  // A menu that is busy with a script must not take taps again, as a tap would leave the mode
  // while the script plays.
  listenForTaps(!isBusy_);
  settle();  // the two may have parted meanwhile
}

void OtherUserMenuMode::listenForTaps(bool listens) {
  // Removing first keeps a single handler, however often this is called with true.
  TouchManager::sigUp.removeOwner(this);
  if (listens) TouchManager::sigUp.add(this, [this] { room()->exitCurrentMode(); });
}

// What shows.

void OtherUserMenuMode::slideIn() {
  // withdraw() disables the row when a script starts, so the next opening has to enable it again.
  // The request button and its balloon stay hidden until the slide is up and settle() judges them.
  for (TmButton* button : rowButtons()) button->setEnabled(true);
  btnFriendRequest->setVisible(false);
  baloon->setVisible(false);
  showBalloon(false);
  slide_.rise().then(entry_.get(), [this] { settle(); });
}

/// Puts everything where it rests, and lets it take touches there.
void OtherUserMenuMode::settle() {
  // The banner signals can still arrive after withdraw(). Without this check they would put the
  // menu back at rest in the middle of a script.
  if (isBusy_) return;
  slide_.putAtRest();
  request->setY(visit()->panels->cornerShift());
  btnFriendRequest->setVisible(!visit()->isFriend() && askedUserId->isEmpty());
  // This reads the visibility set one line above, so the order matters: the balloon can't show
  // without its button.
  baloon->setVisible(recommendsRequest_ && btnFriendRequest->visible());
  btnFriendRequest->refreshTouchArea();
  measureButtons();
}

void OtherUserMenuMode::measureButtons() {
  for (TmButton* button : rowButtons()) button->refreshTouchArea();
  // Passing the present visibility back changes nothing to see, but it renews the touch areas of
  // the balloon's buttons.
  showBalloon(itemFukidashi->visible());
}

void OtherUserMenuMode::showBalloon(bool shown) {
  itemFukidashi->setVisible(shown);
  for (TmButton* button : balloonButtons()) button->refreshTouchArea();
}

// What the buttons do.

void OtherUserMenuMode::stroke() {
  if (refuses(VisitRefusals::stroke(*UserData::viewer(), owner()))) return;
  runSystemScript(SystemScripts::createNaderuOtherScript(visit()->owner(), visit().get(), false));
}

void OtherUserMenuMode::choosePresent() {
  const UserData& player = *UserData::viewer();
  bool hasStrokedTeki = hasClientFlag(ClientFlagId::DONE_FIRST_TEKI_STROKE);
  if (refuses(VisitRefusals::present(player, owner(), hasStrokedTeki))) return;
  bool hasAllKinds = player.enableDecoItem() && DecoTutorialStatus::completeAll();
  // With all kinds of presents open to the player, the button toggles the balloon that offers
  // them. Otherwise there is nothing to choose between, and the picker for normal presents opens
  // directly.
  hasAllKinds ? showBalloon(!itemFukidashi->visible()) : pickPresent<SelectPresentScene>();
}

template <class Picker>
void OtherUserMenuMode::pickPresent() {
  Director::pushScene(make<Picker>(), {},
                      Present::whenChosen(entry_.get(), [this](const Present& present) {
                        runSystemScript(PresentScripts::createScript(visit()->owner(), present));
                      }));
}

void OtherUserMenuMode::writeMessage() {
  if (refuses(VisitRefusals::message(*UserData::viewer(), owner()))) return;
  Director::pushScene(make<WriteMessageScene>(), ValueMap{{"to", visit()->owner()}});
}

void OtherUserMenuMode::showContestPhotos() {
  // For him there is none yet, though the news tell of it.
  bool isTooEarly = UserData::viewer()->level < RoomContest::NeedLevel;
  // A player below the needed level skips this notice even when no contest is on, and is left to
  // whenContestIsOn().
  if (!isTooEarly && !Master::getCurrentRoomContest())
    return Toast::show("現在、コンテストは開催されていません", 2);
  TransitSceneUtil::whenContestIsOn(
      [] { Director::pushScene(make<ContestUploadedPhotoListScene>()); });
}

void OtherUserMenuMode::requestFriendship() {
  // The owner's id is copied now, so that the answer is noted for the player who was asked. The
  // answer is tied to the menu itself, not to one opening.
  TransitSceneUtil::transitFriendRequestMessageScene(visit()->owner(), visit()->fromRecruit)
      .then(this, [this, id = owner().id](bool wasSent) {
        if (wasSent) {
          *askedUserId = id;
          btnFriendRequest->setVisible(false);
        }
        // The recommendation ends even if nothing was sent; otherwise the next settle() would
        // bring its balloon back.
        recommendsRequest_ = false;
        baloon->setVisible(false);
      });
}

// Scripts.

void OtherUserMenuMode::runSystemScript(const Ref<Script>& script) {
  // A second press is ignored once a script is on its way. The mark stays set until the menu is
  // next entered.
  if (std::exchange(isBusy_, true)) return;
  listenForTaps(false);
  ScriptHelper::disableUi();
  // The rest runs later, and not at all if the entry has ended by then. The captured reference
  // keeps the script alive until it is played.
  Futures::later().then(entry_.get(), [this, script] {
    withdraw();
    // When the script has been played, the mode ends by itself; exitMode() then does the tidying.
    visit()->playUndisturbed(script, entry_.get(), [this] { room()->exitCurrentMode(); });
  });
}

void OtherUserMenuMode::withdraw() {
  visit()->hideMessage();
  visit()->panels->showRemoveBannerButton(false);
  for (TmButton* button : rowButtons()) button->setEnabled(false);
  showBalloon(false);
  btnFriendRequest->setVisible(false);
  baloon->setVisible(false);
  // The room scrolls back after the menu has sunk, and the entry drops this step if the menu ends
  // sooner.
  slide_.sink().then(entry_.get(), [this] { visit()->scrollBack(); });
}
