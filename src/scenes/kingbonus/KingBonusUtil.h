#pragma once

#include "model/reward/KingBonus.h"

/// What a tier of king points brings that the one before it didn't.
class KingBonusUtil {
 public:
  KingBonusUtil() = delete;

  /// The first gain, in one line. `after` is null at the top.
  static QString getBonusText(const Ref<KingBonus>& before, const Ref<KingBonus>& after);
  /// All gains, each line with its line break.
  static QString getBonusExplainWhenLevelup(const Ref<KingBonus>& before,
                                            const Ref<KingBonus>& after);
};
