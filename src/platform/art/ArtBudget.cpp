/*
 * Estimates what a finished tree costs to build and draw, and takes that from the budget.
 * Rehearsal walks the nodes with a matrix and a window as drawing would, and hands boxes back up
 * so that masks and effects can be priced by their area. It remembers the drawings and fonts it
 * has met, so that what is shared isn't paid for in full again. Payments go through spend, which
 * throws as soon as what is left doesn't suffice.
 */
#include "platform/art/ArtBudget.h"

#include <map>
#include <set>

#include "platform/art/Art.h"
#include "platform/display/Drawing.h"
#include "platform/display/Effects.h"
#include "platform/stage/Screen.h"
#include "platform/text/TextBlock.h"

namespace {

/// Goes through a tree as building and drawing will, and pays what they would cost.
class Rehearsal {
 public:
  struct Place {
    Matrix matrix;
    QSizeF window{Screen::MaxVisibleWidth, Screen::StageHeight};  // what can be seen at once
    double copies = 1;                                            // that may be built in time
    const ArtNode::Growth* growth = nullptr;                      // of the nearest clip's parts
  };

  explicit Rehearsal(ArtBudget& budget) : budget_(budget) {}

  /// Gives back the box around all that the node draws.
  QRectF show(const ArtNode& node, Place place) {
    // Looked up before the node's own table replaces it: a clip's growth is for the parts inside
    // it, not for itself.
    double grown = place.growth ? place.growth->value(&node, 1) : 1;
    place.matrix = place.matrix * Matrix::translation(node.x, node.y) *
                   Matrix::rotation(node.rotation) *
                   Matrix::scaling(node.scaleX * grown, node.scaleY * grown);
    if (!place.matrix.isWithin(ArtBudget::MaxScale, ArtBudget::Reach)) {
      throw ArtError("a part is too large or too far away");
    }
    budget_.spend({4 * Effort::Microsecond + node.frameTime,
                   (600.0 + node.filters.size() * sizeof(Filter)) * place.copies});
    double margin = effectMargin(node.filters, place.matrix.stretch());
    // What lies just out of sight can still blur or throw a shadow into view.
    place.window += QSizeF(2 * margin, 2 * margin);
    if (node.growth) place.growth = node.growth.get();

    QRectF box;
    if (node.drawing) box = draw(*node.drawing, place);
    if (node.textStyle) box = write(node, place);
    Place inside = place;
    // Copies multiply on the way down: 3 inside 4 count as 12. They raise the memory, while the
    // time is paid once.
    inside.copies *= node.copies;
    for (const auto& child : node.children) box |= show(*child, inside);
    if (node.mask) show(*node.mask, place);
    if (!node.mask && node.filters.empty()) return box;

    double area = areaOf((box.size() + QSizeF(2 * margin, 2 * margin)).boundedTo(place.window));
    Effort group = Effort::ofPicture(area) * (node.mask ? 2 : 1);
    budget_.spend({group.time + effectTime(node.filters) * area, group.bytes * place.copies});
    return box;
  }

 private:
  static double areaOf(QSizeF size) { return size.width() * size.height(); }

  QRectF draw(const Drawing& drawing, const Place& place) {
    const Matrix& m = place.matrix;
    QRectF box = m.map(drawing.inkBounds());
    if (!liesWithin(box, ArtBudget::Reach)) throw ArtError("a shape is too large or too far away");
    // Nodes that show one drawing in the same way share its raster.
    auto& ways = rasters_[&drawing];
    budget_.spend({.time = areaOf(box.size().boundedTo(place.window)) / 2 + 10.0 * ways.size()});
    if (drawing.plainRect() && m.isUpright()) return box;
    // The key leaves out the position, so a drawing that is merely moved needs no second raster.
    if (!ways.insert({m.a, m.b, m.c, m.d}).second) return box;
    QSizeF size = box.size() + QSizeF(1, 1);
    // In a window of 100 by 100, a drawing of 170 by 170 is paid whole, while one of 200 by 160
    // exceeds three windows and is cut to 150 by 150.
    if (areaOf(size) > 3 * areaOf(place.window)) size = size.boundedTo(place.window * 1.5);
    budget_.spend(Effort::ofPicture(areaOf(size)) + Effort{drawing.paintTime(m.stretch(), size)});
    return box;
  }

  QRectF write(const ArtNode& node, const Place& place) {
    const TextStyle& style = *node.textStyle;
    double letters = node.text.size();
    // A line that doesn't fit is tried in each smaller size.
    double length = letters * (style.size + std::abs(style.letterSpacing));
    // Ten letters of size 24 need 240 without extra spacing. In a width of 100 that makes 24
    // tries, one for each size down to 1.
    int sizes = style.shrink && length > style.width ? static_cast<int>(style.size) : 1;
    for (int smaller = 0; smaller < sizes; ++smaller) {
      bool isNew = fonts_.insert({qRound(style.size) - smaller, style.bold, style.italic}).second;
      budget_.spend({(isNew ? 1500 : 0) * Effort::Microsecond, isNew ? 200'000.0 : 0});
      budget_.spend({.time = (40 + 3 * letters + letters * letters / 100) * Effort::Microsecond});
    }
    budget_.spend({.bytes = (2000 + 100 * letters) * place.copies});
    texts_.push_back(make<TextBlock>(node.text, style));
    return draw(*texts_.back(), place);
  }

  ArtBudget& budget_;
  std::map<const Drawing*, std::set<std::array<double, 4>>> rasters_;
  std::set<std::tuple<int, bool, bool>> fonts_;
  std::vector<Ref<TextBlock>> texts_;  // kept, since drawings are known by their addresses
};

}  // namespace

void ArtBudget::spend(const Effort& effort) {
  if (!left_.pay(effort)) throw ArtError("it would take too long or too much memory");
}

void ArtBudget::spendOnCopy(const ArtNode& node) {
  double entries = node.children.size() + 10.0 * (node.data.size() + node.filters.size());
  spend({Effort::Microsecond + 20 * entries, sizeof(ArtNode) + 16 * entries});
}

void ArtBudget::spendOnShowing(const ArtNode& root) {
  Rehearsal(*this).show(root, {});
}

double ArtBudget::share() const {
  // The scarcer of the two decides: with 60% of the time and 30% of the memory left, 0.7 is gone.
  return 1 - std::min(left_.time / Whole.time, left_.bytes / Whole.bytes);
}
