#pragma once

#include <memory>
#include <vector>

#include "platform/display/Drawing.h"
#include "platform/text/TextStyle.h"

class QTextLayout;

/// A text laid out in lines. The base line of line i stands at size + i · (size + leading),
/// whatever the font, so that texts line up with each other.
class TextBlock : public Drawing {
 public:
  struct Line {
    int start;
    int length;
    double x;
    double baseline;
    double width;
    double height;  // what the font takes above and below the base line
  };

  TextBlock(const QString& text, const TextStyle& style);
  ~TextBlock() override;

  const std::vector<Line>& lines() const { return lines_; }
  /// The font size, which shrinking may have lowered.
  double size() const { return size_; }
  /// Of the widest line.
  double width() const;
  /// From the top to the last line's base.
  double height() const;

  QRectF bounds() const override;
  QRectF inkBounds() const override;
  void paint(QPainter& painter) const override;
  double paintTime(double scale, QSizeF picture) const override;

 private:
  void layOut(const QString& text, const TextStyle& style);
  void fitHeight(const QString& text, TextStyle style);
  void place(int line);
  int mostLettersWithin(double height) const;
  void breakLines(const TextStyle& style, const std::vector<double>& widths);
  void breakBetweenWords(const QString& text, const TextStyle& style);

  std::unique_ptr<QTextLayout> layout_;
  std::vector<Line> lines_;
  double size_ = 0;
  unsigned color_ = 0;
};
