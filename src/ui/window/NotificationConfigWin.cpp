/*
 * Offers a yes and a no in a view of its own. Yes switches the notifications on in the player's
 * data and sends them to the server; either button then closes the window, without waiting for the
 * reply.
 */
#include "ui/window/NotificationConfigWin.h"

#include "model/player/UserData.h"
#include "platform/art/View.h"
#include "service/Services.h"
#include "service/UserDataService.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/ui/component/TmButton.h"

namespace {

class NotificationConfigWinView : public ViewOf<NotificationConfigWinView> {
 public:
  static constexpr auto File = "ui/notification.svg";

  Part<TmButton> btnOk{this, "btnOk"}, btnNo{this, "btnNo"};
};

}  // namespace

void NotificationConfigWin::setUp() {
  MSprite::setUp();
  setPosition(118, 168);
  auto view = addChild(make<NotificationConfigWinView>());
  view->btnOk->sigTouch.add(this, [this] {
    turnOn();
    close();
  });
  view->btnNo->sigTouch.add(this, &NotificationConfigWin::close);
}

void NotificationConfigWin::turnOn() {
  // A reference, so the player's own settings change at once, before the server has answered.
  NotificationConfig& config = UserData::viewer()->notificationConfig;
  config.workEnd = config.present = config.information = true;
  config.friendRequest = config.makeItemEnd = true;
  // The request isn't tied to a window, as turnOn is static and may be called without one.
  HandleFutureUtil::asyncEasy($userData().updateNotificationConfig(config), {},
                              "通知の設定に失敗しました");
}

void NotificationConfigWin::close() {
  // Keeps the window alive after its parent lets go of it, until the listeners, who find it
  // already removed, have been told.
  Ref self(this);
  removeFromParent();
  sigClose.dispatch();
}
