/*
 * Builds a boxed text in a chain of calls, from the default format with the caller's format laid
 * over it. The steps share the name set, and the type of the member pointer picks the overload: a
 * TextStyle trait goes straight to the node, while a Box trait is changed in a copy of the node's
 * box, which is then put back whole.
 */
#pragma once

#include "platform/text/BoxedText.h"
#include "zel/core/ZELSetting.h"
#include "zel/display/NodeBuilder.h"
#include "zel/display/text/TextFormat.h"

/// Makes the plain texts of the framework's own windows and buttons. Without a width, a text takes
/// as much as it needs; with one, and `multiline`, its lines wrap.
///
///     $text("OK", {.size = 36}).color(0xFFFFFF).pos(20, 8).addTo(this);
class TextFieldBuilder : public NodeBuilder<TextFieldBuilder, BoxedText> {
 public:
  /// What the format leaves open is as in `ZELSetting::defaultTextFormat`.
  static TextFieldBuilder build(const QString& text, const TextFormat& format = {}) {
    // The layers, from the bottom: a plain TextStyle, the default format, the caller's format.
    // With a default size of 24, a format with size 36 gives 36, and one with size 0 gives 24.
    return TextFieldBuilder(
        make<BoxedText>(text, format.over(ZELSetting::defaultTextFormat.over({}))));
  }

  TextFieldBuilder& size(double value) { return set(&TextStyle::size, value); }
  // This sets the trait itself, so 0 gives black here, while a colour of 0 in a TextFormat means
  // no change.
  TextFieldBuilder& color(unsigned value) { return set(&TextStyle::color, value); }
  TextFieldBuilder& bold() { return set(&TextStyle::bold, true); }
  TextFieldBuilder& alignLeft() { return set(&TextStyle::align, TextStyle::Align::Left); }
  TextFieldBuilder& alignCenter() { return set(&TextStyle::align, TextStyle::Align::Center); }
  TextFieldBuilder& alignRight() { return set(&TextStyle::align, TextStyle::Align::Right); }
  TextFieldBuilder& multiline() { return set(&TextStyle::multiline, true); }
  TextFieldBuilder& leading(double value) { return set(&TextStyle::leading, value); }

  // The box around the text.
  TextFieldBuilder& width(double value) { return set(&Box::width, value); }
  TextFieldBuilder& height(double value) { return set(&Box::height, value); }
  TextFieldBuilder& rect(double x, double y, double w, double h) {
    return pos(x, y).width(w).height(h);
  }
  TextFieldBuilder& leftMargin(double value) { return set(&Box::leftMargin, value); }
  TextFieldBuilder& rightMargin(double value) { return set(&Box::rightMargin, value); }
  TextFieldBuilder& background(unsigned color = 0xFFFFFF) { return set(&Box::background, color); }
  TextFieldBuilder& border(unsigned color) { return set(&Box::border, color); }

  Ref<BoxedText> asTextField() const { return node_; }

 private:
  using Box = BoxedText::Box;
  using NodeBuilder::NodeBuilder;

  template <class T>
  TextFieldBuilder& set(T TextStyle::* trait, T value) {
    return run([&] { node_->set(trait, value); });
  }
  // type_identity_t keeps the value out of the deduction: T comes from the trait alone, and the
  // value is converted to it.
  template <class T>
  TextFieldBuilder& set(T Box::* trait, std::type_identity_t<T> value) {
    // Starting from the present box keeps what earlier steps set: after width(200), height(40)
    // leaves the 200 in place.
    Box box = node_->box();
    box.*trait = value;
    return run([&] { node_->setBox(box); });
  }
};

inline TextFieldBuilder $text(const QString& text, const TextFormat& format = {}) {
  return TextFieldBuilder::build(text, format);
}
