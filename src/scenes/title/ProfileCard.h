#pragma once

#include "zel/display/MSprite.h"

/// Who plays: level, name and picture, shown over the title for a moment.
class ProfileCard : public MSprite {
 protected:
  void setUp() override;

 private:
  void leave();
};
