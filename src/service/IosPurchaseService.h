#pragma once

#include "service/AbstractPurchaseService.h"

/// Purchases in the store of iPhones and iPads.
class IosPurchaseService : public AbstractPurchaseService {};
