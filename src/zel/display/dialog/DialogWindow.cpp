#include "zel/display/dialog/DialogWindow.h"

#include "platform/text/Text.h"
#include "zel/display/TextButton.h"

namespace {

constexpr double HeaderHeight = 96, Margin = 20, ButtonHeight = 60, TextMargin = 30;
constexpr double MaxHeight = 592;  // as high as a dialog may be, centred a little above the middle
constexpr double MaxMessageHeight = MaxHeight - HeaderHeight - 3 * Margin - ButtonHeight;

/// The last base line, and room for what hangs below it.
double heightOf(const Text& text) {
  return text.textHeight() + text.style().size * 0.3;
}

Ref<Text> fit(const QString& message) {
  auto text = make<Text>(message, TextStyle{.size = 32,
                                            .leading = 6,
                                            .width = DialogWindow::WIDTH - 2 * TextMargin,
                                            .multiline = true});
  while (heightOf(*text) > MaxMessageHeight && text->style().size > 18) {
    text->setSize(text->style().size - 2);
  }
  QString words = message;
  while (heightOf(*text) > MaxMessageHeight) {
    words.truncate(words.size() * 9 / 10);
    text->setText(words + "…");
  }
  return text;
}

}  // namespace

Ref<DialogWindow> DialogWindow::build(const QString& title, const QString& message,
                                      const QString& windowArt,
                                      const std::vector<Button>& buttons) {
  auto text = fit(message);
  double height = HeaderHeight + 3 * Margin + ButtonHeight + heightOf(*text);
  return make<DialogWindow>(std::trunc(height), title, windowArt, text, buttons);
}

DialogWindow::DialogWindow(double height, const QString& title, const QString& art,
                           Ref<Text> message, std::vector<Button> buttons)
    : Window(WIDTH, height, title, art),
      height_(height),
      message_(std::move(message)),
      buttons_(std::move(buttons)) {}

void DialogWindow::setUp() {
  Window::setUp();
  message_->setPosition(TextMargin, HeaderHeight + Margin - 16);
  addChild(message_);
  int count = static_cast<int>(buttons_.size());
  for (int i = 0; i < count; ++i) {
    auto button = make<TextButton>(buttons_[i].label, 32, 0, nullptr, buttons_[i].art);
    button->setPosition(WIDTH * (2 * i + 1) / (2 * count) - button->width() / 2,
                        height_ - Margin - ButtonHeight);
    button->setName(i == 0 ? "btnOk" : "btnCancel");
    button->sigTouch.add(this, [this, i] {
      choice_ = i;
      close(0.15);
    });
    addChild(button);
  }
}
