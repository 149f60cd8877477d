#pragma once

#include "lumcomponents/text/UIInput.h"

/// The tag "search": a bar across its slot, with a magnifier and, with `clearButton="true"`, a
/// button that empties it. In a list it stands above the rows and filters them by its `field`.
///
/// Its colours are those of the bar, of the field and of the icons. With `alt` it has no frame.
class UISearch : public UIInput {
 public:
  static constexpr double HEIGHT = 40;

  UISearch(Container* parent, const LayoutXml& xml, const Attributes& attributes);

  void setFixwidth(double width) override;
  void layout(const Attributes& attributes) override;
  double height() const override;

 protected:
  void setUp() override;
  void drawOutline() override;

 private:
  unsigned fieldColour() const;
  unsigned iconColour() const;
  void makeClearButton();

  bool hasClearButton_;
  Ref<Shape> over_;  // the frame and the magnifier
  Ref<Container> clear_;
};
