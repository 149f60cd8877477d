#pragma once

#include "lumcomponents/core/IComponentUI.h"
#include "lumcomponents/text/UILabel.h"

/// The tag "label":
///
///     <label id="date" alignH="right" right="true"><font color="#999999"
///     size="20">1/1</font></label>
///
/// `alignH="centre"` places the label, while "center" aligns its text. The text has 700 units
/// unless there is a `width`, and 200 when it is aligned right. It wraps when the id holds
/// "multiline", and shrinks to fit when the id holds "autosize" or the tag has `autosize` or
/// `right`.
class UILabelX : public UILabel, public IComponentUI {
 public:
  UILabelX(Container* parent, LayoutXml xml, const Attributes& attributes);

  void layout(const Attributes& attributes) override;
  const Attributes& attributes() const override { return attributes_; }
  void showValue(const Value& value) override { setValue(value); }

 protected:
  void setUp() override;

 private:
  LayoutXml xml_;
  Attributes attributes_;
};
