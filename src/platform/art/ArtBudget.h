#pragma once

#include "platform/display/Effort.h"

struct ArtNode;

/// All that one art file may cost: reading it, building its nodes, and drawing everything in it
/// once, each part as large as its time line ever makes it. Work is paid for before it is done, so
/// a file that asks too much ends in an `ArtError` and not in a game that stands still.
///
/// It is many times what the richest art of the game takes; `./measure art.budget` tells how much.
class ArtBudget {
 public:
  static constexpr Effort Whole{700 * Effort::Millisecond, 180 * Effort::Megabyte};
  /// Nothing is drawn further from a file's origin, nor enlarged more.
  static constexpr double Reach = 100'000, MaxScale = 10'000;

  /// Throws `ArtError` when there isn't that much left.
  void spend(const Effort& effort);
  /// For a copy of that node alone, without what is inside it.
  void spendOnCopy(const ArtNode& node);
  /// For building and drawing a finished tree.
  void spendOnShowing(const ArtNode& root);

  /// How much of it is gone, from 0 to 1.
  double share() const;

 private:
  Effort left_ = Whole;
};
