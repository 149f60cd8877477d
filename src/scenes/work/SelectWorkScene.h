#pragma once

#include "scenes/common/PlainPage.h"

/// The list of jobs. Pops a `ChoicedWork`, or null.
class SelectWorkScene : public PlainPage {
 public:
  // To come.
  SelectWorkScene() : PlainPage("バイトをえらぶ") {}
};
