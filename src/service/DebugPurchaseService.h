#pragma once

#include "service/AbstractPurchaseService.h"

/// Purchases on machines that have no store.
class DebugPurchaseService : public AbstractPurchaseService {};
