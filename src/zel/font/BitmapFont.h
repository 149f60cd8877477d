#pragma once

#include <QHash>
#include <map>
#include <vector>

#include "platform/base/Object.h"
#include "platform/display/ColorMatrix.h"
#include "zel/display/Align.h"

class Container;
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
    QHash<char16_t, double> kernings;  // how far it moves when it follows that letter
  };
  /// How a text is to stand in an area.
  struct Layout {
    double width, height;
    double size = -1;  // a negative one counts in multiples of the font's own
    HAlign hAlign = HAlign::CENTER;
    VAlign vAlign = VAlign::MIDDLE;
    bool autoScale = true;  // it gets smaller until all of it fits
    bool kerning = true;
  };
  struct Placed {
    const Letter* letter;
    double x, y, scale;
  };

  /// A registered font, or else one of the package, which is read once: `font/NAME.fnt` among the
  /// art with its page `NAME.svg`. Throws when there is none.
  static Ref<BitmapFont> get(const QString& name);
  static void registerFont(const QString& name, Ref<BitmapFont> font);
  static void unregisterFont(const QString& name);

  BitmapFont(const QByteArray& descriptor, const Pixels& page);

  /// Null when the font lacks it.
  const Letter* getChar(char16_t code) const;
  void addChar(char16_t code, Letter letter) { letters_[code] = std::move(letter); }

  /// The letters of a text: lines end at blanks where they can, and lines that the area has no room
  /// for are left out.
  std::vector<Placed> layOut(const QString& text, const Layout& layout) const;
  /// These throw for more than 8192 letters.
  void addLetters(Container& parent, const QString& text, const Layout& layout,
                  const ColorMatrix& colors = {}) const;
  void drawTo(Pixels& target, const QString& text, const Layout& layout,
              const ColorMatrix& colors = {}) const;

 private:
  using Line = std::vector<Placed>;
  /// False when some of the text is left over.
  bool breakLines(const QString& text, const Layout& layout, double scale,
                  std::vector<Line>& lines) const;
  Line takeLine(const QString& text, int& at, double width, bool kerning) const;

  double size_ = 16;
  double lineHeight_ = 0;
  std::map<char16_t, Letter> letters_;
};
