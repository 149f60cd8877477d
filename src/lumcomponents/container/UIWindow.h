#pragma once

#include "lumcomponents/container/UIForm.h"

/// A form on a panel over the tree. `UI::createPopUp` makes it.
class UIWindow : public UIForm {
 public:
  static constexpr double CURVE = 32;

  UIWindow(Container* parent, LayoutXml xml, const Attributes& attributes, double curve = -1,
           bool centre = true)
      : UIForm(parent, std::move(xml), attributes),
        curve_(curve < 0 ? CURVE : curve),
        centred_(centre) {}

  double curve() const { return curve_; }
  bool centred() const { return centred_; }

  // To come. Its shadow, shine, outline and buttons.
  void drawBackground(const Colours& colours = {}) override {
    const Attributes& own = attributes_;
    const Colours& shown = colours.empty() ? own.backgroundColours : colours;
    graphics()
        .clear()
        .fill(shown.empty() ? 0x666666 : shown.front())
        .roundRect(own.x - curve_, own.y - curve_, own.width + 2 * curve_, own.height + 2 * curve_,
                   curve_);
  }

 private:
  double curve_;
  bool centred_;
};
