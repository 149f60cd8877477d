#pragma once

#include "zel/core/Scene.h"

/// Writing to another player, as a screen of its own. It hands nothing back:
///
///     Director::pushScene(classOf<WriteMessageScene>(), ValueMap{{"to", user}});  // and "body"
class WriteMessageScene : public Scene {
 protected:
  void initialize() override;
};
