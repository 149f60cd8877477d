#pragma once

#include "platform/base/Object.h"

class Clip;
class Text;
class TmButton;

/// Lets the player turn the frames of a clip by two arrows, as the pages of a help. A close button
/// that is hidden at first comes with the last page. Give it to the window with `keep`.
class ClipPages : public Object {
 public:
  struct Parts {
    Clip& pages;
    TmButton &left, &right, &close;
    Text& pageText;
  };
  explicit ClipPages(const Parts& parts) : parts_(parts) {}

 protected:
  void setUp() override;

 private:
  void show(int frame);

  Parts parts_;
};
