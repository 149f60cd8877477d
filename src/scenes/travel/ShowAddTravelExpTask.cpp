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

int valueBefore(const ChangeValue& change, int now) {
  return change.isChanged() ? change.prev : now;
}

int valueAfter(const ChangeValue& change, int now) {
  return change.isChanged() ? change.current : now;
}

}  // namespace

ShowAddTravelExpTask::ShowAddTravelExpTask(Scene& scene, Ref<ChangeValues> changes)
    : scene_(scene), changes_(std::move(changes)) {}

ShowAddTravelExpTask::~ShowAddTravelExpTask() = default;

void ShowAddTravelExpTask::run(const Value&) {
  if (!changes_ || changes_->travelExp.add <= 0 ||
      changes_->travelLevel.prev >= int(Master::versions()->maxTravelLevel)) {
    return complete();
  }
  const UserData& player = *UserData::viewer();
  LevelComponent::Gain gain{.fromLevel = valueBefore(changes_->travelLevel, player.travelLevel),
                            .toLevel = valueAfter(changes_->travelLevel, player.travelLevel),
                            .fromValue = valueBefore(changes_->travelExp, player.travelExp),
                            .toValue = valueAfter(changes_->travelExp, player.travelExp),
                            .added = int(changes_->travelExp.add)};

  auto window = scene_.addChild(make<TravelLevelWindow>());
  window->setPosition((LayoutConst::MAIN_SCREEN_WIDTH - TravelLevelWindow::Width) / 2,
                      (LayoutConst::MAIN_SCREEN_HEIGHT - TravelLevelWindow::Height) / 2);
  auto level = window->keep(make<TravelLevelComponent>(
      scene_, LevelComponent::Parts{window->ctfLevel, window->ctfLevelMeter, window->meterLevel},
      LevelComponent::Start{gain.fromValue, gain.fromLevel,
                            valueBefore(changes_->travelNeedExp, player.travelNeedExp)}));
  level->origin = {window->x() + window->level->x(), window->y() + window->level->y()};

  Futures::delayed(0.5)
      .chain(this, [level, gain] { return level->addWithLevelupAnime(gain); })
      .chain(this, [] { return Futures::delayed(1.3); })
      .then(this, [this, window] {
        window->removeFromParent();
        complete();
        window->dispose();
      });
}
