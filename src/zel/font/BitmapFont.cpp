/*
 * Reads bitmap fonts and sets text with them. `get` hands out fonts from a shared table and fills
 * it from the package at the first request. To set a text, `layOut` has `breakLines` try a size,
 * which calls `takeLine` for one line after the other, and then aligns the resulting lines.
 * `addLetters` turns the outcome into child pictures, and `drawTo` does so in a passing container
 * that it draws. Lines are measured in the font's own units; the scale comes in only when letters
 * are placed.
 */
#include "zel/font/BitmapFont.h"

#include <QDebug>
#include <QRect>
#include <QXmlStreamReader>
#include <cmath>

#include "platform/art/Art.h"
#include "platform/display/Bitmap.h"
#include "platform/display/Pixels.h"
#include "platform/files/Assets.h"

namespace {

QHash<QString, Ref<BitmapFont>>& fonts() {
  static QHash<QString, Ref<BitmapFont>> fonts;
  return fonts;
}

}  // namespace

Ref<BitmapFont> BitmapFont::get(const QString& name) {
  // This makes an empty entry for an unknown name. It stays behind when the lookup throws, but
  // counts as absent, so the next call tries again and a later registration simply fills it.
  Ref<BitmapFont>& font = fonts()[name];
  if (!font) {
    QString file = "font/" + name;
    if (!Assets::has("art/" + file + ".fnt")) {
      throw std::invalid_argument(("Bitmap font not registered: " + name).toStdString());
    }
    auto art = Art::make(file + ".svg");
    QRectF area = art->contentBounds();
    // The page reaches from the origin to the right and bottom edges of the content, not just over
    // its width and height, because the descriptor counts its places from the origin.
    auto page = make<Pixels>(qCeil(area.right()), qCeil(area.bottom()));
    page->draw(*art);
    font = make<BitmapFont>(Assets::read("art/" + file + ".fnt"), *page);
  }
  return font;
}

void BitmapFont::registerFont(const QString& name, Ref<BitmapFont> font) {
  fonts()[name] = std::move(font);
}

void BitmapFont::unregisterFont(const QString& name) {
  fonts().remove(name);
}

BitmapFont::BitmapFont(const QByteArray& descriptor, const Pixels& page) {
  std::vector<std::tuple<char16_t, char16_t, double>> kernings;
  QXmlStreamReader xml(descriptor);
  while (!xml.atEnd()) {
    if (xml.readNext() != QXmlStreamReader::StartElement) continue;
    QXmlStreamAttributes attributes = xml.attributes();
    auto number = [&](const char* name) {
      return attributes.value(QLatin1String(name)).toDouble();
    };
    if (xml.name() == u"info") {
      double size = number("size");
      // A size of -32 is taken as 32 and one of 0 leaves the default of 16; both are logged.
      if (size != 0) size_ = std::abs(size);
      if (size <= 0) {
        qDebug().noquote().nospace()
            << "[ZEL] Warning: invalid font size in '" << attributes.value("face") << "' font.";
      }
    } else if (xml.name() == u"common") {
      lineHeight_ = number("lineHeight");
    } else if (xml.name() == u"char") {
      QRect place(number("x"), number("y"), number("width"), number("height"));
      // A letter without an area, such as a blank, gets no picture but still moves the pen by its
      // advance.
      letters_[char16_t(number("id"))] = {
          .picture = place.isEmpty() ? nullptr : page.copy(place),
          .width = double(place.width()),
          .xOffset = number("xoffset"),
          .yOffset = number("yoffset"),
          .xAdvance = number("xadvance"),
      };
    } else if (xml.name() == u"kerning") {
      kernings.emplace_back(number("first"), number("second"), number("amount"));
    }
  }
  if (xml.hasError()) throw std::invalid_argument("a bitmap font can't be read");
  // Kernings wait until all letters are read: each is stored with the second letter of its pair,
  // which may come later in the descriptor, and reading a letter replaces its whole entry. Pairs
  // whose second letter is missing are dropped.
  for (auto [first, second, amount] : kernings) {
    if (letters_.contains(second)) letters_[second].kernings[first] = amount;
  }
}

const BitmapFont::Letter* BitmapFont::getChar(char16_t code) const {
  auto found = letters_.find(code);
  return found == letters_.end() ? nullptr : &found->second;
}

// Takes letters from `at` on until the line is full, and leaves `at` where the next line starts.
// With letters and blanks 10 wide and a width of 35, "ab cd" gives "ab": the "c" would end at 40,
// so the line is cut back to the blank at 2 and the next one starts at 3.
BitmapFont::Line BitmapFont::takeLine(const QString& text, int& at, double width,
                                      bool kerning) const {
  Line line;
  double pen = 0;
  char16_t previous = 0;
  int blank = -1;  // the last one, in the text
  size_t beforeBlank = 0;
  for (; at < text.size(); ++at) {
    char16_t code = text[at].unicode();
    if (code == '\n' || code == '\r') {
      ++at;
      return line;
    }
    const Letter* letter = getChar(code);
    if (!letter) {
      qDebug() << "[ZEL] Missing character:" << int(code);
      continue;
    }
    // Noted before the width is checked, so that a blank which doesn't fit itself can end the line
    // and is swallowed.
    if (code == ' ' || code == '\t') {
      blank = at;
      beforeBlank = line.size();
    }
    if (kerning) pen += letter->kernings.value(std::exchange(previous, code));
    // This also discards a kerning with the last letter of nothing: with an offset of 2 the pen
    // starts at -2 and the letter at 0.
    if (line.empty()) pen = -letter->xOffset;  // every line starts flush
    double x = pen + letter->xOffset;
    if (x + letter->width > width) {
      // Without a blank the word is split here. `at` stays on the letter that didn't fit, which is
      // also how `breakLines` notices that an empty line made no progress.
      if (blank < 0) return line;
      line.resize(beforeBlank);
      at = blank + 1;
      return line;
    }
    line.push_back({letter, x, letter->yOffset, 1});
    pen += letter->xAdvance;
  }
  return line;
}

bool BitmapFont::breakLines(const QString& text, const Layout& layout, double scale,
                            std::vector<Line>& lines) const {
  lines.clear();
  int at = 0;
  while (at < text.size() && (lines.size() + 1) * lineHeight_ <= layout.height / scale) {
    int before = at;
    lines.push_back(takeLine(text, at, layout.width / scale, layout.kerning));
    if (at == before) break;  // not even one letter fits
  }
  return at == text.size();
}

std::vector<BitmapFont::Placed> BitmapFont::layOut(const QString& text,
                                                   const Layout& layout) const {
  // With a font size of 32, -1 gives 32 and -1.5 gives 48.
  double size = layout.size < 0 ? -layout.size * size_ : layout.size;
  if (size == 0) return {};
  // Each try breaks the whole text anew, as a smaller size makes room for more letters in a line
  // and more lines. The size falls in steps of 1 and stops at 1 or below, so 2.5 ends at 0.5 at
  // the latest. What fits at the last size is kept even if text is left over.
  std::vector<Line> lines;
  while (!breakLines(text, layout, size / size_, lines) && layout.autoScale && size > 1) --size;
  double scale = size / size_, width = layout.width / scale, height = layout.height / scale;
  // Whole units of the font keep its letters sharp.
  auto share = [](double rest, bool middle, bool end) {
    return std::trunc(end ? rest : middle ? rest / 2 : 0);
  };
  double top = share(height - double(lines.size()) * lineHeight_, layout.vAlign == VAlign::MIDDLE,
                     layout.vAlign == VAlign::BOTTOM);
  std::vector<Placed> placed;
  for (const Line& line : lines) {
    // The line ends at the edge of its last letter, not at that letter's advance.
    double end = line.empty() ? 0 : line.back().x + line.back().letter->width;
    double left =
        share(width - end, layout.hAlign == HAlign::CENTER, layout.hAlign == HAlign::RIGHT);
    for (const Placed& each : line) {
      if (!each.letter->picture) continue;
      placed.push_back({each.letter, scale * (each.x + left), scale * (each.y + top), scale});
    }
    top += lineHeight_;
  }
  return placed;
}

void BitmapFont::addLetters(Container& parent, const QString& text, const Layout& layout,
                            const ColorMatrix& colors) const {
  // The letters are counted before the first child is added, so a text that is too long leaves the
  // parent as it was. Blanks without a picture don't count.
  std::vector<Placed> letters = layOut(text, layout);
  if (letters.size() > 8192) {
    throw std::invalid_argument("Bitmap Font text is limited to 8192 characters.");
  }
  for (const Placed& letter : letters) {
    auto picture = parent.addChild(make<Bitmap>(letter.letter->picture));
    picture->setPosition(letter.x, letter.y);
    picture->setScale(letter.scale);
    picture->setColors(colors);
  }
}

void BitmapFont::drawTo(Pixels& target, const QString& text, const Layout& layout,
                        const ColorMatrix& colors) const {
  auto letters = make<Container>();
  addLetters(*letters, text, layout, colors);
  target.draw(*letters);
}
