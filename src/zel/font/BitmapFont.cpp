#include "zel/font/BitmapFont.h"

#include <QDebug>
#include <QRect>
#include <QXmlStreamReader>
#include <cmath>

#include "platform/art/Art.h"
#include "platform/display/Pixels.h"
#include "platform/files/Assets.h"

Ref<BitmapFont> BitmapFont::get(const QString& name) {
  static QHash<QString, Ref<BitmapFont>> fonts;
  Ref<BitmapFont>& font = fonts[name];
  if (!font) {
    QString file = "font/" + name;
    if (!Assets::has("art/" + file + ".fnt")) {
      throw std::invalid_argument(("Bitmap font not registered: " + name).toStdString());
    }
    auto art = Art::make(file + ".svg");
    QRectF area = art->contentBounds();
    auto page = make<Pixels>(qCeil(area.right()), qCeil(area.bottom()));
    page->draw(*art);
    font = make<BitmapFont>(Assets::read("art/" + file + ".fnt"), *page);
  }
  return font;
}

BitmapFont::BitmapFont(const QByteArray& descriptor, const Pixels& page) {
  QXmlStreamReader xml(descriptor);
  while (!xml.atEnd()) {
    if (xml.readNext() != QXmlStreamReader::StartElement) continue;
    QXmlStreamAttributes attributes = xml.attributes();
    auto number = [&](const char* name) {
      return attributes.value(QLatin1String(name)).toDouble();
    };
    if (xml.name() == u"info") {
      if (number("size") != 0) size_ = std::abs(number("size"));
    } else if (xml.name() == u"common") {
      lineHeight_ = number("lineHeight");
    } else if (xml.name() == u"char") {
      QRect place(number("x"), number("y"), number("width"), number("height"));
      letters_[char16_t(number("id"))] = {
          .picture = place.isEmpty() ? nullptr : page.copy(place),
          .width = double(place.width()),
          .xOffset = number("xoffset"),
          .yOffset = number("yoffset"),
          .xAdvance = number("xadvance"),
      };
    }
  }
  if (xml.hasError()) throw std::invalid_argument("a bitmap font can't be read");
}

BitmapFont::Line BitmapFont::takeLine(const QString& text, int& at, double width) const {
  Line line;
  double pen = 0;
  int blank = -1;  // the last one, in the text
  size_t beforeBlank = 0;
  for (; at < text.size(); ++at) {
    char16_t code = text[at].unicode();
    if (code == '\n' || code == '\r') {
      ++at;
      return line;
    }
    auto letter = letters_.find(code);
    if (letter == letters_.end()) {
      qDebug() << "[ZEL] Missing character:" << int(code);
      continue;
    }
    if (code == ' ' || code == '\t') {
      blank = at;
      beforeBlank = line.size();
    }
    if (line.empty()) pen = -letter->xOffset;  // every line starts flush
    double x = pen + letter->xOffset;
    if (x + letter->width > width) {
      if (blank < 0) return line;
      line.resize(beforeBlank);
      at = blank + 1;
      return line;
    }
    line.push_back({&*letter, x, letter->yOffset, 1});
    pen += letter->xAdvance;
  }
  return line;
}

std::vector<BitmapFont::Placed> BitmapFont::layOut(const QString& text, double width, double height,
                                                   double size, HAlign hAlign,
                                                   VAlign vAlign) const {
  double scale = size < 0 ? -size : size / size_;
  width /= scale;
  height /= scale;
  std::vector<Line> lines;
  for (int at = 0; at < text.size() && (lines.size() + 1) * lineHeight_ <= height;) {
    int before = at;
    lines.push_back(takeLine(text, at, width));
    if (at == before) break;  // not even one letter fits
  }
  // Whole units of the font keep its letters sharp.
  auto share = [](double rest, bool middle, bool end) {
    return std::trunc(end ? rest : middle ? rest / 2 : 0);
  };
  double top = share(height - double(lines.size()) * lineHeight_, vAlign == VAlign::MIDDLE,
                     vAlign == VAlign::BOTTOM);
  std::vector<Placed> placed;
  for (const Line& line : lines) {
    double end = line.empty() ? 0 : line.back().x + line.back().letter->width;
    double left = share(width - end, hAlign == HAlign::CENTER, hAlign == HAlign::RIGHT);
    for (const Placed& each : line) {
      if (!each.letter->picture) continue;
      placed.push_back({each.letter, scale * (each.x + left), scale * (each.y + top), scale});
    }
    top += lineHeight_;
  }
  return placed;
}
