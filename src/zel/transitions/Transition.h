#pragma once

#include "zel/core/Scene.h"

/// Something that plays between two scenes. It tells the director when the old scene may go and the
/// new one is to come, and shows the new one itself; the director answers inside those signals.
///
///     Director::pushScene(classOf<MapScene>(), {}, {}, make<FadeTransition>());
class Transition : public ActorSprite {
 public:
  Signal<> sigStratTransition;
  Signal<> sigOldSceneScreenOut;
  Signal<> sigNewSceneScreenIn;
  Signal<> sigCompleteTranstion;

  Ref<Scene> oldScene, newScene;
  /// Plays above the navigation bar and the side wings, where both scenes take turns.
  bool topDraw = false;
  Ref<Transition> withTopDraw() {
    topDraw = true;
    return Ref(this);
  }
};
