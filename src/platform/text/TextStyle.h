#pragma once

#include <QString>

/// How a text looks and where its lines break.
struct TextStyle {
  enum class Align : unsigned char { Left, Center, Right };

  QString font;  // a family, or several with commas between them; empty for the game's own
  double size = 24;
  unsigned color = 0;
  bool bold = false;
  bool italic = false;
  bool underline = false;
  Align align = Align::Left;
  double leading = 0;        // added between lines, which are otherwise as high as `size`
  double width = 0;          // what a line may take; 0 for as much as it needs
  bool multiline = false;    // otherwise only the first line shows
  double height = 0;         // what all lines may take: they get smaller, down to 10, then fewer
  bool keepsWords = false;   // takes another line rather than break a word
  bool shrink = false;       // a single line gets smaller, down to 6, until all of it fits
  bool keepsMiddle = false;  // then its middle stays at its height, and not its top
  double letterSpacing = 0;

  friend bool operator==(const TextStyle&, const TextStyle&) = default;
};
