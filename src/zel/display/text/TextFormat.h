#pragma once

#include <QString>
#include <optional>

#include "platform/text/TextStyle.h"

/// A part of a text's look, to be laid over the look that it has: whatever is empty, 0 or false
/// here stays as it was.
struct TextFormat {
  QString font;
  double size = 0;
  unsigned color = 0;
  bool bold = false;
  std::optional<TextStyle::Align> align;
  double leading = 0;
  bool italic = false, underline = false;
  double letterSpacing = 0;

  TextStyle over(TextStyle style) const {
    if (!font.isEmpty()) style.font = font;
    if (size != 0) style.size = size;
    if (color != 0) style.color = color;
    if (bold) style.bold = true;
    if (align) style.align = *align;
    if (leading != 0) style.leading = leading;
    if (italic) style.italic = true;
    if (underline) style.underline = true;
    if (letterSpacing != 0) style.letterSpacing = letterSpacing;
    return style;
  }
};
