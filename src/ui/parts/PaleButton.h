#pragma once

#include "zel/ui/component/TmButton.h"

/// For buttons that are pale rather than dark while they lead nowhere, such as the arrows of pages.
inline void enableOrPale(TmButton& button, bool enabled) {
  button.disabledBrightness = 1;
  button.setAlpha(enabled ? 1 : 0.35);
  button.setEnabled(enabled);
}
