#pragma once

#include "platform/display/Container.h"
#include "platform/text/Text.h"

/// Texts that were drawn into a view.
class TextFieldHelper {
 public:
  TextFieldHelper() = delete;

  /// Labels a button: every text that stands directly in it gets the new words.
  static void setTextInContainer(const Container& container, const QString& text) {
    for (const Ref<Node>& child : container.children()) {
      if (auto field = child.as<Text>()) field->setText(text);
    }
  }
};
