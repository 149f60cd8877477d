/*
 * Shows `value_` or the prompt through the label, and lays a `TextInput` over it while the player
 * types. Focus drives this: `beginTyping` makes `input_`, `followField` keeps it in place on each
 * frame, and `endTyping` disposes of it. Whatever changes the value, the prompt or the look ends
 * in `show`, which draws the label anew from the fields. `valueColour_` is kept apart because the
 * label's own colour may be that of the prompt.
 */
#include "lumcomponents/text/UIBlueText.h"

#include "lumcomponents/text/ParseHelper.h"
#include "platform/stage/Stage.h"
#include "platform/text/TextInput.h"

namespace {

constexpr double RoomAroundTyping = 3;  // above and below the letters

}  // namespace

// `value_` is declared before `prompt_` and so copies the text before it is moved away.
UIBlueText::UIBlueText(Container* parent, double x, double y, QString text, int maxWidth,
                       TextFormat format, bool promptMode, unsigned promptColour)
    : UILabel(parent, x, y, {}, std::move(format)),
      value_(promptMode ? QString() : text),
      prompt_(std::move(text)),
      promptMode_(promptMode),
      maxWidth_(maxWidth),
      promptColour_(promptColour) {}

UIBlueText::~UIBlueText() = default;

void UIBlueText::setUp() {
  UILabel::setUp();
  setMouseEnabled(true);
  // Has to be read before `show`, which may put the prompt's colour on the label.
  valueColour_ = field()->textColor();
  // The label's width is 200, so a maximum of 120 gives 120 and one of 300 gives 200. A negative
  // one sets no width.
  if (maxWidth_ >= 0) setFixwidth(std::min<double>(maxWidth_, width()));
  show();
  sigFocusIn().add(this, &UIBlueText::beginTyping);
  sigFocusOut().add(this, &UIBlueText::endTyping);
  sigFocusKeyUp().add(this, [this](KeyEvent& event) {
    if (event.key == Qt::Key_Return || event.key == Qt::Key_Enter) enter();
  });
}

void UIBlueText::setText(const QString& text) {
  value_ = text;
  if (input_) input_->setText(text);
  show();
}

void UIBlueText::setHtmlText(const QString& markup) {
  restyle([&] { UILabel::setHtmlText(markup); });
  setText(ParseHelper::outsideTags(markup));
}

void UIBlueText::setStyleOf(const LayoutXml& xml) {
  restyle([&] { UILabel::setStyleOf(xml); });
}

// The value's colour goes back on first. If the change sets no colour, the prompt's would
// otherwise be read back as the value's.
void UIBlueText::restyle(const std::function<void()>& change) {
  field()->setTextColor(valueColour_);
  change();
  valueColour_ = field()->textColor();
  show();
}

void UIBlueText::setDefaultext(const QString& prompt) {
  prompt_ = prompt;
  promptMode_ = true;
  show();
}

void UIBlueText::setPassword(bool password) {
  displayAsPassword = password;
  if (input_) input_->setPassword(password);
  show();
}

// An input passes its width less its margins, which may be zero or less.
void UIBlueText::setFixwidth(double width) {
  UILabel::setFixwidth(std::max(width, 1.0));
}

void UIBlueText::show() {
  field()->setVisible(!input_);
  field()->setTextColor(initial() ? promptColour_ : valueColour_);
  UILabel::setText(initial()    ? prompt_
                   : password() ? QString(value_.toUcs4().size(), u'*')
                                : value_);
}

void UIBlueText::focus() {
  Stage::get().setFocus(Ref(this));
}

void UIBlueText::beginTyping() {
  input_ = make<TextInput>();
  input_->setStyle({.font = field()->fontName(),
                    .size = field()->size() * stageMatrix().map(QRectF(0, 0, 1, 1)).height(),
                    .color = valueColour_,
                    .align = field()->align()});
  input_->setPassword(password());
  input_->setText(value_);
  input_->sigChange.add(this, [this] {
    value_ = input_->text();
    sigEdit.dispatch();
  });
  input_->sigSubmit.add(this, &UIBlueText::enter);
  // It may scroll or slide meanwhile.
  Stage::get().sigFrame.add(this, &UIBlueText::followField);
  followField();
  // `followField` gives up the focus when the field is hidden, and `input_` may then be gone.
  if (input_) input_->assignFocus();
  show();
}

// When the field or a container around it is hidden, giving up the focus leads to `endTyping`.
void UIBlueText::followField() {
  if (!input_) return;
  for (const Node* around = this; around; around = around->parent()) {
    if (!around->visible()) return Stage::get().setFocus(nullptr);
  }
  QRectF place = stageMatrix().map(
      QRectF(0, -RoomAroundTyping, field()->fieldWidth(), height() + 2 * RoomAroundTyping));
  if (place != input_->viewPort()) input_->setViewPort(place);
}

// May be called again without harm to the state, as both losing the focus and `dropCallbacks` lead
// here. `input_` is cleared before the disposal, so that `show` brings the label back.
void UIBlueText::endTyping() {
  if (!input_) return;
  Stage::get().sigFrame.remove(this, &UIBlueText::followField);
  std::exchange(input_, nullptr)->dispose();
  show();
}

void UIBlueText::enter() {
  if (multiline()) return;
  // Held before the focus goes, because a listener to that may take the field out of its parent.
  Ref<Container> box(parent());
  Stage::get().setFocus(nullptr);
  if (box) box->dispatchEvent(ENTER);
}

void UIBlueText::dropCallbacks() {
  endTyping();
  UILabel::dropCallbacks();
}
