#pragma once

#include "platform/clip/Clip.h"

/// Makes a button class a check box: it has two frames, and is on or off. In an art file its groups
/// are its frames.
template <class Button>
class CheckBoxOf : public Button {
 public:
  Signal<bool> sigChange;  // the player changed it

  bool isChecked() const { return isChecked_; }
  void setChecked(bool checked) {
    isChecked_ = checked;
    int off = 1, on = 2;
    if (this->currentFrame() == (checked ? off : on)) this->gotoAndStop(checked ? on : off);
  }

  static constexpr bool GroupsAreFrames = true;
  static void onArtRead(ArtNode& art, ArtBudget& budget) { Clip::onArtRead(art, budget); }
  void onArtBuilt(const ArtNode& art) override {
    Button::onArtBuilt(art);
    this->stop();
  }

 protected:
  void onTouched() override {
    setChecked(!isChecked_);
    sigChange.dispatch(isChecked_);
    Button::onTouched();
  }

 private:
  bool isChecked_ = false;
};
