#include "ui/editor/NumberEditor.h"

#include "zel/display/Layouter.h"
#include "zel/ui/component/TmButton.h"
#include "zel/ui/touch/ScreenTouchArea.h"
#include "zel/util/ShapeFactory.h"

void NumberEditor::addView(const Ref<Container>& view) {
  constexpr double Beyond = 300;  // wide screens show more, and scenes may stand aside
  $(ShapeFactory::createRect(0, LayoutConst::SCREEN_WIDTH + 2 * Beyond, LayoutConst::SCREEN_HEIGHT))
      .x(-Beyond)
      .alpha(0.4)
      .addTo(this);
  $(view).pos(242, 145).addTo(this);
  tfNum_ = view->find<Text>("tfNum");
  auto onTap = [&](const char* name, auto listener) {
    auto button = view->find<TmButton>(name);
    button->touchPriority = ScreenTouchArea::PRIORITY + 10000;
    button->sigTouch.add(this, listener);
  };
  onTap("btnPlus", [this] { step(1); });
  onTap("btnMinus", [this] { step(-1); });
  onTap("btnOk", [this] { onOk(); });
  onTap("btnCancel", [this] {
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
  setNumber(std::max(min_, std::min(num_ + by, max_)), min_, max_);
}

void NumberEditor::onAddedToStage() {
  MSprite::onAddedToStage();
  TouchManager::addArea(ScreenTouchArea::instance());
}

void NumberEditor::onRemovedFromStage() {
  TouchManager::removeArea(ScreenTouchArea::instance());
  MSprite::onRemovedFromStage();
}
