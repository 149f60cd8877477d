#pragma once

#include "platform/display/Container.h"

/// The container from which most pieces of the screens derive: windows, panels, headers, cells.
class MSprite : public Container {
 public:
  /// Whether it is part of the shown tree, itself or with an ancestor.
  bool isStaged() const { return isOnStage(); }
};
