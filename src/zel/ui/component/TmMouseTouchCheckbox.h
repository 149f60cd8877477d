#pragma once

#include "zel/ui/component/TmMouseTouchButton.h"

/// A check box for windows that work with pointer events. In an art file its groups are its frames.
class TmMouseTouchCheckbox : public TmMouseTouchButton {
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
