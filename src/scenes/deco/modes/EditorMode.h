#pragma once

#include "scenes/deco/LayoutDecoItemScene.h"

/// A mode of an editor of decorations.
class EditorMode : public RoomMode {
 protected:
  /// From its first entry on.
  template <class Editor = LayoutDecoItemScene>
  Ref<Editor> editor() const {
    return room().as<Editor>();
  }
};
