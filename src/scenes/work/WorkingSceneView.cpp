/*
 * Builds the menu and the header over a job's animation and works out which of their parts can be
 * seen and touched. `setUp` makes the buttons once, and from then on `mode_` and `shows` are the
 * state from which `refresh` derives the rest. A change of mode, the end of the footer's slide, a
 * change of the banners and the enabling of buttons lead to `refresh` by themselves. After a
 * change to `shows` the owner has to call it.
 */
#include "scenes/work/WorkingSceneView.h"

#include "async/Tween.h"
#include "helper/ad/AdBannerManager.h"
#include "helper/player/BeginnerChallengeHelper.h"
#include "helper/player/TutorialStatus.h"
#include "platform/art/Art.h"
#include "scenes/home/ViewerInfoHeader.h"
#include "ui/ad/RemoveBannerAdWindowManager.h"
#include "ui/parts/FadingControls.h"
#include "ui/status/Badge.h"
#include "zel/display/TransparentTouchButton.h"
#include "zel/screen/ScreenResolutionUtil.h"

namespace {

// Negative, because y grows downwards: an overlap of 50 gives -50, which lifts the footer and the
// companions by that much.
double aboveBottomBanner() {
  return -AdBannerManager::instance().bottomBannerOverlapHeight();
}

}  // namespace

WorkingSceneView::WorkingSceneView() = default;
WorkingSceneView::~WorkingSceneView() = default;

void WorkingSceneView::setUp() {
  ViewOf::setUp();
  addMenu();
  addHeader();
  // Just the menu's controls are handed over to fade; the header isn't among them.
  fading = keep(make<FadingControls>(std::vector<Node*>{controls_.get()}));
  fading->sigFadeOut.add(this, [this] { setMode(Mode::Faded); });
  ScreenResolutionUtil::keepToEdge(*menu_, -1);
  ScreenResolutionUtil::keepToEdge(*caption_, 1);
  ScreenResolutionUtil::keepToEdge(*companions_, 1);
  ScreenResolutionUtil::keepToEdge(*btnCancelWork, -0.5);
  ScreenResolutionUtil::keepToEdge(*btnGoRoom, -0.5);
}

/// The buttons are those of the home.
void WorkingSceneView::addMenu() {
  auto add = [this](const QString& name) {
    return menu_->addChild(Art::make<TmButton>("home/free_mode.svg#" + name));
  };
  btnCamera = add("btnCamera");
  btnMail = add("btnMail");
  btnCert = add("btnCert");
  btnBeginner = add("btnBegginer");
  // The narrow one of visits has room beside the job's name.
  btnRemoveBanner = menu_->addChild(Art::make<TmButton>("visit/panels.svg#removeBannerAdButton"));
  btnRemoveBanner->setPosition(434, 24);
  // Placed from `btnMail`, so it has to come after that button. Being added last, it is drawn over
  // the buttons.
  badge_ = menu_->addChild(Badge::create(0));
  badge_->setName("mailBadge");
  badge_->setPosition(btnMail->x() + 28, btnMail->y() - 24);
}

void WorkingSceneView::addHeader() {
  header = addChild(make<ViewerInfoHeader>());
  header->setVisible(false);
  btnVideo = header->header->btnVideo.ref().as<TmButton>();
  btnVideo->setPosition(222, 67);  // beside the fatigue
  const Node& counter = *header->header->ctfKingPoint;
  // The counter itself is a plain node, so an invisible button is laid over it. It goes into the
  // header, and so moves and hides with it.
  btnKingPoint = header->addChild(
      make<TransparentTouchButton>(112, 60, TransparentTouchButton::Options{.autoRemove = false}));
  btnKingPoint->setName("btnKingPoint");
  btnKingPoint->setPosition(counter.x() - 46, counter.y() - 14);
}

// Needs at least two names. The panel takes the wider one plus 16 on either side: widths of 100
// and 140 give 172. Its right edge is fixed, so longer names let it grow to the left, and index 0
// puts it behind them.
void WorkingSceneView::nameCompanions(const QStringList& names) {
  tfFriend1_->setText(names[0]);
  tfFriend2_->setText(names[1]);
  double right = tfFriend1_->bounds().right() + 16,
         width = std::max(tfFriend1_->textWidth(), tfFriend2_->textWidth()) + 32;
  companions_->addChildAt(Art::make("common.svg#panel", {width, 74}), 0)
      ->setPosition(right - width, tfFriend1_->y() - 8);
}

std::array<TmButton*, 4> WorkingSceneView::menuButtons() const {
  return {btnCamera.get(), btnMail.get(), btnCert.get(), btnBeginner.get()};
}

// Setting the present mode again does nothing, so the footer doesn't slide in twice.
void WorkingSceneView::setMode(Mode mode) {
  if (std::exchange(mode_, mode) == mode) return;
  if (mode != Mode::Faded) fading->fadeIn();
  if (mode == Mode::Header) slideFooterIn();
  refresh();
}

void WorkingSceneView::slideFooterIn() {
  // An earlier slide is stopped, or two tweens would move the footer at once. The refresh at the
  // end renews the touch areas where the buttons have come to rest.
  if (slide_) slide_->stop();
  footer_->setY(100);
  slide_ = Tween::to(footer_.get(), 0.2, {.y = aboveBottomBanner()}, Ease::CubicOut);
  slide_->done().then(this, &WorkingSceneView::refresh);
}

void WorkingSceneView::refresh() {
  auto show = [this](auto& button, bool shown) {
    button.setVisible(shown);
    // In `Faded` the menu still counts as shown, but its buttons give up their touch areas, so a
    // tap there reaches the stage.
    bool isLive = shown && mode_ != Mode::Faded;
    isLive ? button.refreshTouchArea() : button.removeTouchArea();
  };
  bool hasHeader = shows.anything && mode_ == Mode::Header;
  bool hasMenu = shows.anything && mode_ != Mode::Header;
  bool hasButtons = hasMenu && shows.menuButtons && TutorialStatus::completeAll();

  controls_->setVisible(hasMenu);
  for (TmButton* button : menuButtons()) {
    show(*button, hasButtons);
    // `show` has just given a visible button its touch area, so a disabled one has to lose it
    // again afterwards.
    if (!button->isEnabled()) button->removeTouchArea();
  }
  bool hasGraduated = UserData::viewer()->certs.get(BeginnerChallengeHelper::AllDoneCertId);
  if (hasGraduated) show(*btnBeginner, false);
  show(*btnRemoveBanner, hasButtons && RemoveBannerAdWindowManager::needShowRemoveAdBannerButton());
  badge_->setVisible(hasButtons && shows.unread > 0);
  badge_->setValue(shows.unread);
  // This writes back into `shows`: once the menu is left the hint is gone, and returning doesn't
  // bring it back unless the owner sets it anew.
  if (mode_ != Mode::Menu || !shows.menuButtons) shows.beginnerHint = false;
  hint_->setVisible(shows.beginnerHint);

  header->setVisible(hasHeader);
  footer_->setVisible(hasHeader);
  show(*btnVideo, hasHeader && shows.videoButton);
  show(*btnKingPoint, hasHeader);
  show(*btnCancelWork, hasHeader);
  show(*btnGoRoom, hasHeader);
}

void WorkingSceneView::enableMenuButtons(bool enabled) {
  for (TmButton* button : menuButtons()) {
    button->disabledBrightness = 1;
    button->setEnabled(enabled);
  }
  // Touch areas depend on `isEnabled`, so they are worked out again.
  refresh();
}

void WorkingSceneView::avoidBanner() {
  double top = AdBannerManager::instance().topBannerOverlapHeight();
  menu_->setY(top);
  caption_->setY(top);
  header->setY(top);
  // A running slide would carry the footer on to the height of the old banner.
  if (slide_) slide_->stop();
  footer_->setY(aboveBottomBanner());
  companions_->setY(aboveBottomBanner());
  refresh();
}
