#pragma once

#include "scenes/common/PlainPage.h"

/// Offers a petit friend badge before the list of jobs. Pops what that list does.
class PrepareWorkScene : public PlainPage {
 public:
  // To come.
  PrepareWorkScene() : PlainPage("バイトの準備") {}
};
