#pragma once

#include "scenes/museum/modes/MuseumMode.h"

/// What the player holds, piece by piece. He gives one at a time by the panel, and can buy room for
/// more.
class SelectHasItemMode : public MuseumMode {
 public:
  using MuseumMode::MuseumMode;

  void enterMode() override;
  void exitMode() override;
  void followRecord() override { showHeld(scene_.curPage()); }

 protected:
  void setUp() override;

 private:
  void showHeld(int page);
  void donate();
  void askToExpand();
};
