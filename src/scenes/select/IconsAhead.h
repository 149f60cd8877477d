#pragma once

#include <functional>

#include "zel/core/InvisibleActor.h"

class ItemInfo;
class LoaderWrapper;
class SelectItemBaseScene;

/// While the player looks at a page of a grid, reads and paints the icons of the page that he is
/// likely to turn to, a few in each frame, and leaves them in the grid's pool. It takes those alone
/// that are on the device: nothing is fetched for a page that he may never see.
class IconsAhead : public InvisibleActor {
 public:
  /// What the cell for that place in the whole list would show; null for nothing.
  using EntryAt = std::function<Ref<ItemInfo>(int index)>;

  /// The grid has a pool, and this among its actors.
  IconsAhead(SelectItemBaseScene& grid, EntryAt entryAt)
      : grid_(grid), entryAt_(std::move(entryAt)) {}

  /// Begins anew from the page that shows now: with the next one, or the one before when he came
  /// from behind.
  void start();
  void update(double delta) override;

 private:
  void prepare(int slot);
  void paint(LoaderWrapper& icon, int slot);

  SelectItemBaseScene& grid_;
  EntryAt entryAt_;
  int shownPage_ = 0, step_ = 1;
  int nextSlot_ = 0;
  bool hasJustTurned_ = false;
};
