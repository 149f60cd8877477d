/*
 * Ties the buttons of a view to one number and writes each change into tfNum. addView must run
 * before setNumber, which needs the field found there.
 */
#include "ui/editor/NumberEditor.h"

#include "zel/display/Layouter.h"
#include "zel/display/TransparentTouchButton.h"
#include "zel/ui/component/TmButton.h"

void NumberEditor::addView(const Ref<Container>& view) {
  addChild(TransparentTouchButton::createPane(0.4));
  $(view).pos(242, 145).addTo(this);
  tfNum_ = view->find<Text>("tfNum");
  auto onTap = [&](const char* name, auto listener) {
    view->find<TmButton>(name)->sigTouch.add(this, listener);
  };
  onTap("btnPlus", [this] { step(1); });
  onTap("btnMinus", [this] { step(-1); });
  onTap("btnOk", [this] { onOk(); });
  onTap("btnCancel", [this] {
    // Leaves first, so that listeners find it already off its parent.
    removeFromParent();
    sigCancel.dispatch();
  });
}

void NumberEditor::setNumber(int num, int min, int max) {
  num_ = num;
  min_ = min;
  max_ = max;
  tfNum_->setText(QString::number(num));
}

void NumberEditor::step(int by) {
  // A number outside the bounds lands on the nearer one: with 1 to 99, a minus at 120 gives 99.
  setNumber(std::max(min_, std::min(num_ + by, max_)), min_, max_);
}
