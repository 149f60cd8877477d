/*
 * Lays a Qt line edit or page edit over the game window and keeps it in step with the stage.
 * setUp() builds the Field, which owns the widget; without one, a text, limit or prompt that is
 * set is dropped. View port, visibility and style are kept here, and place() applies them anew
 * whenever they, the stage's size or the native views change. What is typed goes through
 * Field::changed(), which corrects it before sigChange goes out.
 */
#include "platform/text/TextInput.h"

#include <QGuiApplication>
#include <QInputMethod>
#include <QLineEdit>
#include <QPlainTextEdit>
#include <QRegularExpression>
#include <QTimer>

#include "platform/base/ClassInfo.h"
#include "platform/stage/Stage.h"
#include "platform/text/Fonts.h"
#include "platform/window/GameWindow.h"
#include "platform/window/NativeViews.h"

/// The widget behind the field: a line or a page. Also watches its focus.
class TextInput::Field : public QObject {
 public:
  Field(TextInput& input, bool multiline) : input_(input) {
    QWidget* parent = GameWindow::current();
    if (multiline) {
      page = new QPlainTextEdit(parent);
      page->setFrameShape(QFrame::NoFrame);
      page->setHorizontalScrollBarPolicy(Qt::ScrollBarAlwaysOff);
      connect(page, &QPlainTextEdit::textChanged, this, [this] { changed(page->toPlainText()); });
      page->viewport()->installEventFilter(this);  // which gets the clicks
      widget = page;
    } else {
      line = new QLineEdit(parent);
      line->setFrame(false);
      connect(line, &QLineEdit::textChanged, this, [this] { changed(line->text()); });
      connect(line, &QLineEdit::returnPressed, this, [this] { tell(input_.sigSubmit); });
      widget = line;
    }
    widget->setAttribute(Qt::WA_InputMethodEnabled);
    // A touch on the field must not reach the game behind it.
    widget->setAttribute(Qt::WA_NoMousePropagation);
    widget->installEventFilter(this);
    QInputMethod* keys = QGuiApplication::inputMethod();
    // The input method is shared by the whole application, so a field hears this even without the
    // focus.
    connect(keys, &QInputMethod::visibleChanged, this, [this, keys] {
      if (!keys->isVisible()) tell(input_.sigKeyboardHidden);
    });
  }
  ~Field() override { delete widget; }

  QString text() const { return page ? page->toPlainText() : line->text(); }

  void setText(const QString& text) {
    // Text set by code goes neither through the filter nor to sigChange. correct() needs this too,
    // or its own change would call changed() again.
    quiet = true;
    page ? page->setPlainText(text) : line->setText(text);
    if (page) page->moveCursor(QTextCursor::End);  // as a line does by itself
    quiet = false;
  }

  bool eventFilter(QObject*, QEvent* event) override {
    if (event->type() == QEvent::InputMethod) convert(static_cast<QInputMethodEvent&>(*event));
    if (event->type() == QEvent::FocusIn) tell(input_.sigFocusIn);
    if (event->type() == QEvent::FocusOut) {
      // Otherwise clicks would still be swallowed after the focus has gone.
      converts_ = false;
      tell(input_.sigFocusOut);
    }
    // At a click, Qt would put what is being converted in twice, or in the place of the click.
    return converts_ && event->isPointerEvent();
  }

  QLineEdit* line = nullptr;
  QPlainTextEdit* page = nullptr;
  QWidget* widget = nullptr;
  int maxChars = 0;
  QRegularExpression unwanted;
  bool losesFocus = false;  // to a window of the game that covers it

 private:
  void convert(const QInputMethodEvent& event) {
    // Goes on only if a conversion has just ended with nothing put in: "か" being converted, then
    // an event with both strings empty. If that event commits "蚊" instead, there is nothing to
    // clear.
    bool converted = std::exchange(converts_, !event.preeditString().isEmpty());
    if (!converted || converts_ || !event.commitString().isEmpty()) return;
    // Qt's part for IBus keeps what the player has taken back, and would put it in when he leaves
    // the field. Some input methods take text back only to go on with it at once.
    constexpr int Moment = 50;
    QTimer::singleShot(Moment, this, [this] {
      if (!converts_) QGuiApplication::inputMethod()->reset();
    });
  }
  void changed(const QString& typed) {
    if (quiet) return;
    QString allowed = typed;
    if (!unwanted.pattern().isEmpty()) allowed.remove(unwanted);
    // Counted before the cut to maxChars, as only unwanted letters move the caret back: with
    // digits allowed, "12a34" and the caret at 3 become "1234" and 2.
    int wrong = typed.size() - allowed.size();
    if (maxChars > 0) allowed.truncate(maxChars);
    if (allowed != typed) correct(allowed, wrong);
    // Goes out once for each change, even if the correction has put back the text that stood
    // before.
    tell(input_.sigChange);
  }
  /// The caret stays where the player types.
  void correct(const QString& allowed, int wrong) {
    // Read before setText(), which moves the caret to the end.
    int caret = (page ? page->textCursor().position() : line->cursorPosition()) - wrong;
    caret = std::clamp<int>(caret, 0, allowed.size());
    setText(allowed);
    if (line) return line->setCursorPosition(caret);
    QTextCursor cursor = page->textCursor();
    cursor.setPosition(caret);
    page->setTextCursor(cursor);
  }
  void tell(Signal<>& signal) {
    // A listener may let go of the input; this holds it until the dispatch is over.
    Ref<TextInput> kept(&input_);
    signal.dispatch();
  }

  TextInput& input_;
  bool quiet = false;
  bool converts_ = false;  // what was typed isn't in the text yet
};

TextInput::TextInput(bool multiline) : multiline_(multiline) {}
TextInput::~TextInput() = default;

void TextInput::setUp() {
  field_ = std::make_unique<Field>(*this, multiline_);
  Stage::get().sigResized.add(this, &TextInput::place);
  NativeViews::sigChange.add(this, &TextInput::place);
  // Replaces a style set earlier, whereas a view port and visibility set earlier are kept and take
  // effect through the place() in it.
  setStyle({});
}

void TextInput::dispose() {
  // The widget may be what is calling.
  if (field_) {
    // Hidden at once, since the deletion waits for the event loop. Releasing field_ below makes
    // later setters pass the widget by.
    field_->widget->hide();
    field_->widget->removeEventFilter(field_.get());
    field_.release()->deleteLater();
  }
  Object::dispose();
}

void TextInput::place() {
  if (!field_) return;
  GameWindow* window = GameWindow::current();
  double scale = window->unitsPerStageUnit();
  // Only a copy is scaled, so style_ stays in stage units and the next resize starts from them
  // again.
  TextStyle shown = style_;
  shown.size *= scale;
  field_->widget->setFont(Fonts::of(shown));
  // The colour is padded to six hex digits: 0xFF gives #0000ff.
  field_->widget->setStyleSheet(
      QStringLiteral("QLineEdit,QPlainTextEdit{color:#%1;background:transparent;border:0}"
                     "QMenu{color:#524027;background:#FFF9E8;border:2px solid #A87B45}"
                     "QMenu::item{padding:6px 24px}"
                     "QMenu::item:selected{background:#8EE1FF}"
                     "QMenu::item:disabled{color:#C8B79C}")
          .arg(style_.color, 6, 16, QLatin1Char('0')));
  field_->widget->setGeometry(window->toWindow(viewPort_));
  bool isCovered = NativeViews::areHidden();
  // Must come before setVisible(), since hiding the widget takes its focus away.
  if (isCovered && window->focusWidget() == field_->widget) field_->losesFocus = true;
  field_->widget->setVisible(visible_ && !viewPort_.isEmpty() && !isCovered);
  // The exchange clears the flag, so the focus is given back only once after the cover has gone.
  if (isCovered || !std::exchange(field_->losesFocus, false)) return;
  if (field_->widget->isVisibleTo(window)) assignFocus();
}

void TextInput::setViewPort(const QRectF& rect) {
  viewPort_ = rect;
  place();
}

void TextInput::setVisible(bool visible) {
  visible_ = visible;
  place();
}

QString TextInput::text() const {
  return field_ ? field_->text() : QString();
}

void TextInput::setText(const QString& text) {
  if (field_) field_->setText(text);
}

void TextInput::setStyle(const TextStyle& style) {
  style_ = style;
  if (field_ && field_->line) {
    field_->line->setAlignment(Qt::AlignVCenter |
                               (style.align == TextStyle::Align::Right    ? Qt::AlignRight
                                : style.align == TextStyle::Align::Center ? Qt::AlignHCenter
                                                                          : Qt::AlignLeft));
  }
  place();
}

void TextInput::setMaxChars(int count) {
  if (field_) field_->maxChars = count;
}

void TextInput::setRestrict(const QString& characters) {
  if (!field_) return;
  // "0-9" becomes [^0-9], which matches what changed() must remove; an empty pattern lets
  // everything through. Text already in the field isn't checked until its next change.
  field_->unwanted =
      characters.isEmpty() ? QRegularExpression() : QRegularExpression("[^" + characters + "]");
}

void TextInput::setPassword(bool hidden) {
  if (field_ && field_->line) {
    field_->line->setEchoMode(hidden ? QLineEdit::Password : QLineEdit::Normal);
  }
}

void TextInput::setKeyboard(Keyboard keyboard) {
  if (!field_) return;
  // This replaces all hints, and with them those that password mode has set, hence the order that
  // setPassword() asks for.
  field_->widget->setInputMethodHints(keyboard == Keyboard::Number  ? Qt::ImhDigitsOnly
                                      : keyboard == Keyboard::Email ? Qt::ImhEmailCharactersOnly
                                                                    : Qt::ImhNone);
}

QRectF TextInput::keyboardArea() {
  QRectF keys = QGuiApplication::inputMethod()->keyboardRectangle();
  GameWindow* window = GameWindow::current();
  if (keys.isEmpty() || !window) return {};
  double scale = window->unitsPerStageUnit();
  // The stage's zero point in the window. With it at (100, 0) and a scale of 2, keys at (100, 600)
  // of 800 × 400 cover (0, 300) and 400 × 200 of the stage.
  QPointF origin = window->toWindow({0, 0, 0, 0}).topLeft();
  return {(keys.topLeft() - origin) / scale, keys.size() / scale};
}

void TextInput::setEditable(bool editable) {
  if (field_) field_->widget->setEnabled(editable);
}

void TextInput::setPrompt(const QString& text) {
  if (!field_) return;
  field_->page ? field_->page->setPlaceholderText(text) : field_->line->setPlaceholderText(text);
}

void TextInput::assignFocus() {
  if (!field_) return;
  // Hidden, it would go on converting what is typed.
  field_->losesFocus = NativeViews::areHidden();
  if (!field_->losesFocus) field_->widget->setFocus();
}

void TextInput::selectAll() {
  if (field_) field_->page ? field_->page->selectAll() : field_->line->selectAll();
}
