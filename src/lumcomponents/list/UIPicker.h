#pragma once

#include "lumcomponents/list/UIList.h"

/// The tag "picker" in a form: a wheel of choices.
// To come. So far it is a plain list that is clipped to its height, without cursor or round ends.
class UIPicker : public UIList {
 public:
  enum class Part : signed char { Upper = -1, Whole = 0, Lower = 1 };

  UIPicker(Container* parent, LayoutXml xml, const Attributes& attributes,
           [[maybe_unused]] bool leftEdge, [[maybe_unused]] bool rightEdge, double pickerHeight,
           [[maybe_unused]] double cursorHeight)
      : UIList(parent, std::move(xml), withHeight(attributes, pickerHeight)),
        pickerHeight_(pickerHeight) {}

  void layout(const Attributes& attributes) override {
    UIList::layout(withHeight(attributes, pickerHeight_));
  }
  double height() const override { return attributes_.height; }

  /// Adds its outline at that place to the present fill, in which it makes a hole.
  void drawShape(Shape& shape, double x, double y, Part part) const {
    double half = height() / 2;
    shape.rect(x, part == Part::Lower ? y + half : y, attributes_.width,
               part == Part::Whole ? 2 * half : half);
  }

 protected:
  void setUp() override {
    UIList::setUp();
    setMasking(true);
  }

 private:
  static Attributes withHeight(Attributes attributes, double height) {
    if (height > 0) attributes.height = height;
    return attributes;
  }

  double pickerHeight_;
};
