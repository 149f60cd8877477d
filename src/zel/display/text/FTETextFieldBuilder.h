/*
 * Configures a game text field in a chain of calls. build makes the field and gives it its text,
 * the steps each pass one change to the field's own setter, and asFTETextField hands out the
 * result. The rules for shrinking, ignored values and filters are therefore those of the field.
 */
#pragma once

#include <cmath>

#include "zel/display/NodeBuilder.h"
#include "zel/display/text/FTETextField.h"

/// Makes the game's text field:
///
///     FTETextFieldBuilder::build(item->name()).width(300).size(28).alignCenter().autoSize()
///         .color(UiColor::TEXT_BROWN).pos(40, 12).addTo(this);
class FTETextFieldBuilder : public NodeBuilder<FTETextFieldBuilder, FTETextField> {
 public:
  static FTETextFieldBuilder build(const QString& text) {
    FTETextFieldBuilder builder(make<FTETextField>());
    builder.node_->setText(text);
    return builder;
  }

  /// Whole units; a fraction is cut.
  FTETextFieldBuilder& width(double value) {
    // Cuts towards zero: 299.7 becomes 299.
    return run([&] { node_->setFieldWidth(std::trunc(value)); });
  }
  FTETextFieldBuilder& size(double value) {
    // A 0 leaves the size as it was, since setSize ignores it.
    return run([&] { node_->setSize(value); });
  }
  FTETextFieldBuilder& color(unsigned value) {
    return run([&] { node_->setTextColor(value); });
  }
  FTETextFieldBuilder& bold() {
    // This step can only switch on; to make the text light again, call setBold(false) on the
    // field.
    return run([&] { node_->setBold(true); });
  }
  FTETextFieldBuilder& alignCenter() {
    return run([&] { node_->setAlign(TextStyle::Align::Center); });
  }
  FTETextFieldBuilder& alignRight() {
    return run([&] { node_->setAlign(TextStyle::Align::Right); });
  }
  FTETextFieldBuilder& multiline() {
    return run([&] { node_->setMultiline(true); });
  }
  /// Lines that would be higher get smaller.
  FTETextFieldBuilder& height(double value) {
    // With a height above 0, the field's size() answers from the layout, as the lines may be
    // smaller than was set.
    return run([&] { node_->setFieldHeight(value); });
  }
  FTETextFieldBuilder& leading(double value) {
    return run([&] { node_->setLeading(value); });
  }
  /// A line that is too long for the width gets smaller.
  FTETextFieldBuilder& autoSize() {
    return run([&] { node_->setAutoScale(true); });
  }
  FTETextFieldBuilder& border(unsigned color = 0xFFFFFF, double size = 4) {
    // The glow is set as the whole filter list, so a second border replaces the first.
    return run([&] { node_->addBorder(color, size); });
  }
  FTETextFieldBuilder& fontName(const QString& name) {
    return run([&] { node_->setFontName(name); });
  }
  FTETextFieldBuilder& drawBg() {
    return run([&] { node_->setDrawBg(true); });
  }

  Ref<FTETextField> asFTETextField() const { return node_; }

 private:
  using NodeBuilder::NodeBuilder;
};
