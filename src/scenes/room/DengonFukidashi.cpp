#include "scenes/room/DengonFukidashi.h"

#include "platform/art/Art.h"
#include "zel/display/UiColor.h"
#include "zel/display/text/FTETextFieldBuilder.h"

QString DengonFukidashi::formattedMessage() const {
  QString text;
  int breaks = 0;
  for (QChar character : rawMessage) {
    bool isBreak = character == '\n' || character == '\r';
    if (!isBreak || breaks++ < 2) text += character;
  }
  return text;
}

void DengonFukidashi::setUp() {
  constexpr double Top = 12, Bottom = 20, LeastHeight = 132;
  MSprite::setUp();
  auto text = FTETextFieldBuilder::build(formattedMessage())
                  .width(330)
                  .size(23)
                  .multiline()
                  .leading(6)
                  .color(UiColor::TEXT_BROWN)
                  .pos(18, 128)
                  .addTo(this);
  double height = std::max(text->textHeight() + Top + Bottom, LeastHeight);
  addChildAt(Art::make("room/message_board.svg#DengonnBoard", {372, height}), 0)
      ->setPosition(-2, text->y() - Top);
}
