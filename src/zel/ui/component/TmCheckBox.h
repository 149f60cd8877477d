#pragma once

#include "zel/ui/component/TmButton.h"

/// A button with two frames that is on or off. In an art file its groups are its frames.
class TmCheckBox : public TmButton {
 public:
  Signal<bool> sigChange;  // the player changed it

  bool isChecked() const { return isChecked_; }
  void setChecked(bool checked);

  static constexpr bool GroupsAreFrames = true;
  static void onArtRead(ArtNode& art) { Clip::onArtRead(art); }
  void onArtBuilt(const ArtNode& art) override;

 protected:
  void onTouched() override;

 private:
  bool isChecked_ = false;
};
