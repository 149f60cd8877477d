/*
 * Registers the check box for pointer events with `Art` under its class name.
 */
#include "zel/ui/component/TmMouseTouchCheckbox.h"

namespace {
const bool knowsTmMouseTouchCheckbox = Art::addClass<TmMouseTouchCheckbox>("TmMouseTouchCheckbox");
}
