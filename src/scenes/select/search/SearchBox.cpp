/*
 * Builds the box that says what was searched for, and fades it in and out over a picker. Each
 * subclass adds its own field first and then runs the shared set-up, so the close button lies
 * above the field. Showing and hiding share one tween slot, and each stops the tween under way
 * before it starts its own.
 */
#include "scenes/select/search/SearchBox.h"

#include "async/Tween.h"
#include "platform/art/Art.h"
#include "scenes/select/search/SearchTabContent.h"

BorderedTextField::Look SearchBox::look() {
  return {.fontSize = 24,
          .blankMessage = "入力してください",
          .width = 400,
          .height = 42,
          .marginWidth = 8,
          .marginHeight = 6};
}

void SearchBox::setUp() {
  MSprite::setUp();
  closeButton = Art::make<TmButton>("select/search_tab.svg#MiniCloseButton");
  closeButton->setName("btnEndSearch");
  closeButton->setPosition(look().width - 52, -11);
  addChild(closeButton);
}

void SearchBox::show(Container& picker, const QString& text) {
  constexpr QPointF Place{282, 16};
  if (tween_) tween_->stop();
  removeFromParent();
  setText(text);
  // Begins clear and 12 to the right of its place, at x 294, then slides to 282 as it appears.
  setAlpha(0);
  setPosition(Place.x() + 12, Place.y());
  picker.addChild(Ref(this));
  tween_ = Tween::to(this, 0.3, {.x = Place.x(), .alpha = 1}, Ease::QuadOut);
  tween_->done().then(this, [this] { setTouchable(true); });
}

void SearchBox::hide() {
  if (tween_) tween_->stop();
  // Touch goes before the fade begins, while show() gives it back only when its tween is done.
  setTouchable(false);
  tween_ = Tween::to(this, 0.1, {.alpha = 0}, Ease::QuadIn);
  tween_->done().then(this, [this] { removeFromParent(); });
}

void SearchBox::setTouchable(bool touchable) {
  for (const Ref<Node>& child : children()) {
    if (auto part = child.as<TouchSprite>())
      touchable ? part->refreshTouchArea() : part->removeTouchArea();
  }
}

void SearchTextbox::setUp() {
  textField = addChild(make<StageTextField>("", SearchTabContent::KeywordLimit, look(), true));
  textField->setName("searchWord");
  SearchBox::setUp();
}

void SearchListbox::setUp() {
  textField_ = addChild(make<BorderedTextField>("", look()));
  SearchBox::setUp();
}
