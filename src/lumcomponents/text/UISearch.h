#pragma once

#include "lumcomponents/text/UIInput.h"

/// The tag "search": a bar across its slot. In a list it stands above the rows and filters them.
// To come. So far it is the bar alone.
class UISearch : public UIInput {
 public:
  UISearch(Container* parent, const LayoutXml&, const Attributes& attributes)
      : UIInput(parent, attributes) {}

  void layout(const Attributes& attributes) override {
    UIInput::layout(attributes);
    graphics().clear().fill(attributes.colour).rect(0, 0, attributes.width, Height);
  }

 protected:
  void setUp() override {
    UIInput::setUp();
    setPosition(attributes_.x, attributes_.y);
    layout(Attributes(attributes_));
  }

 private:
  static constexpr double Height = 40;
};
