#pragma once

#include "scenes/common/PlainPage.h"

/// The atelier, where things are made from materials.
class AtelierScene : public PlainPage {
 public:
  // To come.
  AtelierScene() : PlainPage("ユニバース工房") {}

  /// What was being made is ready.
  void transitCompleteMode() {}  // To come.
};
