/*
 * Shows a window over a dark pane and completes the task when the player cancels or has finished
 * adding an account. If he leaves the account scene without finishing, the window is still there
 * and the task goes on.
 */
#include "scenes/title/AlertFacebookLoginTask.h"

#include "platform/art/View.h"
#include "scenes/etc/account/AddSnsScene.h"
#include "zel/core/Director.h"
#include "zel/display/Layouter.h"
#include "zel/display/TransparentTouchButton.h"
#include "zel/ui/component/TmButton.h"

namespace {

class FacebookLoginView : public ViewOf<FacebookLoginView> {
 public:
  static constexpr auto File = "ui/facebook_login.svg";

  Part<TmButton> btnCancel{this, "btnCancel"}, btnConnect{this, "btnConnect"};
};

}  // namespace

void AlertFacebookLoginTask::run(const Value&) {
  auto dark = container_->addChild(TransparentTouchButton::createPane(0.6));
  auto window = make<FacebookLoginView>();
  // The window is captured as a plain pointer, because its own buttons store this handler and a
  // Ref would make it hold itself.
  auto close = [this, dark, window = window.get()] {
    dark->removeFromParent();
    window->removeFromParent();
    complete();
  };
  window->btnCancel->sigTouch.add(this, close);
  window->btnConnect->sigTouch.add(this, [this, close] {
    auto scene = make<AddSnsScene>();
    scene->sigComplete.addOnce(this, close);
    Director::pushScene(scene);
  });
  $(window).centerX().centerY().addTo(container_);
}
