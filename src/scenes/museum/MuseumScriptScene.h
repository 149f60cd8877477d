#pragma once

#include "zel/core/Scene.h"

/// Tells one of the museum's stories, on the whole width of the screen.
class MuseumScriptScene : public Scene {};  // To come.
