#pragma once

#include "platform/text/Text.h"
#include "zel/display/NodeBuilder.h"
#include "zel/display/text/TextFormat.h"

/// Makes the plain texts of the framework's own windows and buttons. Without a width, a text takes
/// as much as it needs.
///
///     $text("OK", {.size = 36}).color(0xFFFFFF).pos(20, 8).addTo(this);
class TextFieldBuilder : public NodeBuilder<TextFieldBuilder, Text> {
 public:
  static TextFieldBuilder build(const QString& text, const TextFormat& format = {}) {
    return TextFieldBuilder(make<Text>(text, format.over({.font = "_等幅", .size = 28})));
  }

  TextFieldBuilder& width(double value) { return set(&TextStyle::width, value); }
  TextFieldBuilder& size(double value) { return set(&TextStyle::size, value); }
  TextFieldBuilder& color(unsigned value) { return set(&TextStyle::color, value); }
  TextFieldBuilder& bold() { return set(&TextStyle::bold, true); }
  TextFieldBuilder& alignLeft() { return set(&TextStyle::align, TextStyle::Align::Left); }
  TextFieldBuilder& alignCenter() { return set(&TextStyle::align, TextStyle::Align::Center); }
  TextFieldBuilder& alignRight() { return set(&TextStyle::align, TextStyle::Align::Right); }
  TextFieldBuilder& multiline() { return set(&TextStyle::multiline, true); }
  TextFieldBuilder& leading(double value) { return set(&TextStyle::leading, value); }

  Ref<Text> asTextField() const { return node_; }

 private:
  using NodeBuilder::NodeBuilder;
  template <class T>
  TextFieldBuilder& set(T TextStyle::*trait, T value) {
    return run([&] { node_->set(trait, value); });
  }
};

inline TextFieldBuilder $text(const QString& text, const TextFormat& format = {}) {
  return TextFieldBuilder::build(text, format);
}
