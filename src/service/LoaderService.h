#pragma once

#include "service/AbstractService.h"

/// Fetches the pictures, clips and scripts of things. It has no address on the game's server.
class LoaderService : public AbstractService {};
