#pragma once

#include "scenes/common/PlainPage.h"

/// The materials that the player has.
class SelectMaterialScene : public PlainPage {
 public:
  // To come.
  SelectMaterialScene() : PlainPage("素材") {}
};
