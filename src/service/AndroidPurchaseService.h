#pragma once

#include "service/AbstractPurchaseService.h"

/// Purchases in the store of Android phones.
class AndroidPurchaseService : public AbstractPurchaseService {};
