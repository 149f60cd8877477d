#pragma once

#include "zel/ui/component/CheckBoxOf.h"
#include "zel/ui/component/TmMouseTouchButton.h"

/// A check box for windows that work with pointer events.
class TmMouseTouchCheckbox : public CheckBoxOf<TmMouseTouchButton> {};
