/*
 * Shows a gauge while the game starts, then swaps it for the title and its buttons, and moves both
 * out of the way of ad banners. It is driven from outside by refreshLoadingView and then
 * showTitle, after which isTitle holds. The parts that give way are kept in upper_ and lower_ with
 * their resting y, and the banner signals work from that y. So a part has to be given to hold
 * while it stands at its resting place.
 */
#include "scenes/title/TitlePage.h"

#include "helper/ad/AdBannerManager.h"
#include "helper/ad/AdConfig.h"
#include "quorbi/Quorbi.h"
#include "quorbi/model/QuorbiConfig.h"
#include "scenes/title/ProfileCard.h"
#include "scenes/title/QuorbiHeader.h"
#include "scenes/title/TitleNotices.h"
#include "scenes/title/TitleSceneView.h"
#include "zel/display/LayoutConst.h"
#include "zel/display/text/FTETextFieldBuilder.h"
#include "zel/screen/IPhoneXUtil.h"
#include "zel/screen/ScreenResolutionUtil.h"
#include "zel/util/NativeApplicationUtil.h"

namespace {
constexpr double HeaderHeight = 60;
}

TitlePage::TitlePage() = default;
TitlePage::~TitlePage() = default;

void TitlePage::setUp() {
  Container::setUp();
  view_ = addChild(make<TitleSceneView>());
  addGauge();
  view_->btnStartApp->setVisible(false);
  view_->btnMenu->setVisible(false);
  view_->ctfAppVersion->setText("バージョン " + NativeApplicationUtil::versionNumber());
  ScreenResolutionUtil::keepToEdge(*view_->ctfAppVersion, -1);
  ScreenResolutionUtil::keepToEdge(*view_->btnMenu, -0.5);
  fukidashiContainer_ = addChild(make<Container>());

  // The resting places are recorded only after addGauge, which makes ftfPercent_ and may lift the
  // gauge by 24. On the iPhone X series the percent text is therefore held at 582, not 606, and no
  // banner undoes the lift.
  hold(upper_, view_->logo.ref());
  hold(upper_, view_->ctfAppVersion.ref());
  hold(upper_, fukidashiContainer_);
  hold(lower_, view_->meterBg.ref());
  hold(lower_, view_->meter.ref());
  hold(lower_, ftfPercent_);
  hold(lower_, view_->btnMenu.ref());
  hold(lower_, view_->btnStartApp.ref());
  auto& banners = AdBannerManager::instance();
  banners.sigShowBottomBanner.add(this, &TitlePage::adjustButtonY);
  banners.sigHideBottomBanner.add(this, &TitlePage::readjustButtonY);
}

// The gauge.

void TitlePage::addGauge() {
  view_->meter->initialize(0, 100);
  ftfPercent_ = FTETextFieldBuilder::build("")
                    .width(960)
                    .size(22)
                    .alignCenter()
                    .bold()
                    .color(0xFFFFFF)
                    .pos(0, 606)
                    .addTo(Ref(this));
  if (IPhoneXUtil::isIPhoneXSeries()) {
    for (Node* part : {view_->meterBg.get(), static_cast<Node*>(view_->meter.get()),
                       static_cast<Node*>(ftfPercent_.get())}) {
      part->setY(part->y() - 24);
    }
  }
  ScreenResolutionUtil::keepFitted(*view_->meter, [this] { fitMeter(); });
  refreshLoadingView(0);
}

// Fits the gauge to the covering rect: one that is a quarter wider than SCREEN_WIDTH gives a
// scaleFactor of 1.25. The value is set again from percent_, so a refit keeps the progress.
void TitlePage::fitMeter() {
  QRectF screen = ScreenResolutionUtil::getCoverRect();
  view_->meter->setX(screen.x());
  view_->meter->scaleFactor = screen.width() / LayoutConst::SCREEN_WIDTH;
  view_->meter->setValue(percent_);
}

void TitlePage::refreshLoadingView(int percent) {
  percent_ = percent;
  ftfPercent_->setText(QStringLiteral("アプリ起動準備中(%1%)").arg(percent));
  view_->meter->setValue(percent);
}

// The title.

void TitlePage::showTitle() {
  view_->meter->setVisible(false);
  view_->meterBg->setVisible(false);
  ftfPercent_->setVisible(false);
  view_->btnStartApp->setVisible(true);
  view_->btnMenu->setVisible(true);
  if (AdConfig::enabledInsentive()) addHeader();
  // Put in at the index of the card's container, the notices stay behind the player's card. They
  // are held before adjustButtonY runs, so a banner that is already up moves them too.
  hold(upper_, addChildAt(make<TitleNotices>(), indexOf(fukidashiContainer_.get())));
  adjustButtonY();
}

bool TitlePage::isTitle() const {
  return view_->btnStartApp->visible();
}

void TitlePage::addHeader() {
  header_ = addChild(make<QuorbiHeader>(Quorbi::current()->config()->user));
  hold(upper_, header_);
  // Only the resting y changes here; the text itself moves when showTitle calls adjustButtonY.
  for (Held& held : upper_) {
    if (held.node == view_->ctfAppVersion.ref()) held.y += HeaderHeight;
  }
}

void TitlePage::showProfile() {
  auto card = fukidashiContainer_->addChild(make<ProfileCard>());
  card->setPosition(10, 108);
  ScreenResolutionUtil::keepToEdge(*card, -1);
}

// Banners.

void TitlePage::hold(std::vector<Held>& parts, const Ref<Node>& node) {
  parts.push_back({node, node->y()});
}

void TitlePage::adjustButtonY() {
  double covered = AdBannerManager::instance().topBannerOverlapHeight();
  // Each y is computed from the resting place, not the current one, so repeated signals don't add
  // up. With 50 covered, an upper part resting at 60 goes to 110, and a lower one at 606 goes to
  // 556.
  for (const Held& held : upper_) held.node->setY(held.y + covered);
  for (const Held& held : lower_) held.node->setY(held.y - covered);
  for (TmButton* button : {view_->btnMenu.get(), view_->btnStartApp.get()}) {
    if (button->visible()) button->refreshTouchArea();
  }
  if (header_) header_->refreshTouchAreas();
}

/// The lower parts stay: another banner comes soon.
void TitlePage::readjustButtonY() {
  for (const Held& held : upper_) held.node->setY(held.y);
  if (header_) header_->refreshTouchAreas();
}
