#pragma once

#include "lumcomponents/widget/UIButton.h"

/// The tag "button":
///
///     <button id="next" colour="#FF9933" width="300" goTo="details"
///     transition="left">次へ</button>
///
/// `background` is its list of colours; `alt`, `skin` and `curve` are the settings of those names.
class UIButtonX : public UIButton {
 public:
  UIButtonX(Container* parent, LayoutXml xml, const Attributes& attributes);

  void layout(const Attributes& attributes) override;

 protected:
  void setUp() override;

 private:
  LayoutXml xml_;
};
