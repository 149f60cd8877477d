/*
 * Sizes a message window by its text. build lays out the message, works out the window's height
 * from it and passes both to the constructor; setUp then adds the message and a row of buttons. A
 * touched button notes its index before it starts to close the window, so choice is known by the
 * time the closing signal goes out.
 */
#include "zel/display/dialog/DialogWindow.h"

#include "platform/text/Text.h"
#include "zel/display/TextButton.h"

namespace {

constexpr double HeaderHeight = 96, Margin = 20, ButtonHeight = 60, TextMargin = 30;
constexpr double MaxHeight = 592;  // as high as a dialog may be, centred a little above the middle
// 592 - 96 - 60 - 60 = 376.
constexpr double MaxMessageHeight = MaxHeight - HeaderHeight - 3 * Margin - ButtonHeight;
constexpr double BelowBase = 10;  // how far letters hang down

}  // namespace

Ref<DialogWindow> DialogWindow::build(const QString& title, const QString& message,
                                      const QString& windowArt,
                                      const std::vector<Button>& buttons) {
  auto text = make<Text>(message, TextStyle{.size = 32,
                                            .leading = 6,
                                            .width = WIDTH - 2 * TextMargin,
                                            .multiline = true,
                                            .height = MaxMessageHeight - BelowBase});
  double top = (title.isEmpty() ? TextMargin : HeaderHeight) + Margin;
  text->setPosition(TextMargin, top - 16);
  // With a title, top is 116, so the tallest text of 366 gives 116 + 366 + 10 + 20 + 60 + 20 =
  // 592, just MaxHeight.
  double height = top + text->textHeight() + BelowBase + Margin + ButtonHeight + Margin;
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
  addChild(message_);
  int count = static_cast<int>(buttons_.size());
  for (int i = 0; i < count; ++i) {
    auto button = make<TextButton>(buttons_[i].label, 32, 0, nullptr, buttons_[i].art);
    // Each button is centred in an equal share of the width: one at 280, two at 140 and 420.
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
