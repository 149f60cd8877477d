/*
 * Fills the header from the account's user and switches it between guest and signed-in player.
 * refresh() runs at setup and whenever the running scene becomes active again, after the user has
 * been read anew. Each change of layout ends with new touch areas, since the buttons move and
 * change their visibility.
 */
#include "scenes/title/QuorbiHeader.h"

#include "async/Tween.h"
#include "model/player/UserData.h"
#include "platform/device/Device.h"
#include "quorbi/Quorbi.h"
#include "quorbi/model/QuorbiConfig.h"
#include "scenes/etc/account/ConnectSnsScene.h"
#include "scenes/etc/account/QuorbiLoginScene.h"
#include "ui/toast/Toast.h"
#include "util/WebViewUtil.h"
#include "zel/core/Director.h"
#include "zel/screen/ScreenResolutionUtil.h"

void QuorbiHeader::setUp() {
  QuorbiHeaderView::setUp();
  ScreenResolutionUtil::keepToEdge(*btnLogin, 1);
  ScreenResolutionUtil::keepToEdge(*btnCurrentLogin, 1);
  ScreenResolutionUtil::keepToEdge(*btnQuorbi, -1);
  refresh();
  // The account's pages may have changed it.
  Director::runningScene()->sigSceneActive.add(this, [this] {
    user_ = Quorbi::current()->config()->user;
    refresh();
  });
  if (user_ && user_->isQuorbiLogin()) {
    textAlert->setVisible(false);
  } else {
    // A guest sees the note for 3.6 seconds before it fades within 0.8.
    Director::runningScene()->delay(this, 3.6,
                                    [this] { Tween::to(textAlert.get(), 0.8, {.alpha = 0}); });
  }
  btnLogin->sigTouch.add(this, [] { Director::pushScene(make<QuorbiLoginScene>()); });
  btnCurrentLogin->sigTouch.add(this, [] { Director::pushScene(make<ConnectSnsScene>()); });
  btnQuorbi->sigTouch.add(this, [] { WebViewUtil::openOutside(Quorbi::webUrl()); });
  btnCopy->sigTouch.add(this, &QuorbiHeader::copyId);
}

void QuorbiHeader::refresh() {
  bool signedIn = user_ && user_->isQuorbiLogin();
  btnLogin->setVisible(!signedIn);
  btnCurrentLogin->setVisible(signedIn);
  ctfUserId->setText((signedIn ? "ユーザーID: " : "ゲストユーザーID: ") + UserData::viewer()->id);
  // Puts the button 13 behind the end of the centred text, so the text has to be set first. With x
  // 100, width 300 and a text 200 wide, the text ends at 350 and the button stands at 363.
  btnCopy->setX(ctfUserId->x() + (ctfUserId->style().width + ctfUserId->textWidth()) / 2 + 13);
  refreshTouchAreas();
}

void QuorbiHeader::refreshTouchAreas() {
  for (TmButton* button : {btnLogin.get(), btnCurrentLogin.get(), btnQuorbi.get(), btnCopy.get()}) {
    // Hidden buttons are passed over; refresh() comes here after it has set the visibility, so one
    // that appears gets its area then.
    if (button->visible()) button->refreshTouchArea();
  }
}

void QuorbiHeader::copyId() {
  Device::setClipboard(UserData::viewer()->id);
  Toast::show("ユーザーIDをコピーしました", 1);
}
