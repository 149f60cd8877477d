#pragma once

#include "async/Future.h"

class Container;
class ItemInfoFurniture;

/// Asks a player whose king bonus leaves him the choice, whether a piece of furniture is to stand
/// in the place for tables or in that for objects. One that can't be moved has only its own.
class ChoicePlaceTableOrObjectWin {
 public:
  ChoicePlaceTableOrObjectWin() = delete;

  enum class Response : std::uint8_t { CANCEL, TABLE, OBJECT };
  /// Completes once the window has gone.
  static Future<Response> show(const ItemInfoFurniture& info, const Ref<Container>& container,
                               double offsetX = 0);
};
