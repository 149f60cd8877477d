#include "zel/ui/component/TmMouseTouchCheckbox.h"

namespace {
const bool known = Art::addClass<TmMouseTouchCheckbox>("TmMouseTouchCheckbox");
}
