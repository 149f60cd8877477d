#pragma once

#include "scenes/common/PlainPage.h"

/// Today's comic strip.
class FourkomaScene : public PlainPage {
 public:
  // To come.
  FourkomaScene() : PlainPage("今日の4コマ") {}
};
