#pragma once

#include "quorbi/rpc/QuorbiRpc.h"
#include "service/Services.h"
#include "service/TamveloService.h"

/// The base of the game's services. Each gives the last part of its address as its `name`.
class AbstractService : public QuorbiRpc, public TamveloService {};
