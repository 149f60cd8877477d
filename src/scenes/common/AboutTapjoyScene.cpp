#include "scenes/common/AboutTapjoyScene.h"

// To come.
void AboutTapjoyScene::initialize() {}
