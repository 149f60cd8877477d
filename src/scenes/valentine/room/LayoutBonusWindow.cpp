/*
 * Describes one bonus of a room: its condition, its effect and the items behind it. `fill` words
 * it by the bonus's type, and `addItems` draws the frame to fit the rows of icons.
 */
#include "scenes/valentine/room/LayoutBonusWindow.h"

#include "model/v2018/V2018RoomStatus.h"
#include "ui/item/ItemIcon.h"
#include "ui/parameter/ItemParameterDisplay.h"

void LayoutBonusWindow::fill(const V2018LayoutBonus& bonus) {
  bool isKind = bonus.type == V2018LayoutBonus::Type::Kind;
  // A bonus for kinds multiplies and one for a combination adds, and each keeps its key and value
  // in a field of its own.
  const QString& key = isKind ? bonus.multipleParameter.key : bonus.addParameter.key;
  tfKind->setText(isKind ? "種類数ボーナス" : "組み合わせボーナス");
  tfName->setText(isKind ? "「" + key + "」属性のアイテムを" + QString::number(bonus.num) +
                               "種類以上、配置している"
                         : bonus.name);
  QString effect = isKind ? "×" + QString::number(bonus.multipleParameter.value)
                          : "+" + QString::number(bonus.addParameter.value);
  addChild(ItemParameterDisplay::createBonus(key, effect, /*bgWhite=*/true))->setPosition(320, 146);
  addItems(bonus.items, /*withCounts=*/!isKind);
}

void LayoutBonusWindow::addItems(const std::vector<Ref<Item>>& items, bool withCounts) {
  constexpr int Columns = 10, Size = 50, StepX = Size + 6, StepY = Size + 10;
  constexpr double Width = 720, Height = 330;
  // Rows beyond the first: 10 items need none, 11 need one, which makes the window 390 high.
  int count = int(items.size()), moreRows = std::max(count - 1, 0) / Columns;
  addChildAt(Art::make("common.svg#window", {Width, Height + StepY * moreRows}), 0);

  // The 6 is the gap that the last icon doesn't need. Three icons take 162, so they start at 279.
  double left = (Width - (StepX * std::min(count, Columns) - 6)) / 2;
  for (int i = 0; i < count; ++i) {
    // The place of a null item stays empty, since positions follow the index.
    if (!items[i]) continue;
    auto [row, column] = std::div(i, Columns);
    auto icon = addChild(make<ItemIcon>(items[i]->itemInfo(), Size));
    icon->setPosition(left + StepX * column, 246 + StepY * row);
    if (withCounts) icon->setNum(items[i]->num);
  }
}
