/*
 * Slides a window about the event's level in over a pane, and completes the task once the window
 * has slid out again. Control passes from run through onArrived to leave: the end of the slide
 * calls the second, a touch on the OK button the third. Both nodes are children of the caller's
 * container and are taken out of it at the end.
 */
#include "ui/party/ExplainEventLevelTask.h"

#include "async/Futures.h"
#include "model/guest/PartyEventInfoLocator.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "scenes/guest/event/EventLevelupBonusListScene.h"
#include "ui/window/WindowSlide.h"
#include "zel/core/Director.h"
#include "zel/display/Layouter.h"
#include "zel/display/TransparentTouchButton.h"
#include "zel/ui/component/TmButton.h"

class ExplainOmotenashiLevelWinView : public ViewOf<ExplainOmotenashiLevelWinView> {
 public:
  static constexpr auto File = "party/explain_level.svg";
  Part<Text> tfTitle{this, "tfTitle"};
  Part<TmButton> btnOk{this, "btnOk"}, btnLevelupBonus{this, "btnLevelupBonus"};
};

ExplainEventLevelTask::ExplainEventLevelTask(Container& container) : container_(container) {}
ExplainEventLevelTask::~ExplainEventLevelTask() = default;

void ExplainEventLevelTask::run(const Value&) {
  pane_ = container_.addChild(TransparentTouchButton::createPane(0.6));
  window_ = $(make<ExplainOmotenashiLevelWinView>()).pos(80, -600).addTo(&container_);
  // Without a target event the title keeps the text it was created with.
  if (Ref<PartyEventInfo> event = PartyEventInfoLocator::targetEventInfo()) {
    window_->tfTitle->setText(event->level + "を上げよう！");
  }
  WindowSlide::in(*window_, 0.4, 20).then(this, &ExplainEventLevelTask::onArrived);
}

void ExplainEventLevelTask::onArrived() {
  // Connected only after the slide, so a touch on the moving window opens nothing.
  window_->btnLevelupBonus->sigTouch.add(
      this, [] { Director::pushScene(classOf<EventLevelupBonusListScene>()); });
  // addOnce keeps a second tap from sliding the window out and completing the task twice.
  window_->btnOk->sigTouch.addOnce(this, &ExplainEventLevelTask::leave);
}

void ExplainEventLevelTask::leave() {
  WindowSlide::out(*window_, 0.4, 640)
      .chain(this, [] { return Futures::delayed(0.15); })
      .then(this, [this] {
        window_->removeFromParent();
        pane_->removeFromParent();
        complete();
      });
}
