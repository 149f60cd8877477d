#pragma once

#include "zel/ui/component/TmButton.h"

/// An arrow that turns pages is pale rather than dark while it leads nowhere.
inline void setArrowEnabled(TmButton& arrow, bool enabled) {
  arrow.disabledBrightness = 1;
  arrow.setAlpha(enabled ? 1 : 0.35);
  arrow.setEnabled(enabled);
}
