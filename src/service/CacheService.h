#pragma once

#include "platform/base/ClassInfo.h"

/// The caches in which the device keeps what was fetched, one for each kind of thing.
class CacheService : public Object {};
