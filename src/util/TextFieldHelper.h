#pragma once

#include "platform/display/Container.h"
#include "platform/text/Text.h"

/// Texts that were drawn into a view.
class TextFieldHelper {
 public:
  TextFieldHelper() = delete;

  /// Labels a button: every text that stands directly in it gets the new words, or those of that
  /// name.
  static void setTextInContainer(const Container& container, const QString& text,
                                 const QString& name = {}) {
    for (const Ref<Node>& child : container.children()) {
      auto field = child.as<Text>();
      if (field && (name.isEmpty() || field->name() == name)) field->setText(text);
    }
  }

  static void setFontSize(Text& field, int size) { field.setSize(size); }
  static int getFontSize(const Text& field) { return static_cast<int>(field.style().size); }
};

/// Makes a field's letters smaller, down to 6, until each text fits into the width that the field
/// has now.
class TextFieldAutoFontSizeHelper {
 public:
  explicit TextFieldAutoFontSizeHelper(Ref<Text> field) : field_(std::move(field)) {
    if (field_->style().width <= 0) field_->set(&TextStyle::width, field_->width());
    field_->set(&TextStyle::shrink, true);
  }

  void setText(const QString& text) { field_->setText(text); }

 private:
  Ref<Text> field_;
};
