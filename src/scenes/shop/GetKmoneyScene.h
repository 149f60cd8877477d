#pragma once

#include "scenes/common/PlainPage.h"

/// The ways to K-money that cost nothing.
class GetKmoneyScene : public PlainPage {
 public:
  // To come.
  GetKmoneyScene() : PlainPage("無料でKマネーをゲット") {}
};
