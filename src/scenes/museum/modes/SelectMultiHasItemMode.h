#pragma once

#include "scenes/museum/modes/MuseumMode.h"

/// The same list, in which he ticks up to 20 pieces to give at once. The ticks belong to the
/// entries, and so stay while he turns pages.
class SelectMultiHasItemMode : public MuseumMode {
 public:
  using MuseumMode::MuseumMode;

  void enterMode() override;
  void exitMode() override;
  void followRecord() override;

 protected:
  void setUp() override;

 private:
  void toggle(ItemIconButton* cell);
  void showCount();
  void donateAll();

  MuseumHelper::Entries checkedItems_;  // in the order of ticking
};
