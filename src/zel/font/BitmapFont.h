#pragma once

#include <QHash>
#include <vector>

#include "platform/base/Object.h"
#include "zel/display/Align.h"

class Pixels;

/// A font whose letters are pictures. It comes as a page with all of them and a descriptor in the
/// XML form of the AngelCode BMFont format.
class BitmapFont : public Object {
 public:
  struct Letter {
    Ref<Pixels> picture;  // null for blanks
    double width = 0;
    double xOffset = 0, yOffset = 0;
    double xAdvance = 0;
  };
  struct Placed {
    const Letter* letter;
    double x, y, scale;
  };

  /// A font of the package, read once: `font/NAME.fnt` among the art with its page `NAME.svg`.
  /// Throws when there is none.
  static Ref<BitmapFont> get(const QString& name);

  BitmapFont(const QByteArray& descriptor, const Pixels& page);

  /// The letters of a text in an area: lines end at blanks where they can, and lines that the area
  /// has no room for are left out. A negative size counts in multiples of the font's own.
  std::vector<Placed> layOut(const QString& text, double width, double height, double size,
                             HAlign hAlign, VAlign vAlign) const;

 private:
  using Line = std::vector<Placed>;
  Line takeLine(const QString& text, int& at, double width) const;

  double size_ = 16;
  double lineHeight_ = 0;
  QHash<char16_t, Letter> letters_;
};
