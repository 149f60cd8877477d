/*
 * Runs the owed bonuses, then the stories that are due, and hands over to the top mode.
 */
#pragma once

#include "scenes/museum/ShowMuseumResultTask.h"
#include "scenes/museum/modes/MuseumTopMode.h"

/// Before all else, shows the bonuses that the museum still owed the player.
class CheckResultMode : public MuseumMode {
 public:
  // Needs the result besides the scene, so `changeMode<Mode>()`, which passes only the scene,
  // can't make this mode.
  CheckResultMode(MuseumScene& scene, Ref<MuseumResult> result)
      : MuseumMode(scene), result_(std::move(result)) {}

  void enterMode() override {
    view().point_header->setVisible(true);
    auto goOn = [this] { scene_.changeMode<MuseumTopMode>(); };
    // `goOn` takes both outcomes, so a failure can't leave the player in a mode without buttons.
    make<ShowMuseumResultTask>(result_, Ref(&scene_))
        ->start()
        .chain(this, [this] { return scene_.runScriptIfNeed(); })
        .then(this, goOn, goOn);
  }
  void exitMode() override { view().point_header->setVisible(false); }

 private:
  Ref<MuseumResult> result_;
};
