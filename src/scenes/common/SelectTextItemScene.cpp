/*
 * Shows records as a list and closes with the one that was tapped, or with an empty value from the
 * return button. `refresh` merely stores the title and records; `showItems` puts them on the
 * screen when the scene is added to the stage, so `refresh` has to come before the push. Both ways
 * out run through `close`.
 */
#include "scenes/common/SelectTextItemScene.h"

#include "lumcomponents/UI.h"
#include "lumcomponents/list/UIList.h"
#include "platform/art/View.h"
#include "zel/core/Director.h"
#include "zel/display/LayoutConst.h"
#include "zel/display/text/FTETextFieldBuilder.h"
#include "zel/ui/component/TmButton.h"
#include "zel/ui/touch/TouchGuard.h"

namespace {

class SelectTextItemSceneView : public ViewOf<SelectTextItemSceneView> {
 public:
  static constexpr auto File = "ui/select_text_item.svg";

  Part<TmButton> btnReturn{this, "btnReturn"};
};

constexpr auto TextItemLayout = R"(
  <list id="list" gapV="24" background="#D2F4FF,#FFFFFF" colour="#CCCCCC" arrows="true">
    <horizontal>
      <label id="label" alignV="centre"><font color="#663333" size="32"/></label>
      <label id="sub"><font color="#663333" size="20"/></label>
    </horizontal>
  </list>)";
constexpr double TextItemListHeight = LayoutConst::SCREEN_HEIGHT - 78;

}  // namespace

void SelectTextItemScene::push(const QString& title, ValueList items, PopCallback onClosed) {
  auto picker = make<SelectTextItemScene>();
  // Overrides what the constructor sets, since nobody keeps this picker for another showing.
  picker->autoFinalize = true;
  picker->refresh(title, std::move(items));
  Director::pushScene(picker, {}, std::move(onClosed));
}

SelectTextItemScene::SelectTextItemScene() {
  autoFinalize = false;
}

SelectTextItemScene::~SelectTextItemScene() = default;

void SelectTextItemScene::refresh(const QString& title, ValueList items) {
  title_ = title;
  items_ = std::move(items);
}

void SelectTextItemScene::initialize() {
  listContainer_ = addChildWithMouseEnabled(make<Container>());
  listContainer_->setY(LayoutConst::SCENE_BAR_HEIGHT);
  auto view = addChild(make<SelectTextItemSceneView>());
  titleText_ = addChild(FTETextFieldBuilder::build("")
                            .color(0xFFFFFF)
                            .size(30)
                            .width(700)
                            .bold()
                            .pos(22, 22)
                            .asFTETextField());
  TouchGuard::enableMouseEventWhileActive(this);
  view->btnReturn->sigTouch.add(this, [this] { close({}); });
  // Tied to the stage and not done here once, because a picker that is kept can come up again with
  // other records.
  sigAddedToStage().add(this, &SelectTextItemScene::showItems);
}

void SelectTextItemScene::showItems() {
  // A list that survived since the last showing is used again, and its listener with it; adding
  // that twice would close twice.
  if (!list_ || list_->isDestroyed()) {
    UI::create(listContainer_, TextItemLayout, LayoutConst::SCREEN_WIDTH, TextItemListHeight);
    list_ = UI::findViewById<UIList>("list");
    list_->setClickable(false);
    list_->sigClicked().add(this, [this] { close(list_->row()); });
  }
  // Stands outside the condition, so that a list used again also gets the records of the latest
  // `refresh`.
  list_->setData(items_);
  list_->setScrollPositionY(0);
  titleText_->setText(title_);
}

void SelectTextItemScene::close(const Value& item) {
  // A second tap while the scene is leaving would pop the screen below as well.
  if (std::exchange(popping_, true)) return;
  // A picker that is kept must be able to close again at its next showing, so the lock can't stay.
  Clock::after(this, 1, [this] { popping_ = false; });
  Director::popScene(1, item);
}

void SelectTextItemScene::finalize() {
  // The screen below may have built its own tree already.
  if (list_ && !list_->isDestroyed()) UI::clear();
}
