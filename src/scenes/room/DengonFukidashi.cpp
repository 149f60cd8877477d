/*
 * Writes a player's message on a board that grows with the text.
 */
#include "scenes/room/DengonFukidashi.h"

#include "platform/art/Art.h"
#include "zel/display/Layouter.h"
#include "zel/display/UiColor.h"
#include "zel/display/text/FTETextFieldBuilder.h"

QString DengonFukidashi::formattedMessage() const {
  QString text;
  int breaks = 0;
  // Breaks after the second are dropped without a space in their place: four lines a, b, c and d
  // become a, b and cd.
  for (QChar character : rawMessage) {
    bool isBreak = character == '\n' || character == '\r';
    if (!isBreak || breaks++ < 2) text += character;
  }
  return text;
}

void DengonFukidashi::setUp() {
  MSprite::setUp();
  constexpr double Size = 23, Leading = 6;
  auto board = $(Art::make("room/message_board.svg#board")).pos(-2, 115).addTo(this);
  auto text = FTETextFieldBuilder::build(formattedMessage())
                  .width(330)
                  .size(Size)
                  .multiline()
                  .leading(Leading)
                  .color(UiColor::TEXT_BROWN)
                  .pos(18, 128)
                  .addTo(Ref(this));
  text->keepWords();
  // At 29 units a line, a limit of 3 gives the field a height of 87.
  if (mostLines_) text->setFieldHeight(*mostLines_ * (Size + Leading));
  // The board never shrinks below its drawn height. The text begins 13 units below its top, so 23
  // of the 36 remain beneath.
  board->setHeight(std::max(board->height(), text->textHeight() + 36));
}
