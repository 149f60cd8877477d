#pragma once

#include "platform/text/Text.h"

/// Puts a notice's message into a text that may be so high. A long one gets smaller, and one of
/// very many lines runs on without its line breaks, so that it never covers the page's buttons.
inline void showRecruitMessage(Text& field, const QString& message, double height) {
  constexpr double SmallestSize = 16;
  field.setMultiline(true);
  field.setText(message);
  while (field.textHeight() > height && field.style().size > SmallestSize) {
    field.setSize(field.style().size - 1);
  }
  if (field.textHeight() > height) field.setText(message.simplified());
}
