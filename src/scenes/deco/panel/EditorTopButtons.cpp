/*
 * Slides a row of buttons in and out above the room and runs the balloon for the furniture's
 * opacity. `show` and `hide` go by `isShown_`, so a repeated call does nothing, and both move the
 * row through `slideTo`. The balloon's buttons write straight into the client's setting and then
 * signal the new value.
 */
#include "scenes/deco/panel/EditorTopButtons.h"

#include "async/Tween.h"
#include "helper/player/DecoTutorialStatus.h"
#include "helper/player/TutorialStatus.h"
#include "model/ClientConfig.h"
#include "platform/text/Text.h"
#include "zel/screen/ScreenResolutionUtil.h"

/// Its origin is that of the button from which it hangs.
class DecoUiFukidashiOpacityView : public ViewOf<DecoUiFukidashiOpacityView> {
 public:
  static constexpr auto File = "deco/balloon_opacity.svg";
  Part<Text> tfNum{this, "tfNum"};
  Part<TmButton> btnMinus{this, "btnMinus"}, btnPlus{this, "btnPlus"};
};

namespace {
// The row rests here while hidden and at 0 while shown.
constexpr double HiddenRowY = -110;
}

EditorTopButtons::EditorTopButtons() = default;
EditorTopButtons::~EditorTopButtons() = default;

std::array<TmButton*, 5> EditorTopButtons::buttons() const {
  return {btnKagu.get(), btnOpacity_.get(), btnMoveTable.get(), btnScroll.get(),
          btnSaveAndLoad.get()};
}

void EditorTopButtons::setUp() {
  ViewOf::setUp();
  setY(HiddenRowY);
  setVisible(false);

  balloon_ = keep(make<DecoUiFukidashiOpacityView>());
  balloon_->btnMinus->sigTouch.add(this, [this] { stepOpacity(-10); });
  balloon_->btnPlus->sigTouch.add(this, [this] { stepOpacity(10); });
  btnOpacity_->sigTouch.add(this, &EditorTopButtons::toggleOpacityBalloon);
  // Copied before `keepToEdge` gets hold of the button; both are then kept to the same edge.
  balloon_->setPosition(btnOpacity_->x(), btnOpacity_->y());
  ScreenResolutionUtil::keepToEdge(*balloon_, 1);
  for (TmButton* button : buttons()) {
    // Saving and loading is kept to the edge opposite the other four.
    ScreenResolutionUtil::keepToEdge(*button, button == btnSaveAndLoad.get() ? -1 : 1);
  }
  ScreenResolutionUtil::keepFitted(*btnScroll, [this] {
    btnScroll->setVisible(TutorialStatus::completeAll() && ScreenResolutionUtil::enableScroll());
  });
}

void EditorTopButtons::show() {
  if (isShown_ || DecoTutorialStatus::notDoneLayoutDeco()) return;
  isShown_ = true;
  setVisible(true);
  slideTo(0)->done().then(this, [this] {
    // The touch areas, taken away for the slide, come back where the buttons have come to rest.
    for (TmButton* button : buttons()) button->refreshTouchArea();
  });
}

void EditorTopButtons::hide() {
  if (!std::exchange(isShown_, false)) return;
  // Otherwise the balloon would still be open when the row is next shown.
  balloon_->removeFromParent();
  slideTo(HiddenRowY)->done().then(this, [this] { setVisible(false); });
}

Ref<Tween> EditorTopButtons::slideTo(double y) {
  for (TmButton* button : buttons()) button->removeTouchArea();
  // A slide under way has to end first, or two tweens would pull at the same `y`.
  if (slide_) slide_->stop();
  return slide_ = Tween::to(this, 0.3, {.y = y}, Ease::QuadOut);
}

void EditorTopButtons::toggleOpacityBalloon() {
  // Having a parent is what counts as open; no separate flag is kept.
  if (balloon_->parent()) return balloon_->removeFromParent();
  addChild(balloon_);
  // A step of 0 leaves a value from 10 to 100 as it is, but fills in the text.
  stepOpacity(0);
}

void EditorTopButtons::stepOpacity(int by) {
  int& opacity = ClientConfig::instance().objAndTableOpacityWhenLayoutDeco;
  // `opacity` is a reference, so this changes the setting itself. From 95 a step of 10 gives 105,
  // which is held at 100; at 10 a step down stays at 10.
  opacity = std::clamp(opacity + by, 10, 100);
  balloon_->tfNum->setText(QString::number(opacity) + "%");
  sigChangeOpacity.dispatch(opacity);
}
