/*
 * Builds the announcement around its text: the text is measured first, and panel, window and
 * button take their places from that. nextBonus must not be null, since its points are shown as
 * the goal.
 */
#include "scenes/kingbonus/GetKingBonusWindow.h"

#include "scenes/kingbonus/DropLayer.h"
#include "scenes/kingbonus/KingBonusUtil.h"
#include "zel/display/Layouter.h"

Future<> GetKingBonusWindow::show(int curPoint, const Ref<KingBonus>& curBonus,
                                  const Ref<KingBonus>& nextBonus, const Ref<Container>& container,
                                  double offsetX) {
  auto window = make<GetKingBonusWindow>();
  window->tfKingPoint->setText(QString("%1 / %2").arg(curPoint).arg(nextBonus->point));
  Text& explain = *window->tfExplain;
  explain.setMultiline(true);
  explain.set(&TextStyle::leading, 6);
  explain.setText(KingBonusUtil::getBonusExplainWhenLevelup(curBonus, nextBonus).trimmed());
  // The window grows with what the tier brings, and beyond that the letters get smaller.
  constexpr double Least = 100, Most = 380;
  explain.set(&TextStyle::height, Most);
  // A text 60 high still gets 100, which makes the window 344 high, moves the text down by 20 and
  // puts the button at 262.
  double room = std::max(std::ceil(explain.textHeight()), Least), height = room + 244;
  explain.setY(explain.y() + std::round((room - explain.textHeight()) / 2));
  $(Art::make("common.svg#panel", {620, room + 24})).pos(30, 130).addToAt(window, 0);
  // Added at the bottom after the panel, so it lies behind the panel and both lie behind the text.
  window->addChildAt(Art::make("common.svg#window", {680, height}), 0);
  window->btnOk->setY(height - 82);
  return DropLayer::open(container, window, {.offsetX = offsetX, .fromY = -height})
      ->closeOn(*window->btnOk);
}
