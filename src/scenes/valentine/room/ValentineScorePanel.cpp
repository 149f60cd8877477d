/*
 * Fills the score panel with the valentine points and a grid of four parameter tags, using blank
 * tags where the room has fewer.
 */
#include "scenes/valentine/room/ValentineScorePanel.h"

#include "helper/valentine/ValentineUtil.h"
#include "ui/parameter/ItemParameterDisplay.h"

void ValentineScorePanel::fill(const V2018RoomStatus& status) {
  tfValentine->setText(QString::number(status.valentinePoint()));
  std::vector<ItemParameter> best = ValentineUtil::strongestParameters(status);
  for (int i = 0; i < 4; ++i) {
    auto tag = i < std::ssize(best) ? ItemParameterDisplay::create(best[i].key, best[i].value)
                                    : ItemParameterDisplay::createBlank();
    // Two tags to a row: index 3 gives row 1 and column 1, so x is 276 and y is 220.
    int row = i / 2;
    addChild(tag)->setPosition(54 + 222 * (i % 2), 180 + 40 * row);
  }
}
