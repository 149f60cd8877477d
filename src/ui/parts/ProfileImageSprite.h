#pragma once

#include "zel/display/MSprite.h"

/// The place of a player's picture, which may come later than the row or header that it stands in.
class ProfileImageSprite : public MSprite {
 public:
  /// Whoever puts something on top of the picture waits for this.
  Signal<Ref<Node>> sigAddDisplayObject;
  void addDisplayObject(const Ref<Node>& picture);

  /// On: it gives its picture back whenever it leaves the stage. Screens that move it on and off
  /// switch this off before it's first shown, and dispose of it themselves.
  bool autoDispose = true;

  /// With a mark on it, where the player chooses several.
  bool checked() const { return check_ && check_->visible(); }
  void setChecked(bool checked);

  void dispose() override;

 protected:
  void onRemovedFromStage() override;

 private:
  Ref<Node> picture_, check_;
};
