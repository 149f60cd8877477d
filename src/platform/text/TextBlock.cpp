/*
 * Lays a text out in lines with QTextLayout and paints those in view. The constructor does all the
 * layout: breakLines() lets Qt fill the lines, breakBetweenWords() may break them again elsewhere,
 * and place() moves each to its spot. Where the style asks for it, smaller sizes are laid out in
 * turn. Entry i of lines_ describes line i of layout_, and the measuring and painting methods only
 * read them.
 */
#include "platform/text/TextBlock.h"

#include <QPainter>
#include <QTextLayout>
#include <numeric>

#include "platform/text/Fonts.h"
#include "platform/text/LineBreaks.h"

namespace {
constexpr double SmallestSize = 6, SmallestOfLines = 10;
constexpr double Unlimited = 100000;
constexpr double MiddleOfLetters = 0.62;            // below the top of a line
constexpr double AboveBase = 1.4, BelowBase = 0.4;  // how far letters reach
}  // namespace

TextBlock::TextBlock(const QString& text, const TextStyle& style) : color_(style.color) {
  // The layout breaks at this sign only, and shows the others as boxes.
  QString broken = text;
  // The pair goes first, or "\r\n" would turn into two line breaks.
  broken.replace("\r\n", "\n").replace('\r', '\n').replace('\n', QChar::LineSeparator);
  TextStyle trial = style;
  layOut(broken, trial);
  if (style.multiline && style.height > 0) fitHeight(broken, style);
  if (!style.shrink || style.multiline) return;
  // What stands behind a line break won't fit at any size.
  qsizetype end = broken.indexOf(QChar::LineSeparator);
  qsizetype wanted = end < 0 ? broken.size() : end;
  // Without `multiline` only one line is laid out, so a length below `wanted` means that the width
  // cut it short.
  while (trial.size > SmallestSize && !lines_.empty() && lines_.front().length < wanted) {
    trial.size = std::max(SmallestSize, trial.size - 1);
    layOut(broken, trial);
  }
  if (!style.keepsMiddle || lines_.empty()) return;
  // Shrunk from 20 to 14, the base line moves from 14 to 14 + 0.62 · 6 = 17.72, which keeps the
  // middle of the letters 12.4 below the top, as at size 20.
  lines_.front().baseline += MiddleOfLetters * (style.size - size_);
  place(0);
}

TextBlock::~TextBlock() = default;

void TextBlock::fitHeight(const QString& text, TextStyle style) {
  // Leading shrinks in step with the letters: size 20 with leading 5 goes to 19 with 4.75. If that
  // isn't enough, the last lines are dropped from lines_, and so from paint() too.
  double leading = style.leading / style.size;
  while (height() > style.height && style.size > SmallestOfLines) {
    style.leading = leading * --style.size;
    layOut(text, style);
  }
  while (!lines_.empty() && height() > style.height) lines_.pop_back();
}

void TextBlock::layOut(const QString& text, const TextStyle& style) {
  size_ = style.size;
  lines_.clear();
  if (text.isEmpty()) return;
  layout_ = std::make_unique<QTextLayout>(text, Fonts::of(style));
  QTextOption option;
  option.setWrapMode(QTextOption::WrapAtWordBoundaryOrAnywhere);
  option.setUseDesignMetrics(true);
  layout_->setTextOption(option);
  breakLines(style, {});
  if (style.multiline && style.width > 0) breakBetweenWords(text, style);
  // Without a width of its own the text is as wide as its widest line.
  double room = style.width > 0 ? style.width : width();
  for (int i = 0; i < static_cast<int>(lines_.size()); ++i) {
    Line& line = lines_[i];
    if (style.align == TextStyle::Align::Right) line.x = room - line.width;
    if (style.align == TextStyle::Align::Center) line.x = (room - line.width) / 2;
    place(i);
  }
}

void TextBlock::place(int line) {
  // Qt places a line by its top: a base line of 20 and an ascent of 23 put it at -3.
  QTextLine laid = layout_->lineAt(line);
  laid.setPosition({lines_[line].x, lines_[line].baseline - laid.ascent()});
}

/// Lines without a width of their own take in as much as fits.
void TextBlock::breakLines(const TextStyle& style, const std::vector<double>& widths) {
  lines_.clear();
  layout_->beginLayout();
  for (QTextLine line = layout_->createLine(); line.isValid(); line = layout_->createLine()) {
    double width = lines_.size() < widths.size() ? widths[lines_.size()] : style.width;
    line.setLineWidth(width > 0 ? width : Unlimited);
    // lines_ doesn't hold this line yet, so its length is the line's index: size 20 and leading 5
    // give 20, 45, 70.
    double baseline = size_ + static_cast<double>(lines_.size()) * (size_ + style.leading);
    lines_.push_back({line.textStart(), line.textLength(), 0, baseline, line.naturalTextWidth(),
                      line.ascent() + line.descent()});
    if (!style.multiline) break;
  }
  layout_->endLayout();
}

void TextBlock::breakBetweenWords(const QString& text, const TextStyle& style) {
  std::vector<int> starts;
  std::vector<double> advances;
  bool isWrapped = false;
  for (int i = 0; i < static_cast<int>(lines_.size()); ++i) {
    const Line& line = lines_[i];
    if (line.start > 0) {
      starts.push_back(line.start);
      // Becomes true only where the width broke a line; breaks in the text itself leave nothing to
      // choose.
      isWrapped |= text[line.start - 1] != QChar::LineSeparator;
    }
    QTextLine laid = layout_->lineAt(i);
    for (int at = line.start; at < line.start + line.length; ++at) {
      // Lines follow each other without gaps, so advances[n] belongs to letter n of the text.
      advances.push_back(laid.cursorToX(at + 1) - laid.cursorToX(at));
    }
  }
  if (!isWrapped) return;
  std::vector<int> better =
      LineBreaks::choose(text, advances, style.width, starts, style.keepsWords);
  if (better == starts) return;

  std::vector<double> widths;
  better.push_back(int(text.size()));
  for (int at = 0; int end : better) {
    double width = std::accumulate(advances.begin() + at, advances.begin() + end, 0.0);
    // The slack, 3 units at size 24, is there lest rounding push a line's last letter into the
    // next line.
    widths.push_back(width + size_ / 8);
    at = end;
  }
  breakLines(style, widths);
}

double TextBlock::width() const {
  double widest = 0;
  for (const Line& line : lines_) widest = std::max(widest, line.width);
  return widest;
}

double TextBlock::height() const {
  return lines_.empty() ? size_ : lines_.back().baseline;
}

QRectF TextBlock::bounds() const {
  if (lines_.empty()) return {};
  // Under each alignment the widest line also starts furthest left, so this and width() span all
  // lines.
  double left = lines_.front().x;
  for (const Line& line : lines_) left = std::min(left, line.x);
  return {left, 0, width(), height()};
}

QRectF TextBlock::inkBounds() const {
  double reach = size_ * BelowBase;
  return lines_.empty() ? QRectF() : bounds().adjusted(-reach, -reach, reach, reach);
}

int TextBlock::mostLettersWithin(double height) const {
  int most = 0;
  for (auto first = lines_.begin(), last = first; last != lines_.end(); ++last) {
    while (last->baseline - first->baseline > height) ++first;
    most = std::max(most, last->start + last->length - first->start);
  }
  return most;
}

double TextBlock::paintTime(double scale, QSizeF picture) const {
  if (lines_.empty()) return 0;
  // The picture may lie across the text.
  double height = std::hypot(picture.width(), picture.height()) / scale;
  // Letters reach into the picture from lines whose base lies outside it, hence the margins that
  // paint() uses too.
  double letters = mostLettersWithin(height + (AboveBase + BelowBase) * size_);
  double side = size_ * scale;
  double area = std::min(side * side, picture.width() * picture.height());
  return letters * (20 * Effort::Microsecond + 500 * side + area);
}

void TextBlock::paint(QPainter& painter) const {
  painter.setPen(QColor::fromRgb(color_ | 0xFF000000u));
  QRectF picture(0, 0, painter.device()->width(), painter.device()->height());
  // The picture in the text's own coordinates. If the text is turned, this is the upright
  // rectangle around it, which may let through a line too many but none too few.
  QRectF seen = painter.deviceTransform().inverted().mapRect(picture);
  for (int i = 0; i < static_cast<int>(lines_.size()); ++i) {
    double base = lines_[i].baseline;
    if (base + BelowBase * size_ < seen.top() || base - AboveBase * size_ > seen.bottom()) continue;
    layout_->lineAt(i).draw(&painter, {});
  }
}
