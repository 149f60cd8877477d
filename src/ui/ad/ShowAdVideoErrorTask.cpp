/*
 * Slides the cause of a video error in over a dark pane and leaves it there until a tap. `run`
 * brings both in, `awaitTap` arms the pane, and `onGone` takes the container off the top layer.
 */
#include "ui/ad/ShowAdVideoErrorTask.h"

#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "zel/core/Director.h"
#include "zel/display/TransparentTouchButton.h"

namespace {

class AdVideoErrorWindow : public ViewOf<AdVideoErrorWindow> {
 public:
  static constexpr auto File = "ad/video_error.svg";
  Part<Text> tfError{this, "tfError"};
};

}  // namespace

ShowAdVideoErrorTask::ShowAdVideoErrorTask(QString cause)
    : SlidingTask(make<Container>()), cause_(std::move(cause)) {}

void ShowAdVideoErrorTask::run(const Value&) {
  // The video's screen, which is in front, closes under it.
  Director::topLayerSprite()->addLasting(container);
  auto window = make<AdVideoErrorWindow>();
  window->tfError->setText("(" + cause_ + ")");
  pane_ = TransparentTouchButton::createPane(0.4);
  pane_->alwaysTouch = true;
  slideIn(pane_, window);
}

void ShowAdVideoErrorTask::awaitTap() {
  // Heard only once, so that a second tap can't start another slide out.
  pane_->sigTouch.addOnce(this, [this] { slideOut(); });
}

void ShowAdVideoErrorTask::onGone() {
  container->removeFromParent();
}
