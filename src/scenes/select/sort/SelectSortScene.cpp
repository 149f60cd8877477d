/*
 * Shows a button for each sort on offer and pops the sort whose button is touched, or null from
 * the close button. The checkbox for event items works apart from that choice: it saves its
 * setting at once, whichever way the scene is left.
 */
#include "scenes/select/sort/SelectSortScene.h"

#include "helper/item/EventUtil.h"
#include "model/ClientConfig.h"
#include "platform/art/View.h"
#include "util/TextFieldHelper.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmCheckBox.h"

namespace {

class SelectSortSceneView : public ViewOf<SelectSortSceneView> {
 public:
  static constexpr auto File = "select/sort.svg";
  static constexpr int Choices = 15;

  Part<TmButton> btnClose{this, "btnClose"};
  Part<Text> tfTitle{this, "tfTitle"};
  Part<Text> tfEventItem{this, "tfEventItem"};
  Part<TmCheckBox> checkEventItem{this, "checkEventItem"};

  // Names count from 1: index 0 is "btn1" and index 14 is "btn15".
  Ref<TmButton> choice(int index) { return find<TmButton>("btn" + QString::number(index + 1)); }
};

}  // namespace

void SelectSortScene::initialize() {
  auto view = addChild(make<SelectSortSceneView>());
  view->tfTitle->setText(title_);
  view->btnClose->sigTouch.add(this, [] { Director::popScene(1, nullptr); });
  for (int i = 0; i < SelectSortSceneView::Choices; ++i) {
    Ref<TmButton> button = view->choice(i);
    button->setVisible(i < std::ssize(sorts_));
    // Also keeps sorts_[i] within range: with 11 sorts, "btn12" to "btn15" stay hidden and
    // untouched.
    if (!button->visible()) continue;
    TextFieldHelper::setTextInContainer(*button, sorts_[i]->displayText);
    button->sigTouch.add(this, [this, i] { Director::popScene(1, sorts_[i]); });
  }

  bool offersEventItems = enableSortEventItem_ && EventUtil::isEventDuring();
  view->tfEventItem->setVisible(offersEventItems);
  view->checkEventItem->setVisible(offersEventItems);
  // The setting says the opposite of the box, hence the negation here and in the handler.
  view->checkEventItem->setChecked(!ClientConfig::instance().disableItemSortEventItem);
  view->checkEventItem->sigChange.add(this, [](bool first) {
    ClientConfig::instance().disableItemSortEventItem = !first;
    ClientConfig::instance().save();
  });
}
