#pragma once

#include "zel/core/Scene.h"

/// The first step of entering a photo: its title, and whether the player's name is hidden. Its
/// data: `bitmap_data`, the photo's `Pixels`.
class InputPhotoScene : public Scene {
 public:
  static constexpr int TITLE_LIMIT = 12;

  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override;

 private:
  void confirm(QString title, bool hideName);
};
