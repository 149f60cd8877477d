#include "scenes/room/DengonFukidashi.h"

#include "platform/art/Art.h"
#include "zel/display/Layouter.h"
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
  MSprite::setUp();
  auto board = $(Art::make("room/message_board.svg#board")).pos(-2, 115).addTo(this);
  auto text = FTETextFieldBuilder::build(formattedMessage())
                  .width(330)
                  .size(23)
                  .multiline()
                  .leading(6)
                  .color(UiColor::TEXT_BROWN)
                  .pos(18, 128)
                  .addTo(Ref(this));
  text->keepWords();
  board->setHeight(std::max(board->height(), text->textHeight() + 36));
}
