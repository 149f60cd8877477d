/*
 * Shows and places the controls along the edges of a visited room. Counters are filled from the
 * viewer's record, partly by a listener and partly by calls from the scene. The visibility of a
 * button is worked out from remembered flags, so that resting, fading and offering can change
 * independently. Touch areas are kept apart from visibility: `measureButtons` brings them into
 * line after buttons show, move or fade.
 */
#include "scenes/visit/VisitPanels.h"

#include "helper/ad/AdBannerManager.h"
#include "helper/player/ProfileImageHelper.h"
#include "helper/player/TutorialStatus.h"
#include "helper/reward/CampaignHelper.h"
#include "model/Master.h"
#include "model/player/ChangeValues.h"
#include "model/player/UserData.h"
#include "scenes/visit/PresentHelpWindow.h"
#include "ui/ad/RemoveBannerAdWindowManager.h"
#include "ui/parts/FadingControls.h"
#include "ui/parts/ProfileImageSprite.h"
#include "ui/status/FavoComponentCreator.h"
#include "zel/display/LayoutConst.h"
#include "zel/display/Layouter.h"
#include "zel/screen/ScreenResolutionUtil.h"

VisitPanels::VisitPanels(Ref<UserData> owner) : owner_(std::move(owner)) {}
VisitPanels::~VisitPanels() = default;

void VisitPanels::setUp() {
  ViewOf::setUp();
  // It must exist before the first call of `show`, since `measureButtons` asks it whether the
  // panels are faded out.
  fading = keep(make<FadingControls>(std::vector<Node*>{this}));
  // The buttons give up their touch areas as soon as fading out begins, while the view itself is
  // hidden only at its end.
  fading->sigFadeOut.add(this, &VisitPanels::measureButtons);
  fading->sigGone.add(this, [this] { setVisible(false); });
  ScreenResolutionUtil::keepToEdge(*left, -1);
  ScreenResolutionUtil::keepToEdge(*right, 1);
  ScreenResolutionUtil::keepToEdge(*btnNademawari, -0.5);
  btnNademawari->setVisible(false);
  removeBannerAdButton->setVisible(false);
  ScreenResolutionUtil::keepFitted(*scrollButton, [this] { showScrollButton(); });
  // Everything below reads the owner, so without one the setup ends here.
  if (!owner_) return;

  showOwner();
  showCounters();
  followStrokes();
  showCampaign();
  offersBannerRemoval_ = RemoveBannerAdWindowManager::needShowRemoveAdBannerButton();
  removeBannerAdButton->sigTouch.add(this, [this] {
    offersBannerRemoval_ = false;
    showRemoveBannerButton(false);
    RemoveBannerAdWindowManager::show();
  });
}

void VisitPanels::showOwner() {
  ftfLevel->setText("レベル " + QString::number(owner_->level));
  ftfName->setText(owner_->userName);
  showHearts();
  auto picture = ProfileImageHelper::createProfileImage(owner_->personId, 66);
  picture->autoDispose = false;  // other screens cover the room
  profilePlace->addChild(picture);
}

void VisitPanels::showHearts() {
  // Called again when the relationship changes, so the old hearts are taken away before new ones
  // are built.
  if (hearts_) hearts_->removeFromParent();
  hearts_ =
      $(FavoComponentCreator::create(owner_)).name("favoComponent").pos(6, 84).addTo(left.ref());
}

void VisitPanels::showCampaign() {
  Ref<Campaign> campaign = Master::getCurrentCampaign();
  if (!campaign || !CampaignHelper::isStrokeCampaign(*campaign)) return;
  Ref<Node> text = CampaignHelper::createCamplaignTextSprite(*campaign);
  if (!text) return;
  // Aligned to the right with a margin of 4: a text 200 wide starts 204 before the right edge of
  // the main screen.
  right->addChild(text)->setPosition(LayoutConst::MAIN_SCREEN_WIDTH - 4 - text->width(), 72);
  // Makes room for the campaign text: one 30 high moves the corner to 44, and `cornerShift` passes
  // that on to whoever places things below the counters.
  corner->setY(text->height() + 14);
}

// The counters.

void VisitPanels::showCounters() {
  const UserData& player = *UserData::viewer();
  setTolmi(player.tolmi);
  setMile(player.mile);
  // The mile counter shows only for a player whose strokes earn miles, and the extra power below
  // only when there is some.
  miles->setVisible(player.strokeMileRate() > 0);
  setExtraPower(player.strokePowerEx);
  extraPower->setVisible(player.strokePowerEx > 0);
  showPower();
  friendMark->setVisible(player.isFriend(owner_->id));
}

void VisitPanels::followStrokes() {
  UserData::viewer()->sigChangeValues.add(
      this, [this](const Ref<ChangeValues>& changes, const Ref<UserData>&) {
        // The extra power is left out here because the scene passes it on itself.
        if (changes->strokePower.isChanged()) showPower();
        if (changes->relationship) showHearts();
      });
}

void VisitPanels::showPower() {
  const UserData& player = *UserData::viewer();
  ctfNadepower->setText(QString("%1 / %2").arg(player.strokePower).arg(player.maxStrokePower));
}

void VisitPanels::setTolmi(int tolmi) {
  ctfTolmi->setText(QString::number(tolmi));
}

void VisitPanels::setMile(int mile) {
  ctfMile->setText(QString::number(mile));
}

void VisitPanels::setExtraPower(int power) {
  tfExNadePower->setText("＋" + QString::number(power));
}

// The buttons.

void VisitPanels::offerNextRoom(bool offered) {
  // Remembered as well as shown, so that `showRestButtons` can hide the button and later bring it
  // back only if there is a next room.
  offersNextRoom_ = offered;
  show(*btnNademawari, offered);
}

void VisitPanels::showRestButtons(bool shown) {
  isAtRest_ = shown;
  show(*btnNademawari, shown && offersNextRoom_);
  showScrollButton();
}

void VisitPanels::showScrollButton() {
  show(*scrollButton, isAtRest_ && !presentWin_ && TutorialStatus::completeAll() &&
                          ScreenResolutionUtil::enableScroll());
}

void VisitPanels::showRemoveBannerButton(bool shown) {
  // The need is asked for again each time, as it may have ended since `setUp`; a touch on the
  // button withdraws the offer for the rest of this visit.
  show(*removeBannerAdButton, shown && offersBannerRemoval_ &&
                                  RemoveBannerAdWindowManager::needShowRemoveAdBannerButton());
}

void VisitPanels::showPresentHint(const Ref<PresentHelpWindow>& window) {
  presentWin_ = $(window).name("presentWin").pos(402, 57).addTo(corner.ref());
}

void VisitPanels::setPresentHintEnabled(bool enabled) {
  // The flag is kept even when no hint shows, and holds for one that is measured later.
  isPresentHintEnabled_ = enabled;
  measureButtons();
}

void VisitPanels::removePresentHint() {
  // The member is cleared first, so that `measureButtons` can't reach a window that is disposed
  // of, and a second call does nothing.
  if (auto window = std::exchange(presentWin_, nullptr)) {
    window->removeFromParent();
    window->dispose();
  }
}

void VisitPanels::show(TmButton& button, bool shown) {
  button.setVisible(shown);
  // Changing the visibility alone would leave the touch area as it was, so buttons are to be shown
  // and hidden through this method.
  measureButtons();
}

void VisitPanels::measureButtons() {
  auto measure = [this](TmButton& button, bool isOn) {
    // A button gets a touch area only if it is on and the panels aren't faded out. Refreshing also
    // matters after a move, which is why `avoidBanner` ends with this.
    isOn && !fading->isFadedOut() ? button.refreshTouchArea() : button.removeTouchArea();
  };
  for (TmButton* button : {btnNademawari.get(), scrollButton.get(), removeBannerAdButton.get()}) {
    measure(*button, button->visible());
  }
  // The hint's button goes by its own flag instead of its visibility, so it can be seen and yet
  // not react.
  if (presentWin_) measure(*presentWin_->btnPresent, isPresentHintEnabled_);
}

// Where they stand, and whether they show.

double VisitPanels::cornerShift() const {
  // The banner's shift and the campaign's add up: 50 and 44 give 94.
  return top->y() + corner->y();
}

void VisitPanels::avoidBanner() {
  const AdBannerManager& banners = AdBannerManager::instance();
  top->setY(banners.topBannerOverlapHeight());
  // The button rises by as much as the banner covers: an overlap of 100 puts it at 470.
  btnNademawari->setY(570 - banners.leftBottomBannerOverlapHeight());
  measureButtons();
}

void VisitPanels::fadeIn() {
  // When the controls report that there is nothing to fade in, all stays as it is. Otherwise the
  // view, which may have been hidden at the end of the last fade, is shown again before its
  // buttons get their touch areas back.
  if (!fading->fadeIn()) return;
  setVisible(true);
  measureButtons();
}
