#pragma once

#include "scenes/select/SelectItemBaseScene.h"
#include "support/Playing.h"
#include "ui/item/ItemIconButton.h"

// Words for the grid of items that is in front, or about to be.

/// The names on its page, with a space between them and "-" for a cell without an item.
inline QString cellsIn(Playing& game) {
  game.settle();
  QStringList names;
  for (const auto& cell : game.reach<SelectItemBaseScene>()->buttons()) {
    if (cell->visible()) names << (cell->itemInfo() ? cell->itemInfo()->name : "-");
  }
  return names.join(" ");
}

/// Without a name, the first that holds an item. The test ends when there is none.
inline Ref<ItemIconButton> cellIn(Playing& game, const QString& name = {}) {
  game.settle();  // another grid may be about to come
  auto grid = game.reach<SelectItemBaseScene>();
  game.settle();
  for (const auto& cell : grid->buttons()) {
    if (!cell->visible() || !cell->itemInfo()) continue;
    if (name.isEmpty() || cell->itemInfo()->name == name) return cell;
  }
  throw std::runtime_error((name + " isn't among " + cellsIn(game)).toStdString());
}

/// Taps one cell after the other until that item is the chosen one.
inline void chooseIn(Playing& game, int itemId, Playing::Line line = Playing::Line::current()) {
  auto grid = game.reach<SelectItemBaseScene>(Playing::Patience, line);
  for (int cell = 0; !grid->selectedInfo() || grid->selectedInfo()->id != itemId; ++cell) {
    game.tap("cell" + QString::number(cell), line);
  }
}
