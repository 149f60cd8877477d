#pragma once

#include "lumcomponents/text/UIInput.h"

/// The tag "input": `<input id="name" prompt="なまえ" alignH="fill"/>`. Its text is the first
/// value. It knows `promptColour` and `password`; `alt` turns the look's own margins into the other
/// ones.
class UIInputX : public UIInput {
 public:
  UIInputX(Container* parent, LayoutXml xml, const Attributes& attributes);

  void layout(const Attributes& attributes) override;

 protected:
  void setUp() override;

 private:
  LayoutXml xml_;
};
