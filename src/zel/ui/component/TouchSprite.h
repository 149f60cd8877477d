#pragma once

#include "platform/clip/Clip.h"
#include "zel/ui/touch/Touchable.h"

/// A drawn clip that can be touched: base of the game's buttons, of placed decoration and of all
/// else in a room that answers to a finger. Touches pass through it while `isDisabled` was set
/// before it reached the stage.
///
/// In an art file, all that is drawn in it shows together, unless it has a time line.
class TouchSprite : public Touchable<Clip> {
 public:
  bool isDisabled = false;

  /// Takes touches again where it was measured last.
  void simpleAddTouchArea();

  static constexpr bool GroupsAreFrames = false;
  static void onArtRead(ArtNode& art, ArtBudget& budget);

 protected:
  void onAddedToStage() override;
  void onVisibleChanged() override;
  void onShownAgain() override { renewArea(); }
};
