#pragma once

#include "scenes/common/PlainPage.h"

/// The player chooses the souvenirs of an outing that has ended.
class ChoiceGiftScene : public PlainPlace {
 public:
  // To come.
  ChoiceGiftScene() : PlainPlace("おみやげ") {}
};
