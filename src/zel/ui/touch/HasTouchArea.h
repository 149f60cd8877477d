#pragma once

#include "zel/ui/touch/TouchArea.h"

/// A node that owns a touch area.
class HasTouchArea {
 public:
  virtual ~HasTouchArea() = default;

  /// Null before the owner first reached the stage.
  virtual Ref<TouchArea> getTouchArea() const = 0;
  /// The owner and its parent, as error reports name them.
  virtual QString touchInfo() const = 0;
};
