/*
 * Lays out a message box from top to bottom: the title if there is one, the message, the buttons
 * and the warning. The paper comes last, because its size follows from the height the message ends
 * up with.
 */
#include "ui/dialog/TamveloDialogView.h"

#include "zel/display/LayoutConst.h"
#include "zel/display/text/FTETextFieldBuilder.h"

namespace {

constexpr double Margin = 26, BelowMessage = 30, ButtonHeight = 106, AlertHeight = 32;
constexpr double MaxHeight = LayoutConst::SCREEN_HEIGHT - 16;

}  // namespace

void TamveloDialogView::layOut(const Texts& texts) {
  double top = Margin;
  if (!texts.title.isEmpty()) {
    FTETextFieldBuilder::build(texts.title)
        .width(texts.width)
        .color(0x00349A)
        .alignCenter()
        .size(30)
        .autoSize()
        .bold()
        .pos(Margin, Margin)
        .addTo(this);
    top = 75;
  }
  bool warns = !texts.alert.isEmpty();
  auto message = FTETextFieldBuilder::build(texts.message)
                     .width(texts.width)
                     .color(0x524027)
                     .size(texts.messageSize)
                     .leading(10)
                     .multiline()
                     .pos(Margin, top)
                     .addTo(this);
  message->keepWords();
  // Lower than two lines, so below 60 for a size of 30.
  if (message->textWidth() < texts.width && message->height() < 2 * texts.messageSize) {
    message->setAlign(TextStyle::Align::Center);  // a single line
  }
  // What must fit below the message: 30 + 106 - 4 = 132, or 164 with a warning.
  double below = BelowMessage + ButtonHeight - 4 + (warns ? AlertHeight : 0);
  // Has to come before the buttons are placed, since their y is taken from the height that
  // results. With a title and no warning the message may take MaxHeight - 75 - 132.
  message->setFieldHeight(MaxHeight - top - below);

  double buttonTop = top + message->height() + BelowMessage;
  btnOk->setY(buttonTop);
  btnCancel->setY(buttonTop);
  if (warns) {
    tfAlert->setText(texts.alert);
    tfAlert->setY(buttonTop + 84.5);
  } else {
    tfAlert->removeFromParent();
  }
  size_ = {texts.width + 2 * Margin, top + message->height() + below};
  auto paper = Art::make("common.svg#window", size_);
  paper->setName("bg");
  paper->setFilters({Filter::shadow(0, 5, 10, 0x6B4A22, 0.4)});
  // At index 0 the paper lies behind the texts and buttons, which are children already.
  addChildAt(paper, 0);
}
