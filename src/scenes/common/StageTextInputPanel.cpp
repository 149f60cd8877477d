/*
 * Places a native text input on the sheet, counts its characters and reports the final text once.
 * `setUp` makes the input and must come before `activate`, which positions it, gives it the focus
 * and follows changes of the stage until `deactivate`. The button, the input's submit signal and,
 * outside the emulator, the hiding of the keyboard all end in `finish`.
 */
#include "scenes/common/StageTextInputPanel.h"

#include "helper/system/UnsavedWork.h"
#include "model/DebugConfig.h"
#include "platform/display/Shape.h"
#include "platform/stage/Stage.h"
#include "zel/core/Director.h"
#include "zel/ui/touch/TouchGuard.h"
#include "zel/util/OsUtil.h"

void StageTextInputPanel::setUp() {
  StageTextInputSceneView::setUp();
  keep(make<UnsavedWork>());
  input_ = make<TextInput>(options_.multiline);
  input_->setStyle({.size = 32, .color = 0x333333});
  input_->setKeyboard(options_.keyborardType);
  input_->setPassword(options_.displayAsPassword);
  input_->setPrompt(options_.blankMessage);
  input_->setText(options_.text);
  input_->sigChange.add(this, &StageTextInputPanel::refresh);
  input_->sigSubmit.add(this, &StageTextInputPanel::finish);
  if (OsUtil::isEmulator()) {
    // Clicks beside it take the caret away, and nothing else here takes keys.
    Stage::get().sigFrame.add(input_.get(), &TextInput::assignFocus);
  } else {
    // On a computer it also comes when a word is converted.
    input_->sigKeyboardHidden.add(this, &StageTextInputPanel::finish);
  }
  btnOk->sigTouch.add(this, &StageTextInputPanel::finish);
  // Shows the count for the text that was handed in, before anything is typed.
  refresh();
}

void StageTextInputPanel::activate() {
  TouchGuard::of(this).enableMouseEvent(true);
  place();
  input_->assignFocus();
  Director::sigSetOffset.add(this, &StageTextInputPanel::place);
  Stage::get().sigResized.add(this, &StageTextInputPanel::place);
  if (OsUtil::isIos()) Stage::get().sigFrame.add(this, &StageTextInputPanel::watchKeyboard);
}

void StageTextInputPanel::deactivate() {
  Director::sigSetOffset.remove(this, &StageTextInputPanel::place);
  Stage::get().sigResized.remove(this, &StageTextInputPanel::place);
  Stage::get().sigFrame.remove(this, &StageTextInputPanel::watchKeyboard);
}

void StageTextInputPanel::dispose() {
  // Emptied first, so that a second call finds nothing left to dispose of.
  if (input_) std::exchange(input_, nullptr)->dispose();
  StageTextInputSceneView::dispose();
}

QRectF StageTextInputPanel::normalPlace() const {
  return {toStage({12, 12}), QSizeF(708, 300)};
}

void StageTextInputPanel::refresh() {
  // Counts UTF-16 units, so an emoji outside the basic plane counts as two or more.
  int length = static_cast<int>(input_->text().size());
  bool isOver = length > options_.limit;
  tfTextLength->setText(QStringLiteral("%1 / %2 字").arg(length).arg(options_.limit));
  tfTextLength->setColor(isOver ? 0xFF0000 : 0x524027);
  tfAlertText->setVisible(isOver && (warnsAlways_ || options_.autoLimitAlert));
  // With a limit of 10, twelve characters turn the count red in any case. Under `autoLimitAlert`
  // alone the alert shows and the button is disabled; under `warnsAlways_` the alert shows but the
  // button works; with neither there is just the red count.
  btnOk->setEnabled(!isOver || warnsAlways_ || !options_.autoLimitAlert);
}

QRectF StageTextInputPanel::besideKeyboard(const QRectF& now, const QRectF& normal,
                                           const QRectF& keyboard) {
  if (QRectF covered = now & keyboard; !covered.isEmpty()) {
    // Keeps the top and cuts the bottom: a field from 12 to 312 with keys from 250 on now ends at
    // 249.
    return {now.topLeft(), QPointF(now.right(), covered.top() - 1)};
  }
  // The shortened field no longer meets the keys, but the normal one still would. Without testing
  // that one too, the field would jump between both sizes from frame to frame.
  return now.height() < normal.height() && (normal & keyboard).isEmpty() ? normal : now;
}

void StageTextInputPanel::watchKeyboard() {
  QRectF now = input_->viewPort();
  QRectF better = besideKeyboard(now, normalPlace(), TextInput::keyboardArea());
  // This runs on each frame, so the input is touched only when its place changes.
  if (better != now) placeAt(better);
}

void StageTextInputPanel::placeAt(const QRectF& viewPort) {
  input_->setViewPort(viewPort);
  if (!DebugConfig::isDevelopment) return;
  auto canvas = childByName("debugCanvas").as<Shape>();
  if (!canvas) canvas = addChild(make<Shape>());
  canvas->setName("debugCanvas");
  // The view port is in stage coordinates, while the shape draws in those of the panel.
  QRectF own = stageMatrix().inverted().map(viewPort);
  canvas->clear().fill(0xFF0000, 0.3).rect(own.x(), own.y(), own.width(), own.height());
}

void StageTextInputPanel::finish() {
  // Set before the focus is dropped, because that can hide the keyboard and lead back here.
  if (std::exchange(finished_, true)) return;
  Stage::get().setFocus(nullptr);
  QString text = input_->text();
  // Japanese input gives wide letters, and pasting a space beside them, which no ID or address has.
  if (options_.keyborardType != TextInput::Keyboard::Default) {
    // Form KC turns "ＡＢ１" into "AB1" and a wide space into a plain one, which is then trimmed at
    // the ends.
    text = text.normalized(QString::NormalizationForm_KC).trimmed();
  }
  sigFinish.dispatch(text);
}
