#pragma once

#include "quorbi/rpc/QuorbiRestAPI.h"
#include "service/Services.h"
#include "service/TamveloService.h"

/// The base of the game's services that are asked by plain requests.
class AbstractRestService : public QuorbiRestAPI, public TamveloService {};
