/*
 * Draws a text in a box and lets the player change it on a sheet, either in a scene of its own or
 * above the running one. `onUp` locks the box and `options` hands its settings to the sheet; the
 * way back stores the typed text and unlocks it. Only the way through the scene dispatches
 * `sigChanged`.
 */
#include "scenes/common/StageTextField.h"

#include "helper/system/UnsavedWork.h"
#include "platform/time/Clock.h"
#include "scenes/common/StageTextInpuComponent.h"
#include "scenes/common/StageTextInputScene.h"
#include "ui/GlobalTab.h"
#include "zel/core/Director.h"
#include "zel/display/TransparentTouchButton.h"
#include "zel/ui/touch/TouchLook.h"

void StageTextField::setUp() {
  TouchSprite::setUp();
  if (look_.multiline) keep(make<UnsavedWork>());  // a name is soon typed again
  BorderedTextField::drawBox(*this, look_);
  showText();
}

void StageTextField::setText(const QString& text) {
  if (text == text_) return;
  text_ = text;
  showText();
}

void StageTextField::showText() {
  // The text is drawn anew as a whole, so the former drawing has to go first.
  if (shown_) shown_->removeFromParent();
  // Only the drawing is masked: "abcd" shows as "****", while `text_` keeps the letters.
  QString visible = displayAsPassword ? QString(text_.size(), '*') : text_;
  shown_ = BorderedTextField::drawText(*this, visible, look_);
}

void StageTextField::updateDisplay() {
  isTouched() ? TouchLook::showTouched(*this, 0.5) : TouchLook::showUntouched(*this);
}

void StageTextField::onUp(QPointF place) {
  TouchSprite::onUp(place);
  // A second tap would open a second sheet. Both ways of closing must set this back, or the box
  // stays dead.
  if (std::exchange(alreadyTapped_, true)) return;
  notSceneTransit ? openAbove() : openScene();
}

TextInputOptions StageTextField::options() const {
  return {.text = text_,
          .limit = limit_,
          .blankMessage = look_.blankMessage,
          .multiline = look_.multiline,
          .displayAsPassword = displayAsPassword,
          .keyborardType = keyborardType,
          .autoLimitAlert = autoLimitAlert};
}

void StageTextField::openScene() {
  auto take = [this](const Value& typed) {
    // Comes before the early return, so that the box can be tapped again when nothing was typed or
    // changed.
    alreadyTapped_ = false;
    if (!typed.isText() || typed.toText() == text_) return;
    // Stored before the signal, so that a listener who asks `text()` gets the new one.
    setText(typed.toText());
    sigChanged.dispatch(text_);
  };
  Director::pushScene(make<StageTextInputScene>(options()), {}, {this, take});
}

void StageTextField::openAbove() {
  const auto& layer = Director::topLayerSprite();
  // Added before the sheet and so lies beneath it, between the sheet and the scene.
  auto blocker = layer->addChild(TransparentTouchButton::createPane(0));
  auto sheet = layer->addChild(make<StageTextInpuComponent>(options()));
  auto scene = Director::runningScene();
  scene->setMouseEnabled(false);
  // Remembered because the tab may have been disabled already, and must then stay so afterwards.
  bool tabWasEnabled = GlobalTab::instance().enable();
  GlobalTab::instance().setEnable(false);
  // Touch comes back whatever becomes of this box meanwhile.
  sheet->sigComplete.add(sheet.get(), [=, self = Ref(this)](const QString& typed) {
    self->setText(typed);
    self->alreadyTapped_ = false;
    GlobalTab::instance().setEnable(tabWasEnabled);
    // The scene gets touch back half a second later than the box. The timer belongs to the tab,
    // not to this box, which may be gone by then.
    Clock::after(&GlobalTab::instance(), 0.5, [=] {
      scene->setMouseEnabled(true);
      blocker->removeFromParent();
      GlobalTab::instance().setEnable(tabWasEnabled);
    });
  });
}
