/*
 * Plays the gain of experience step by step and completes the task at the end. `run` goes straight
 * to `complete` when there is nothing to count. Otherwise `countUp` opens a window, runs the meter
 * from the old values to the new ones and closes the window again. If the level has changed,
 * `showBonuses` follows and the task completes when its cards are confirmed.
 */
#include "scenes/valentine/level/ShowAddValentineExpTask.h"

#include "async/Futures.h"
#include "helper/valentine/ValentineUtil.h"
#include "scenes/valentine/level/ValentineLevelComponent.h"
#include "scenes/valentine/level/ValentineLevelView.h"
#include "scenes/valentine/level/ValentineLevelupUi.h"
#include "ui/GlobalTab.h"
#include "zel/core/Scene.h"

namespace {

class ValentineLevelWindow : public ViewOf<ValentineLevelWindow> {
 public:
  static constexpr auto File = "valentine/level_window.svg";
  Part<Container> levelComponent{this, "levelComponent"};
  Part<Text> tfAddExp{this, "tfAddExp"};
};

}  // namespace

ShowAddValentineExpTask::ShowAddValentineExpTask(const Ref<Scene>& scene, Ref<ChangeValues> changes)
    : scene_(*scene), changes_(std::move(changes)) {}

void ShowAddValentineExpTask::run(const Value&) {
  // The level before the party decides: with a top level of 10, going from 9 to 10 is still shown,
  // while a gain at 10 is not.
  const Ref<V2018Master>& master = $v2018().master();
  bool hasGrown = master && $v2018().data() && changes_->v2018Exp.add > 0 &&
                  changes_->v2018Level.prev < master->maxLevel();
  hasGrown ? countUp() : complete();
}

void ShowAddValentineExpTask::countUp() {
  const V2018& now = *$v2018().data();
  LevelComponent::Gain gain{.fromLevel = changes_->v2018Level.before(now.level),
                            .toLevel = now.level,
                            .fromValue = changes_->v2018Exp.prev,
                            .toValue = changes_->v2018Exp.current,
                            .added = changes_->v2018Exp.add};

  auto window = scene_.addChild(make<ValentineLevelWindow>());
  window->setPosition(252, 230);
  window->tfAddExp->setText("経験値 +" + QString::number(gain.added));
  auto view = window->levelComponent->addChild(make<ValentineLevelView>());
  // The window keeps the component, which drives the view's parts but is not added as a child
  // itself.
  auto meter = window->keep(make<ValentineLevelComponent>(
      scene_, LevelComponent::Parts{view->ctfLevel, view->ctfLevelMeter, view->meterLevel},
      LevelComponent::Start{gain.fromValue, gain.fromLevel,
                            changes_->v2018NeedExp.before(now.needExp)}));

  // Each step waits for the future of the one before, so the window stays until the fanfares are
  // over and the second pause has passed.
  Futures::delayed(0.5)
      .chain(this, [meter, gain] { return meter->addWithLevelupAnime(gain); })
      .chain(this, [] { return Futures::delayed(1.8); })
      .then(this, [this, window] {
        window->removeFromParent();
        window->dispose();
        // A gain within one level brings no cards, so the task ends here.
        changes_->v2018Level.isChanged() ? showBonuses() : complete();
      });
}

void ShowAddValentineExpTask::showBonuses() {
  Ref<V2018TravelResult> result = $v2018().data()->lastTravelResult;
  auto cards = make<ValentineLevelupUi>();
  // The present is the first bonus of the last party, or null if there was no party or no bonus.
  cards->fill(changes_->v2018Level.current,
              result && !result->bonus.empty() ? result->bonus.front() : nullptr);
  scene_.addChild(cards);
  // Comes right after the cards have released their touch guard, and turns the tab off again while
  // they are still up.
  cards->sigResume.add(this, [] { GlobalTab::instance().setEnable(false); });
  cards->sigComplete.addOnce(this, [this, cards = cards.get()] {
    // The signal belongs to the cards, and their parent may hold the last reference. `held` keeps
    // them alive until `dispose` and `complete` are through; a reference in the capture would make
    // the cards own themselves.
    Ref<Node> held(cards);
    cards->removeFromParent();
    cards->dispose();
    complete();
  });
}
