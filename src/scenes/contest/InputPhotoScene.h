#pragma once

#include "scenes/common/PlainPage.h"

/// Asks for the title of a photo for the contest. Its data: `bitmap_data`.
class InputPhotoScene : public PlainPage {
 public:
  // To come.
  InputPhotoScene() : PlainPage("コンテストに応募") {}
};
