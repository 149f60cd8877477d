#pragma once

#include "platform/base/Value.h"

/// The value as a log may show it: whatever stands under a key that names a token, a password, a
/// receipt, a purchase code or a gift code is "***", however deep it lies.
Value masked(const Value& value);
