#include "scenes/kingbonus/GetKingBonusWindow.h"

#include "scenes/kingbonus/DropLayer.h"
#include "scenes/kingbonus/KingBonusUtil.h"

Future<> GetKingBonusWindow::show(int curPoint, const Ref<KingBonus>& curBonus,
                                  const Ref<KingBonus>& nextBonus, const Ref<Container>& container,
                                  double offsetX) {
  auto window = make<GetKingBonusWindow>();
  window->tfKingPoint->setText(QString("%1 / %2").arg(curPoint).arg(nextBonus->point));
  Text& explain = *window->tfExplain;
  explain.setMultiline(true);
  explain.set(&TextStyle::leading, 6);
  explain.setText(KingBonusUtil::getBonusExplainWhenLevelup(curBonus, nextBonus).trimmed());
  // In the middle of its panel, and smaller when a tier brings much.
  constexpr double Room = 132;
  while (explain.textHeight() > Room && explain.style().size > 10)
    explain.setSize(explain.style().size - 1);
  explain.setY(explain.y() + std::round((Room - explain.textHeight()) / 2));
  return DropLayer::open(container, window, {.offsetX = offsetX})->closeOn(*window->btnOk);
}
