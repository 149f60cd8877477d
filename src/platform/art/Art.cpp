/*
 * Keeps the art files that have been read and turns their elements into nodes for the stage. A
 * name is split at the # sign, its file is read on first use by ArtReader, and the element found
 * there is a shared, constant tree of ArtNodes. From such a tree build makes fresh nodes as often
 * as wanted, while stretched makes a changed copy in another size. Trees are completed from the
 * inside out, since complete adds up what the children have already counted.
 */
#include "platform/art/Art.h"

#include "platform/art/ArtReader.h"
#include "platform/art/StretchedArt.h"
#include "platform/display/Bitmap.h"
#include "platform/display/Pixels.h"
#include "platform/display/Shape.h"
#include "platform/display/VectorDrawing.h"
#include "platform/files/Assets.h"
#include "platform/text/Text.h"

// Made at the first call, so classes can be added while static objects are still being set up, in
// whatever order.
QHash<QString, Art::Class>& Art::classes() {
  static QHash<QString, Class> table;
  return table;
}

const ArtFile& Art::file(const QString& name) {
  // A map, because reading one file can enter common.svg midway, and references handed out earlier
  // must stay valid. A file that fails isn't entered.
  static std::map<QString, ArtFile> files;
  auto at = files.find(name);
  if (at == files.end()) {
    ArtBudget budget;
    ArtReader reader(budget);
    ArtFile read = reader.read(Assets::read("art/" + name), name);
    if (!reader.error().isEmpty()) throw ArtError(name + ": " + reader.error());
    at = files.emplace(name, read).first;
  }
  return at->second;
}

std::shared_ptr<const ArtNode> Art::load(const QString& name) {
  const ArtFile& read = file(name.section('#', 0, 0));
  QString id = name.section('#', 1);
  if (id.isEmpty()) return read.root;
  auto element = read.elements.value(id);
  if (!element.node) throw ArtError("there is no " + name);
  return element.node;
}

std::shared_ptr<const ArtNode> Art::load(const QString& name, QSizeF size) {
  auto node = load(name);
  auto element = file(name.section('#', 0, 0)).elements.value(name.section('#', 1));
  // The size comes from a symbol's viewBox. An element that was entered for its id alone has none.
  if (element.size.isEmpty()) throw ArtError(name + " has no size to start from");
  if (element.size == size) return node;
  ArtBudget budget;
  if (!element.corners.isNull())
    return node->stretched(element.size, size, element.corners, budget);
  // Without corners the whole is scaled: going from 100 to 150 wide multiplies scaleX by 1.5. The
  // node is shared, so a copy is changed.
  auto scaled = std::make_shared<ArtNode>(*node);
  scaled->scaleX *= size.width() / element.size.width();
  scaled->scaleY *= size.height() / element.size.height();
  return scaled;
}

std::shared_ptr<const ArtNode> Art::parse(const QByteArray& bytes, QString* error,
                                          ArtBudget* budget) {
  ArtBudget own;
  ArtReader reader(budget ? *budget : own);
  ArtFile read = reader.read(bytes, {});
  if (error) *error = reader.error();
  return reader.error().isEmpty() ? read.root : nullptr;
}

namespace {

/// A group with a clip path reaches no further than what is seen of it.
class ClippedGroup : public Container {
 protected:
  void addBounds(const Matrix& matrix, QRectF& bounds) const override {
    // A negative width stands for nothing found yet, here and in the caller's bounds. The overlap
    // with the mask is taken in the group's own coordinates, before the matrix can turn it.
    QRectF seen(0, 0, -1, -1);
    Container::addBounds(Matrix(), seen);
    if (seen.isEmpty()) return;
    if (mask()) seen &= mask()->bounds();
    if (seen.isEmpty()) return;
    bounds = bounds.width() < 0 ? matrix.map(seen) : bounds | matrix.map(seen);
  }
};

}  // namespace

Ref<Node> ArtNode::build() const {
  Ref<Node> node;
  if (!className.isEmpty()) {
    auto at = Art::classes().find(className);
    if (at == Art::classes().end()) throw ArtError("art names the unknown class " + className);
    node = at->make();
  } else if (stretch) {
    node = make<StretchedArt>();
  } else if (textStyle) {
    node = make<Text>(text, *textStyle);
  } else if (auto vectors = drawing.as<VectorDrawing>()) {
    node = make<Shape>(vectors);
  } else if (auto pixels = drawing.as<Pixels>()) {
    node = make<Bitmap>(pixels);
  } else if (mask) {
    node = make<ClippedGroup>();
  } else {
    node = make<Container>();
  }
  node->setName(name);
  node->setPosition(x, y);
  node->setScale(scaleX, scaleY);
  node->setRotation(rotation);
  node->setAlpha(alpha);
  node->setVisible(visible);
  node->setFilters(filters);
  auto* part = dynamic_cast<ArtPart*>(node.get());
  // A class that makes its children itself gets none here, and its mask is then set without
  // becoming a child. Elsewhere the mask is added after the children.
  Container* container = part && part->makesChildren() ? nullptr : node->asContainer();
  if (container) {
    for (const auto& child : children) container->addChild(child->build());
    if (mask) node->setMask(container->addChild(mask->build()));
  } else if (mask) {
    node->setMask(mask->build());
  }
  if (part) part->onArtBuilt(*this);
  return node;
}

std::shared_ptr<const ArtNode> ArtNode::stretched(QSizeF from, QSizeF to, const QMarginsF& corners,
                                                  ArtBudget& budget) const {
  budget.spendOnCopy(*this);
  // Say 100 becomes 160 with corners of 10: 5 stays 5, 95 becomes 155, and 50 becomes 10 + 40 *
  // 140 / 80 = 80. When the corners leave no middle, one of the first two cases takes the point,
  // and nothing is divided by 0.
  auto along = [](double at, double size, double newSize, double start, double end) {
    if (at <= start) return at;
    if (at >= size - end) return at + newSize - size;
    double middle = size - start - end;
    return start + (at - start) * (newSize - start - end) / middle;
  };
  auto move = [&](double x, double y) {
    return QPointF(along(x, from.width(), to.width(), corners.left(), corners.right()),
                   along(y, from.height(), to.height(), corners.top(), corners.bottom()));
  };
  auto result = std::make_shared<ArtNode>(*this);
  if (stretch) result->stretch->size = to;
  QPointF place = move(x, y);
  result->x = place.x();
  result->y = place.y();
  if (auto vectors = drawing.as<VectorDrawing>(); vectors && scaleX != 0 && scaleY != 0) {
    for (const auto& layer : vectors->layers()) budget.spend(ArtReader::effortOf(layer) * 2);
    // The drawing's points are measured from this node's own place.
    auto layers = vectors->layers();
    for (auto& layer : layers) {
      for (int i = 0; i < layer.path.elementCount(); ++i) {
        QPainterPath::Element point = layer.path.elementAt(i);
        QPointF moved = move(x + point.x * scaleX, y + point.y * scaleY) - place;
        layer.path.setElementPositionAt(i, moved.x() / scaleX, moved.y() / scaleY);
      }
      for (Paint* paint : {&layer.fill, &layer.line}) {
        if (paint->kind != Paint::Kind::Linear) continue;
        QPointF start = paint->matrix.map(paint->from), end = paint->matrix.map(paint->to);
        paint->from = move(x + start.x(), y + start.y()) - place;
        paint->to = move(x + end.x(), y + end.y()) - place;
        paint->matrix = {};
      }
    }
    result->drawing = make<VectorDrawing>(std::move(layers));
  }
  for (auto& child : result->children) {
    // Children are stretched only where nothing is turned or scaled in between.
    if (scaleX == 1 && scaleY == 1 && rotation == 0) {
      // The stretching counts from the origin of the whole, so a child is shifted there,
      // stretched, and then measured from its parent's new place. With the numbers above, a child
      // at 30 in a parent at 20 goes from 50 to 80 while the parent goes to 27.5, so it ends at
      // 52.5.
      auto shifted = std::make_shared<ArtNode>(*child);
      shifted->stretch.reset();  // from now on it has the form that its parent gives it
      shifted->x += x;
      shifted->y += y;
      auto done = std::make_shared<ArtNode>(*shifted->stretched(from, to, corners, budget));
      done->x -= place.x();
      done->y -= place.y();
      child = done;
    }
  }
  if (textStyle && textStyle->width > 0) {
    QPointF end = move(x + textStyle->width, y);
    result->textStyle->width = end.x() - place.x();
  }
  result->complete(budget);
  return result;
}

void ArtNode::complete(ArtBudget& budget) {
  weight = depth = 1;
  // What is used many times counts many times, so parts nested in parts can't multiply past the
  // limit. Two children with nothing inside give a weight of 3 and a depth of 2.
  auto count = [&](const ArtNode& inside) {
    weight += inside.weight;
    depth = std::max(depth, inside.depth + 1);
    if (weight > ArtReader::MaxNodes) throw ArtError("it stands for too many nodes");
    if (depth > ArtReader::MaxDepth) throw ArtError("it is nested too deeply");
  };
  for (const auto& child : children) count(*child);
  if (mask) count(*mask);
  if (auto read = Art::classes().value(className).read) read(*this, budget);
}
