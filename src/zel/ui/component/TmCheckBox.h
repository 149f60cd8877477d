#pragma once

#include "zel/ui/component/CheckBoxOf.h"
#include "zel/ui/component/TmButton.h"

/// The standard check box.
class TmCheckBox : public CheckBoxOf<TmButton> {};
