#pragma once

#include "model/Item.h"

/// The materials that the museum lets the player show in his room. An item's count says how many
/// of it may stand there. They are read from his donations at each use, so none is ever stale.
class MaterialDecoItemHolder {
 public:
  MaterialDecoItemHolder() = delete;

  static std::vector<Ref<Item>> items();
  /// Null when he may show none.
  static Ref<Item> get(int id);
};
