/*
 * Sizes the balloon to its text, with the tail's tip at y 0 and everything else above it.
 */
#include "ui/talk/SerifuBalloon.h"

void SerifuBalloon::showSerifu(const QString& text) {
  constexpr double Margin = 20, Tail = 12, LeastHeight = 110;
  ftfSerifu->set(&TextStyle::keepsWords, true);
  ftfSerifu->setText(text);
  double height = std::max(ftfSerifu->textHeight() + 2 * Margin + Tail, LeastHeight);
  // Centres the text above the tail. A text 50 high gets the least height, 110, and stands at -86,
  // with 24 free on either side.
  ftfSerifu->setY(-(height + Tail + ftfSerifu->textHeight()) / 2);
  fukidashiBg->removeAllChildren();
  fukidashiBg->addChild(Art::make("common.svg#FukidashiBg", {balloonWidth_, height}))
      ->setY(-height);
  fukidashi->setVisible(true);
}
