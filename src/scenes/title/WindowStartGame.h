#pragma once

#include "platform/art/View.h"
#include "zel/ui/component/TmButton.h"

/// The first start of all: play at once, or sign in to go on with a creature that one has already.
class WindowStartGame : public ViewOf<WindowStartGame> {
 public:
  static constexpr auto File = "title/start.svg";

  Part<TmButton> btnStartSoon{this, "btnStartSoon"}, btnLogin{this, "btnLogin"};
  Signal<> sigStart;

 protected:
  void setUp() override;
};
