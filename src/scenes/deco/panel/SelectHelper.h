#pragma once

#include "scenes/deco/DecoLayoutRoomContainer.h"

/// The piece that is drawn just before or behind another, in whatever layer; null at the end, and
/// for none.
class SelectHelper {
 public:
  SelectHelper() = delete;
  using Piece = Ref<DecoItemSprite>;

  static Piece getFrontItemSprite(const DecoLayoutRoomContainer& room, const Piece& piece) {
    return neighbour(room, piece, 1);
  }
  static Piece getBehindItemSprite(const DecoLayoutRoomContainer& room, const Piece& piece) {
    return neighbour(room, piece, -1);
  }

 private:
  static Piece neighbour(const DecoLayoutRoomContainer& room, const Piece& piece, int step) {
    std::vector<Piece> all;
    for (const auto& layer : room.getAllDecoItemSpriteContainers()) {
      std::ranges::copy(layer->sprites(), std::back_inserter(all));
    }
    auto own = std::ranges::find(all, piece);
    auto at = own - all.begin() + step;
    return own != all.end() && at >= 0 && at < std::ssize(all) ? all[at] : nullptr;
  }
};
