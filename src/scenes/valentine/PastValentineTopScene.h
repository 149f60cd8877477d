#pragma once

#include "scenes/common/PlainPage.h"

/// Looks back on the valentine event.
class PastValentineTopScene : public PlainPage {
 public:
  // To come.
  PastValentineTopScene() : PlainPage("バレンタイン2018") {}
};
