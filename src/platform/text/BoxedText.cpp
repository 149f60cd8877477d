/*
 * Wraps the drawing that `Text` makes in another that fills a ground, draws an edge and moves the
 * lines in by the left margin, all clipped to the box. `drawing` builds it when asked and keeps it
 * until the lines or the box change.
 */
#include "platform/text/BoxedText.h"

#include <QPainter>

#include "platform/text/TextBlock.h"

class BoxedText::Boxed : public Drawing {
 public:
  Boxed(Ref<Drawing> lines, const Box& box, QSizeF size)
      : lines_(std::move(lines)), box_(box), area_({}, size) {}

  QRectF bounds() const override { return area_; }
  double paintTime(double scale, QSizeF picture) const override {
    return lines_->paintTime(scale, picture) + picture.width() * picture.height();
  }

  void paint(QPainter& painter) const override {
    painter.save();
    painter.setClipRect(area_, Qt::IntersectClip);
    if (box_.background) painter.fillRect(area_, QColor(*box_.background));
    if (box_.border) {
      painter.setPen(QPen(QColor(*box_.border), 2));  // its outer half is clipped
      painter.setBrush(Qt::NoBrush);
      painter.drawRect(area_);
    }
    painter.translate(box_.leftMargin, 0);
    lines_->paint(painter);
    painter.restore();
  }

 private:
  Ref<Drawing> lines_;
  Box box_;
  QRectF area_;
};

void BoxedText::setBox(const Box& box) {
  box_ = box;
  lines_ = nullptr;
  // Width 200 with margins 10 and 20 leaves 170. It stays at least 1, as 0 is what a box without a
  // fixed width sets.
  double room = std::max(1.0, box.width - box.leftMargin - box.rightMargin);
  set(&TextStyle::width, box.width > 0 ? room : 0);
  changed();
}

Drawing* BoxedText::drawing() const {
  Drawing* lines = Text::drawing();
  if (box_ == Box()) return lines;
  // `lines_` keeps the old lines alive, so new ones can't get the same address and pass for them.
  if (lines != lines_.get()) {
    constexpr double BelowBaseLine = 0.3;  // of the size
    double width = box_.leftMargin + textWidth() + box_.rightMargin;
    double height = textHeight() + BelowBaseLine * block().size();
    lines_ = Ref(lines);
    boxed_ = make<Boxed>(
        lines_, box_,
        QSizeF(box_.width > 0 ? box_.width : width, box_.height > 0 ? box_.height : height));
  }
  return boxed_.get();
}
