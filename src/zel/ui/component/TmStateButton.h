#pragma once

#include "zel/ui/component/TmButton.h"

/// A button that shows its next frame at each touch, and the first one after the last. In an art
/// file its groups are its frames.
class TmStateButton : public TmButton {
 public:
  Signal<int> sigChange;  // the player changed it; the new state

  int state() const { return state_; }  // from 0
  void setState(int state);
  int stateNum() const { return totalFrames(); }

  static constexpr bool GroupsAreFrames = true;
  static void onArtRead(ArtNode& art, ArtBudget& budget) { Clip::onArtRead(art, budget); }
  void onArtBuilt(const ArtNode& art) override;

 protected:
  void onTouched() override;

 private:
  int state_ = 0;
};
