#pragma once

#include "scenes/common/PlainPage.h"

/// The decoration items that the player has.
class SelectDecoItemScene : public PlainPage {
 public:
  // To come.
  SelectDecoItemScene() : PlainPage("デコアイテム") {}
};
