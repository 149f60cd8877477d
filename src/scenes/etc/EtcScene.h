#pragma once

#include "scenes/common/PlainPage.h"

/// The menu of everything that has no place of its own.
class EtcScene : public PlainPage {
 public:
  /// With an entry that deletes all the game's files on the device, for a start that fails.
  explicit EtcScene(bool enableDeleteAll = false)
      : PlainPage("メニュー"), enableDeleteAll(enableDeleteAll) {}

  bool globalTabVisibleOnNarrowScreen() const override { return GlobalTab::afterShowing; }

  const bool enableDeleteAll;
};
