#pragma once

#include "zel/ui/component/TmButton.h"

/// A cream tile with a picture and a name, in menus. While it can't be used it sleeps in a warm
/// shade, in which the name can still be read.
class TileButton : public TmButton {
 protected:
  void displayDisable() override;
};
