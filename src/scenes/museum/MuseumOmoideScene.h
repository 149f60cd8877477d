#pragma once

#include "model/museum/Museum.h"
#include "scenes/museum/MuseumListScene.h"

/// The stories that the player has seen. A tap plays one again.
class MuseumOmoideScene : public MuseumListScene {
 public:
  MuseumOmoideScene();

  /// The newest first, and without those that the museum no longer tells.
  static std::vector<MuseumViewedScript> memories();

 private:
  ValueList createRows() const override;
  Future<> openRow(int index) override;
};
