#include "ui/party/ExplainEventLevelTask.h"

#include "async/Futures.h"
#include "async/Tween.h"
#include "model/guest/PartyEventInfoLocator.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "scenes/guest/event/EventLevelupBonusListScene.h"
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
  endWith(container_);
  pane_ = container_.addChild(TransparentTouchButton::createStageSizeTransparentTouchButton(
      {.autoRemove = false, .alpha = 0.6, .fillOutScreen = true}));
  window_ = $(make<ExplainOmotenashiLevelWinView>()).pos(80, -600).addTo(&container_);
  if (Ref<PartyEventInfo> event = PartyEventInfoLocator::targetEventInfo()) {
    window_->tfTitle->setText(event->level + "を上げよう！");
  }
  Tween::to(window_.get(), 0.4, {.y = 20}, Ease::QuadOut)
      ->done()
      .then(this, &ExplainEventLevelTask::onArrived);
}

void ExplainEventLevelTask::onArrived() {
  window_->btnLevelupBonus->refreshTouchArea();
  window_->btnOk->refreshTouchArea();
  window_->btnLevelupBonus->sigTouch.add(
      this, [] { Director::pushScene(classOf<EventLevelupBonusListScene>()); });
  window_->btnOk->sigTouch.addOnce(this, &ExplainEventLevelTask::leave);
}

void ExplainEventLevelTask::leave() {
  window_->btnLevelupBonus->removeTouchArea();
  window_->btnOk->removeTouchArea();
  Tween::to(window_.get(), 0.4, {.y = 640}, Ease::QuadOut)
      ->done()
      .chain(this, [] { return Futures::delayed(0.15); })
      .then(this, [this] {
        window_->removeFromParent();
        pane_->removeFromParent();
        complete();
      });
}

Future<> ExplainEventLevelTask::onErrorByExecutor(const Error&) {
  return Futures::success();
}
