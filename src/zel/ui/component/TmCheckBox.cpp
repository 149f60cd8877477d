/*
 * Registers the standard check box with `Art` under its class name.
 */
#include "zel/ui/component/TmCheckBox.h"

namespace {
const bool knowsTmCheckBox = Art::addClass<TmCheckBox>("TmCheckBox");
}
