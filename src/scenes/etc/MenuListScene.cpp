/*
 * Builds a titled page with one scrolling list from the rows that a subclass supplies.
 * initialize() sets up the frame, and showList() runs at each activation, building the list unless
 * the present one still stands and isn't marked stale. rows_ is kept beside the list because
 * onClick() finds the touched row's action by its index, so both must hold the same rows in the
 * same order.
 */
#include "scenes/etc/MenuListScene.h"

#include "lumcomponents/UI.h"
#include "lumcomponents/list/UIList.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"
#include "zel/ui/touch/TouchGuard.h"

namespace {

struct BarEtc : ViewOf<BarEtc> {
  static constexpr auto File = "etc/bar.svg";
  Part<Text> tfTitle{this, "tfTitle"};
  Part<TmButton> closeBtn{this, "closeBtn"};
};

constexpr auto ArrowRows = R"(
  <list id="list1" gapV="24" gapH="24" background="#D2F4FF,#FFFFFF" colour="#CCCCCC"
        arrows="true" seeThrough="true">
    <horizontal><label id="label" alignV="centre"><font color="#663333" size="32"/></label></horizontal>
  </list>)";
constexpr auto DateRows = R"(
  <list id="list1" gapV="24" gapH="24" background="#D2F4FF,#FFFFFF" colour="#CCCCCC"
        seeThrough="true">
    <horizontal>
      <label id="label" alignV="centre"><font color="#663333" size="32"/></label>
      <label id="date" alignH="right" alignV="centre"><font color="#663333" size="20"/></label>
    </horizontal>
  </list>)";

}  // namespace

MenuListScene::MenuListScene(QString title, Look look) : title_(std::move(title)), look_(look) {}
MenuListScene::~MenuListScene() = default;

void MenuListScene::initialize() {
  addChild(Art::make("ui/list_page.svg#sky"));
  uiContainer_ = addChildWithMouseEnabled(make<Container>());
  uiContainer_->setY(LayoutConst::SCENE_BAR_HEIGHT);
  auto bar = addChild(make<BarEtc>());
  bar->tfTitle->setText(title_);
  bar->closeBtn->setVisible(hasCloseButton());
  bar->closeBtn->sigTouch.addOnce(this, [] { Director::popScene(); });
  TouchGuard::enableMouseEventWhileActive(this);
  sigSceneActive.add(this, &MenuListScene::showList);
}

void MenuListScene::showList() {
  // The mark is cleared first, whatever the state of the list. Tested later, it could outlast a
  // rebuild and cause a needless second one.
  if (!std::exchange(isStale_, false) && list_ && !list_->isDestroyed()) return;
  rows_ = rows();
  ValueList records;
  for (const Row& row : rows_)
    records.push_back(ValueMap{{"label", row.label}, {"date", row.date}});

  UI::create(uiContainer_, look_ == Look::Arrows ? ArrowRows : DateRows,
             LayoutConst::MAIN_SCREEN_WIDTH,
             LayoutConst::SCREEN_HEIGHT - LayoutConst::SCENE_BAR_HEIGHT);
  // Both layouts must give their list this id, and it can be found only once the layout is
  // created.
  list_ = UI::findViewById<UIList>("list1");
  list_->setData(std::move(records));
  list_->setScrollPositionY(lastScrollPosition_);
  list_->sigClicked().add(this, &MenuListScene::onClick);
}

void MenuListScene::onClick() {
  if (!isActive() || !list_->row()) return;
  // Saved before the action runs, as that may open a screen whose layout replaces this list.
  lastScrollPosition_ = list_->scrollPositionY();
  // The action is copied out of rows_, so it stays whole even if the rows are replaced while it
  // runs.
  if (auto open = rows_.at(list_->index()).open) open();
}

void MenuListScene::setListEnabled(bool enabled) {
  uiContainer_->setMouseEnabled(enabled);
  uiContainer_->setMouseChildren(enabled);
}

void MenuListScene::finalize() {
  // If the list is already destroyed, the current layout may belong to another screen and must be
  // left alone.
  if (list_ && !list_->isDestroyed()) UI::clear();
}
