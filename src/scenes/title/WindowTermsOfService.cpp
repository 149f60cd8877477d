/*
 * Asks for consent to the terms, and can show their text in a web view under a bar of its own. The
 * constructor's flag picks the picture and the way consent is recorded: on the device at first,
 * through the user data service after a change. Both ways end in finish, which removes the window
 * and then dispatches sigAccept. While the page is open, bar_ and page_ are set and banners are
 * held back; closePage undoes all of that.
 */
#include "scenes/title/WindowTermsOfService.h"

#include "helper/ad/AdBannerManager.h"
#include "helper/player/TutorialStatus.h"
#include "model/Master.h"
#include "platform/art/View.h"
#include "platform/net/Servers.h"
#include "service/UserDataService.h"
#include "ui/dialog/TamveloDialog.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"
#include "zel/display/LayoutConst.h"
#include "zel/display/XStageWebView.h"
#include "zel/ui/component/TmButton.h"

class WindowTermsOfServiceView : public ViewOf<WindowTermsOfServiceView> {
 public:
  static constexpr auto File = "title/terms.svg";

  Part<TmButton> btnShow{this, "btnShow"}, btnDeny{this, "btnDeny"}, btnAccept{this, "btnAccept"};
};

class WindowTermsOfServiceView2 : public ViewOf<WindowTermsOfServiceView2> {
 public:
  static constexpr auto File = "title/terms_update.svg";

  Part<TmButton> btnShow{this, "btnShow"}, btnDeny{this, "btnDeny"}, btnAccept{this, "btnAccept"};
};

class TermsOfServiceHeader : public ViewOf<TermsOfServiceHeader> {
 public:
  static constexpr auto File = "title/terms_header.svg";

  Part<TmButton> closeBtn{this, "closeBtn"};
};

WindowTermsOfService::~WindowTermsOfService() = default;

void WindowTermsOfService::setUp() {
  MSprite::setUp();
  first_ ? build<WindowTermsOfServiceView>() : build<WindowTermsOfServiceView2>();
}

// Both views name their three buttons alike, so one template wires either. Denying only brings an
// alert, and the window stays.
template <class View>
void WindowTermsOfService::build() {
  auto view = addChild(make<View>());
  view->btnShow->sigTouch.add(this, &WindowTermsOfService::showPage);
  view->btnDeny->sigTouch.add(this, [] {
    TamveloDialog::showAlert(
        "",
        "「ちいさなともだち "
        "ぽむるてきろ」をご利用頂くには、利用規約に同意して頂く必要があります。");
  });
  view->btnAccept->sigTouch.add(this, &WindowTermsOfService::accept);
}

void WindowTermsOfService::showPage() {
  // A second touch while the page is open would otherwise overwrite page_ and bar_, and leave the
  // first bar in the top layer.
  if (page_) return;
  auto& banners = AdBannerManager::instance();
  banners.hideTopBanner();
  banners.isRestrict = true;  // the player's record may yet bring one
  bar_ = Director::topLayerSprite()->addChild(make<TermsOfServiceHeader>());
  bar_->closeBtn->sigTouch.add(this, &WindowTermsOfService::closePage);
  constexpr int Top = LayoutConst::SCENE_BAR_HEIGHT;
  page_ = make<XStageWebView>(LayoutConst::SCREEN_WIDTH, LayoutConst::SCREEN_HEIGHT - Top, 0, Top);
  auto icon = Art::make("common.svg#loadingIcon");
  icon->setScale(0.5);
  page_->setConnectioningIcon(icon, 824, 36);
  page_->loadURL(Servers::content() + "/tamvelo/doc/kiyaku.htm");
}

void WindowTermsOfService::closePage() {
  if (!page_) return;
  std::exchange(bar_, nullptr)->removeFromParent();
  std::exchange(page_, nullptr)->remove();
  auto& banners = AdBannerManager::instance();
  banners.isRestrict = false;
  // Banners may not have been set up yet when the terms are read at the first start; then there is
  // nothing to bring back.
  if (banners.initialized()) banners.showIfNeed();
}

void WindowTermsOfService::onRemovedFromStage() {
  // The bar hangs in the Director's top layer, not in this window, so it wouldn't go by itself
  // when the window leaves the stage.
  closePage();
  MSprite::onRemovedFromStage();
}

void WindowTermsOfService::accept() {
  if (!first_) {
    // The window goes only when the update has completed, not at the touch.
    HandleFutureUtil::syncNormal($userData().updateKiyakuVersion(Master::versions()->kiyakuVersion))
        .then(this, &WindowTermsOfService::finish);
    return;
  }
  TutorialStatus::setAgreedTermsOfService(true);
  ClientStatus::instance().save();
  finish();
}

void WindowTermsOfService::finish() {
  // Leaving the parent may drop the last other reference to this window, and sigAccept is a member
  // that is still needed afterwards.
  Ref self(this);
  if (parent()) removeFromParent();
  sigAccept.dispatch();
}
