#include "scenes/title/AlertFacebookLoginTask.h"

#include "platform/art/View.h"
#include "scenes/etc/AddSnsScene.h"
#include "zel/core/Director.h"
#include "zel/display/Layouter.h"
#include "zel/display/TransparentTouchButton.h"
#include "zel/ui/component/TmButton.h"

namespace {

constexpr int Priority = 10'000'000;

class FacebookLoginView : public ViewOf<FacebookLoginView> {
 public:
  static constexpr auto File = "ui/facebook_login.svg";

  Part<TmButton> btnCancel{this, "btnCancel"}, btnConnect{this, "btnConnect"};
};

}  // namespace

Future<> AlertFacebookLoginTask::start() {
  Completer<> gone;
  auto dark = container_->addChild(make<TransparentTouchButton>(
      960, 640,
      TransparentTouchButton::Options{
          .autoRemove = false, .alpha = 0.6, .touchPriority = Priority}));
  auto window = make<FacebookLoginView>();
  window->btnCancel->touchPriority = window->btnConnect->touchPriority = Priority + 10;
  auto close = [=, window = window.get()] {
    if (!window->parent()) return;
    dark->removeFromParent();
    window->removeFromParent();
    gone.complete();
  };
  window->btnCancel->sigTouch.add(window.get(), close);
  window->btnConnect->sigTouch.add(window.get(), [close, window = window.get()] {
    auto scene = make<AddSnsScene>();
    scene->sigComplete.addOnce(window, close);
    Director::pushScene(scene);
  });
  $(window).centerX().centerY().addTo(container_);
  return gone.future();
}
