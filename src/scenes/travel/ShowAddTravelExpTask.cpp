/*
 * Shows the gain in outing experience in a small window at the middle of the scene, then completes
 * the task. run collects the values before and after, hands the window's text fields and meter to
 * a TravelLevelComponent, and chains a pause, the animation, another pause and the cleanup.
 */
#include "scenes/travel/ShowAddTravelExpTask.h"

#include "async/Futures.h"
#include "model/player/ChangeValues.h"
#include "platform/art/View.h"
#include "ui/component/CachedTextField.h"
#include "ui/component/Meter.h"
#include "ui/level/TravelLevelComponent.h"
#include "zel/core/Scene.h"

namespace {

class TravelLevelWindow : public ViewOf<TravelLevelWindow> {
 public:
  static constexpr auto File = "travel/level_window.svg";
  static constexpr double Width = 350, Height = 180;

  Part<Container> level{this, "levelComponent"};
  Part<CachedTextField> ctfLevel{this, "ctfLevel"}, ctfLevelMeter{this, "ctfLevelMeter"};
  Part<Meter> meterLevel{this, "meterLevel"};
};

}  // namespace

ShowAddTravelExpTask::ShowAddTravelExpTask(Scene& scene, Ref<ChangeValues> changes)
    : scene_(scene), changes_(std::move(changes)) {}

ShowAddTravelExpTask::~ShowAddTravelExpTask() = default;

void ShowAddTravelExpTask::run(const Value&) {
  // Without anything to show the task still has to complete, or whatever waits for it would hang.
  // The level before the gain decides: with a maximum of 10, a step from 9 to 10 is shown, but a
  // gain at 10 is not.
  if (!changes_ || changes_->travelExp.add <= 0 ||
      changes_->travelLevel.prev >= int(Master::versions()->maxTravelLevel)) {
    return complete();
  }
  const UserData& player = *UserData::viewer();
  LevelComponent::Gain gain{.fromLevel = changes_->travelLevel.before(player.travelLevel),
                            .toLevel = changes_->travelLevel.after(player.travelLevel),
                            .fromValue = changes_->travelExp.before(player.travelExp),
                            .toValue = changes_->travelExp.after(player.travelExp),
                            .added = int(changes_->travelExp.add)};

  auto window = scene_.addChild(make<TravelLevelWindow>());
  window->setPosition((LayoutConst::MAIN_SCREEN_WIDTH - TravelLevelWindow::Width) / 2,
                      (LayoutConst::MAIN_SCREEN_HEIGHT - TravelLevelWindow::Height) / 2);
  auto level = window->keep(make<TravelLevelComponent>(
      scene_, LevelComponent::Parts{window->ctfLevel, window->ctfLevelMeter, window->meterLevel},
      LevelComponent::Start{gain.fromValue, gain.fromLevel,
                            changes_->travelNeedExp.before(player.travelNeedExp)}));
  // The component works on the scene, not inside the window, so the place of the level part is
  // added to that of the window.
  level->origin = {window->x() + window->level->x(), window->y() + window->level->y()};

  // level and gain are captured by value, because run has long returned when the animation starts.
  Futures::delayed(0.5)
      .chain(this, [level, gain] { return level->addWithLevelupAnime(gain); })
      .chain(this, [] { return Futures::delayed(1.3); })
      .then(this, [this, window] {
        // The captured reference keeps the window alive after it has left the scene, so it can be
        // disposed of last, once the task has completed.
        window->removeFromParent();
        complete();
        window->dispose();
      });
}
