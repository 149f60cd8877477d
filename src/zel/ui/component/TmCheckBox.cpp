#include "zel/ui/component/TmCheckBox.h"

namespace {
const bool known = Art::addClass<TmCheckBox>("TmCheckBox");
}
