#pragma once

#include "scenes/home/care/MenuMode.h"

/// The care menu of the opening room, in which only the meal can be chosen.
class OpeningMenuMode : public MenuMode {
 public:
  void enterMode() override {
    MenuMode::enterMode();
    for (TmButton* button : careButtons()) button->setEnabled(button == btnFood.get());
  }
};
