/*
 * Lists the levels of the target party event and opens a window with the bonuses of the one
 * tapped. initialize builds the frame, and showLevels fills in the list once the scene is on the
 * stage. window_ holds the open window, is null while there is none, and so allows one at a time.
 */
#include "scenes/guest/event/EventLevelupBonusListScene.h"

#include "lumcomponents/UI.h"
#include "lumcomponents/list/UIList.h"
#include "model/guest/PartyEventInfoLocator.h"
#include "platform/art/Art.h"
#include "ui/party/EventLevelupUi.h"
#include "ui/party/ValentineLevelupBonusListSceneView.h"
#include "zel/core/Director.h"
#include "zel/display/LayoutConst.h"
#include "zel/ui/touch/TouchGuard.h"

namespace {

constexpr auto EventLevelsLayout = R"(
  <list id="list" gapV="24" background="#D2F4FF,#FFFFFF" colour="#CCCCCC" seeThrough="true">
    <label id="label" width="1000" alignV="centre"><font color="#663333" size="32"/></label>
  </list>)";

}  // namespace

EventLevelupBonusListScene::EventLevelupBonusListScene() = default;
EventLevelupBonusListScene::~EventLevelupBonusListScene() = default;

void EventLevelupBonusListScene::initialize() {
  addChild(Art::make("ui/list_page.svg#sky"));
  listContainer_ = addChildWithMouseEnabled(make<Container>());
  listContainer_->setY(LayoutConst::SCENE_BAR_HEIGHT);
  auto view = addChild(make<ValentineLevelupBonusListSceneView>());
  view->closeBtn->sigTouch.add(this, [] { Director::popScene(); });
  TouchGuard::enableMouseEventWhileActive(this);
  sigAddedToStage().addOnce(this, &EventLevelupBonusListScene::showLevels);
}

void EventLevelupBonusListScene::showLevels() {
  UI::create(listContainer_, EventLevelsLayout, LayoutConst::SCREEN_WIDTH,
             LayoutConst::SCREEN_HEIGHT - LayoutConst::SCENE_BAR_HEIGHT);
  list_ = UI::findViewById<UIList>("list");
  list_->sigClicked().add(this, &EventLevelupBonusListScene::showBonuses);
  ValueList rows;
  Ref<PartyEventInfo> event = PartyEventInfoLocator::targetEventInfo();
  // Level 1 has no row: with a top level of 4 the rows are 2, 3 and 4. Without an event the list
  // stays empty.
  for (int level = 2; event && level <= event->getMaxLevel(); ++level) {
    rows.emplace_back(ValueMap{{"label", event->level + QString::number(level)}, {"level", level}});
  }
  list_->setData(rows);
}

void EventLevelupBonusListScene::showBonuses() {
  if (window_) return;
  auto window = make<EventLevelupUi>(list_->row()["level"].toInt(), /*isGot=*/false);
  // The window goes on the director's top layer, outside this scene, so closeBonuses has to remove
  // it there.
  window_ = Director::topLayerSprite()->addChild(window);
  TouchGuard::of(window.get()).enableMouseEvent(false);
  window->sigComplete.addOnce(this, &EventLevelupBonusListScene::closeBonuses);
}

void EventLevelupBonusListScene::closeBonuses() {
  if (!window_) return;
  window_->removeFromParent();
  // window_ is cleared before the dispose, so a tap can open the next window.
  std::exchange(window_, nullptr)->dispose();
}

void EventLevelupBonusListScene::finalize() {
  // The list is missing if the scene never reached the stage, and then there is nothing to clear.
  if (list_ && !list_->isDestroyed()) UI::clear();
}
