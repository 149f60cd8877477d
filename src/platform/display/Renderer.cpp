/*
 * Turns a tree of nodes into a flat list of items from back to front, each a plain rectangle or a
 * finished raster, and paints that list. collect works out a node's alpha, matrix and colours;
 * collectPlaced then settles its mask and sends it on, either to collectContent or, if it must be
 * drawn as one, to collectGroup, which keeps a picture of it. update compares the list with that
 * of the last frame and paints only the places that differ, while draw paints everything. One
 * allowance is shared by a whole pass, and what it can't pay for is left out. Rasters may lack
 * their pixels while items are collected, so paint finishes them first.
 */
#include "platform/display/Renderer.h"

#include <QPainter>
#include <algorithm>
#include <unordered_map>

#include "platform/display/Blit.h"
#include "platform/display/Container.h"
#include "platform/display/Drawing.h"
#include "platform/display/Easel.h"
#include "platform/display/Effects.h"
#include "platform/display/GroupCache.h"
#include "platform/display/PaintAhead.h"
#include "platform/display/PixelHeap.h"
#include "platform/display/Revision.h"
#include "platform/display/Strip.h"

namespace {

const ColorMatrix noChange;

/// Pixels are counted in whole numbers, and a few such lengths must add up.
constexpr double FurthestPlace = 1e8, LargestScale = 1e6;

// A picture of 2592 x 1280 is four screens and gets four times the allowance. Smaller ones than a
// screen still get that of a whole one.
Effort allowanceFor(QSize picture) {
  double screens = double(picture.width()) * picture.height() / (1296 * 640);
  return Effort{800 * Effort::Millisecond, 200 * Effort::Megabyte} * std::max(screens, 1.0);
}

double scaleOf(const Matrix& matrix) {
  // The mean of both directions: scales of 2 and 8 give 4. Mirroring makes the determinant
  // negative, but not the scale.
  return std::sqrt(std::abs(matrix.determinant()));
}

// Edges are rounded, not sizes, so neighbours that share an edge at 10.4 both meet at 10 without a
// gap. Places too far away give an empty rectangle before they are rounded, as they might not fit
// an int.
QRect pixelsOf(const QRectF& rect) {
  if (!liesWithin(rect, FurthestPlace)) return {};
  QPoint topLeft(qRound(rect.left()), qRound(rect.top()));
  QPoint end(qRound(rect.right()), qRound(rect.bottom()));
  // A thin line must not vanish between two pixels.
  return {topLeft, QSize(std::max(end.x() - topLeft.x(), 1), std::max(end.y() - topLeft.y(), 1))};
}

// A mask outside any tree is placed as if it were a child of the node. Otherwise its place on
// stage is taken relative to the node's, and so carried over to wherever the node is drawn.
Matrix maskMatrix(const Node& node, const Node& mask, const Matrix& nodeMatrix) {
  if (!mask.parent()) return nodeMatrix * mask.matrix();
  return nodeMatrix * node.stageMatrix().inverted() * mask.stageMatrix();
}

bool isTurnedAlike(const Matrix& p, const Matrix& q) {
  auto near = [](double one, double other) { return std::abs(one - other) < 1e-4; };
  return near(p.a, q.a) && near(p.b, q.b) && near(p.c, q.c) && near(p.d, q.d);
}

}  // namespace

/// How a node that is drawn as one stands in this frame.
struct Renderer::GroupLook {
  Matrix matrix;  // of the place only the fraction of a pixel
  // Only a reference: the pen's colours, or noChange, must outlive the look.
  const ColorMatrix& colors;
  Matrix mask;
  QRect area;  // the part that is needed, from the node's place
};

// The result refers to changes_, which the next call clears.
const std::vector<QRect>& Renderer::update(Node& root, const Matrix& toScreen, QImage& screen,
                                           const QRect& visible) {
  changes_.clear();
  bool anew = screen.size() != size_ || toScreen != matrix_ || quality_ != RenderQuality::current();
  if (!anew && root.revision_ <= drawnAt_) return changes_;

  Items now;
  now.reserve(last_.size() + 16);
  Effort allowance = allowanceFor(screen.size());
  collect(root, {.matrix = toScreen, .clip = visible, .allowance = &allowance}, now);
  // Taken after collecting. The next call draws again only if the root's revision has gone beyond
  // this number.
  drawnAt_ = Revision::advance();
  if (anew) {
    size_ = screen.size();
    matrix_ = toScreen;
    quality_ = RenderQuality::current();
    changes_.push_back(screen.rect());
    screen.fill(Qt::black);
  } else {
    findChanges(now);
  }
  for (const QRect& change : changes_) paint(now, change, screen);
  // Only now, since findChanges needs the list of the frame before.
  last_ = std::move(now);
  return changes_;
}

void Renderer::draw(Node& node, const Matrix& matrix, QImage& image) {
  Items items;
  Effort allowance = allowanceFor(image.size());
  Pen pen{.matrix = matrix, .clip = image.rect(), .allowance = &allowance};
  // Skips collect, so the node's own visibility, alpha and colours have no effect; the given
  // matrix stands for its place.
  collectPlaced(node, pen, items);
  Revision::advance();
  paint(items, image.rect(), image);
}

// The items are thrown away. What stays are the pictures that drawings and groups have made for
// themselves on the way.
void Renderer::prepare(Node& node, const Matrix& matrix, const QRect& screen) {
  Items items;
  Effort allowance = allowanceFor(screen.size());
  collectPlaced(node, {.matrix = matrix, .clip = screen, .allowance = &allowance}, items);
  Easel::finish();
}

void paintAhead(Node& node, const Matrix& toScreen, const QRect& screen) {
  Renderer::prepare(node, toScreen, screen);
}

void Renderer::collect(Node& node, const Pen& pen, Items& items) {
  if (!node.visible_ || !node.masked_.empty()) return;
  Pen own = pen;
  own.alpha *= node.alpha_;
  // Below this even a channel of 255 adds less than half a step (255 / 512 = 0.498), so the node
  // and all in it are skipped. Written this way round, the test also drops an alpha that is no
  // number.
  if (!(own.alpha >= 1 / 512.0)) return;
  // Capped before the children multiply it: a parent of 2 and a child of 0.5 give 0.5, not 1.
  own.alpha = std::min(own.alpha, 1.0);
  own.matrix = pen.matrix * node.matrix();
  // The pen points to this variable, so it has to live until collectPlaced returns, and nothing
  // further down may keep the pointer.
  ColorMatrix colors;
  if (!node.colors_.isIdentity()) {
    colors = pen.colors ? *pen.colors * node.colors_ : node.colors_;
    own.colors = &colors;
  }
  collectPlaced(node, own, items);
}

void Renderer::collectPlaced(Node& node, const Pen& pen, Items& items) {
  if (!pen.matrix.isWithin(LargestScale, FurthestPlace)) return;
  bool group = !node.filters_.empty();
  QRect clip = pen.clip;
  if (node.mask_) {
    const Drawing* shape = node.mask_->drawing();
    Matrix matrix = maskMatrix(node, *node.mask_, pen.matrix);
    if (!matrix.isWithin(LargestScale, FurthestPlace)) return;
    auto rect = shape ? shape->plainRect() : std::nullopt;
    // An upright rectangle as a mask is only a smaller clip and needs no picture. Any other mask,
    // also one without a drawing of its own, makes the node a group.
    if (rect && matrix.isUpright()) {
      clip &= pixelsOf(matrix.map(rect->rect));
      if (clip.isEmpty()) return;
    } else {
      group = true;
    }
  }
  Pen inner = pen;
  inner.clip = clip;
  if (group) {
    collectGroup(node, inner, items);
  } else {
    collectContent(node, inner, items);
  }
}

void Renderer::collectContent(Node& node, const Pen& pen, Items& items) {
  // The node's own drawing goes first, so its children lie over it.
  if (Drawing* drawing = node.drawing()) addDrawing(node, *drawing, pen, items);
  Container* container = node.asContainer();
  if (!container) return;
  // This asks for exactly a Strip; a class derived from it is walked like any container.
  if (typeid(node) == typeid(Strip)) return collectStrip(static_cast<Strip&>(node), pen, items);
  for (const Ref<Node>& child : container->children()) collect(*child, pen, items);
}

void Renderer::collectStrip(Strip& strip, const Pen& pen, Items& items) {
  // The clip in the strip's own units, of which only the top and bottom matter here.
  QRectF seen = pen.matrix.inverted().map(QRectF(pen.clip));
  for (const Strip::Stamp& stamp : strip.stampsBetween(seen.top(), seen.bottom())) {
    Pen placed = pen;
    placed.matrix = pen.matrix * Matrix::translation(stamp.place.x(), stamp.place.y());
    addDrawing(strip, *stamp.drawing, placed, items);
  }
  // The first children, as many as numFree says, are collected wherever they stand. The strip may
  // have fewer than that.
  for (int i = 0; i < std::min(strip.numFree(), strip.numChildren()); ++i) {
    collect(*strip.childAt(i), pen, items);
  }
  for (const Ref<Node>& child : strip.childrenBetween(seen.top(), seen.bottom())) {
    collect(*child, pen, items);
  }
}

void Renderer::addDrawing(const Node& node, Drawing& drawing, const Pen& pen, Items& items) {
  QRectF box = pen.matrix.map(drawing.inkBounds());
  if (!liesWithin(box, FurthestPlace) || !box.intersects(pen.clip)) return;
  QRectF shown = box & pen.clip;
  if (!pen.allowance->pay({.time = shown.width() * shown.height() / 2})) return;
  if (auto plain = drawing.plainRect(); plain && pen.matrix.isUpright()) {
    QRgb color = plain->argb;
    if (pen.colors) {
      QImage pixel(1, 1, QImage::Format_ARGB32_Premultiplied);
      pixel.setPixel(0, 0, qPremultiply(color));
      applyColors(pixel, *pen.colors);
      color = pixel.pixel(0, 0);
    }
    // The colour's own alpha moves into the item, and the colour is stored as opaque. Without
    // recolouring, 0x80FF0000 under a pen of 0.5 becomes 0xFFFF0000 with 0.5 * 128 / 255 = 0.25.
    // The missing raster marks the item as plain.
    float alpha = static_cast<float>(pen.alpha * qAlpha(color) / 255);
    if (alpha == 0) return;
    QRect bounds = pixelsOf(pen.matrix.map(plain->rect)) & pen.clip;
    if (bounds.isEmpty()) return;
    items.push_back({&node, color | 0xFF000000u, bounds, bounds.topLeft(), alpha, nullptr});
    return;
  }
  const ColorMatrix& colors = pen.colors ? *pen.colors : noChange;
  if (const Raster* raster = drawing.raster(pen.matrix, colors, pen.clip, *pen.allowance)) {
    addRaster(node, *raster, pen, items);
  }
}

void Renderer::addRaster(const Node& node, const Raster& raster, const Pen& pen, Items& items) {
  // The raster already holds a fraction of a pixel, so that is taken off before rounding. At
  // 100.3, with a raster drawn at 0.25 and an offset of -2, its left edge lands on 100 - 2 = 98.
  QPoint place(qRound(pen.matrix.tx - raster.matrix.tx) + raster.offset.x(),
               qRound(pen.matrix.ty - raster.matrix.ty) + raster.offset.y());
  QRect bounds = QRect(place, raster.image.size()) & pen.clip;
  if (bounds.isEmpty()) return;
  // The item only points to the raster, which has to stay in place until the list is painted.
  items.push_back({&node, raster.id, bounds, place, static_cast<float>(pen.alpha), &raster});
}

void Renderer::collectGroup(Node& node, const Pen& pen, Items& items) {
  int margin = effectMargin(node.filters_, scaleOf(pen.matrix));
  GroupLook look{.matrix = pen.matrix, .colors = pen.colors ? *pen.colors : noChange};
  // Only the fraction stays in the matrix, so moving by whole pixels keeps the cached picture.
  // floor also works left of zero: -12.25 splits into an origin of -13 and a fraction of 0.75.
  look.matrix.tx -= std::floor(pen.matrix.tx);
  look.matrix.ty -= std::floor(pen.matrix.ty);
  if (node.mask_) look.mask = maskMatrix(node, *node.mask_, look.matrix);
  QPoint origin(static_cast<int>(std::floor(pen.matrix.tx)),
                static_cast<int>(std::floor(pen.matrix.ty)));
  QRectF box = look.matrix.map(node.contentBounds());
  if (!liesWithin(box, FurthestPlace)) return;
  QRect whole = box.toAlignedRect().adjusted(-margin, -margin, margin, margin);
  // What lies off the screen is left out, but for what filters bring in from there.
  look.area = whole & pen.clip.translated(-origin).adjusted(-margin, -margin, margin, margin);
  if (look.area.isEmpty()) return;
  // A group keeps its picture for as long as it lives, so that counts in every pass.
  double pixels = double(look.area.width()) * look.area.height();
  // If not even the memory can be paid for, the picture is given up.
  if (!pen.allowance->pay(Effort::ofPicture(pixels))) return node.group_.reset();

  if (!node.group_) node.group_ = std::make_unique<GroupCache>();
  if (!isGroupCurrent(node, look)) {
    // Painting costs extra, and only when the picture is out of date: a second picture for the
    // mask, and the filters' time for each pixel. If this can't be paid, the old picture stays in
    // the cache but isn't shown.
    Effort effort = Effort::ofPicture(node.mask_ ? pixels : 0);
    effort.time += effectTime(node.filters_) * pixels;
    if (!pen.allowance->pay(effort)) return;
    paintGroup(node, look, *pen.allowance);
  }
  addRaster(node, node.group_->raster, pen, items);
}

// The cached picture may cover more than is needed now, never less. A new fraction of the place
// alone doesn't make it stale.
bool Renderer::isGroupCurrent(const Node& node, const GroupLook& look) {
  const GroupCache& cache = *node.group_;
  const Raster& raster = cache.raster;
  if (raster.image.isNull() || node.revision_ > cache.builtAt ||
      !isTurnedAlike(look.matrix, raster.matrix) || raster.colors != look.colors ||
      raster.quality != RenderQuality::current() || !raster.covered.contains(QRectF(look.area))) {
    return false;
  }
  // The mask's matrix contains the fraction of the node's place, so it shifts by less than one
  // pixel even when both move together. Only a shift of one pixel or more counts as the mask
  // moving against the node.
  return !node.mask_ ||
         (node.mask_->revision_ <= cache.builtAt && isTurnedAlike(look.mask, cache.mask) &&
          std::abs(look.mask.tx - cache.mask.tx) < 1 && std::abs(look.mask.ty - cache.mask.ty) < 1);
}

void Renderer::paintGroup(Node& node, const GroupLook& look, Effort& allowance) {
  static std::uint64_t lastId = std::uint64_t(1) << 62;  // apart from the drawings' numbers
  GroupCache& cache = *node.group_;
  Raster& raster = cache.raster;
  // Each painting gets a new number, which addRaster passes on in the item.
  raster.id = ++lastId;
  raster.matrix = look.matrix;
  raster.colors = look.colors;
  raster.quality = RenderQuality::current();
  raster.covered = look.area;
  raster.offset = look.area.topLeft();
  cache.mask = look.mask;

  // Brings the area's corner to the picture's pixel (0, 0); the offset above lets addRaster undo
  // that.
  Matrix toPicture = Matrix::translation(-look.area.x(), -look.area.y());
  auto picture = [&](Node& content, const Matrix& matrix) {
    QImage image = newPicture(look.area.size());
    image.fill(Qt::transparent);
    Items items;
    // The outer alpha and colours are left out here. They are applied to the finished picture as a
    // whole, so children that overlap fade as one.
    Pen pen{.matrix = toPicture * matrix, .clip = image.rect(), .allowance = &allowance};
    // collectPlaced would meet the same filters and mask again, and start this group anew.
    collectContent(content, pen, items);
    paint(items, image.rect(), image);
    return image;
  };
  raster.image = picture(node, look.matrix);
  if (node.mask_) {
    // The mask is drawn here only, so its own place in the tree stands in for its parents.
    QImage shape = picture(*node.mask_, look.mask);
    QPainter painter(&raster.image);
    // Keeps the node's pixels in proportion to the mask's alpha, whatever its colours: 200 under
    // 128 becomes 100.
    painter.setCompositionMode(QPainter::CompositionMode_DestinationIn);
    painter.drawImage(0, 0, shape);
  }
  // The order matters: filters work on the masked picture, and the colours also change what the
  // filters add.
  applyFilters(raster.image, node.filters_, scaleOf(look.matrix));
  if (!raster.colors.isIdentity()) applyColors(raster.image, raster.colors);
  // Taken when all is painted, so isGroupCurrent sees only later revisions as changes.
  cache.builtAt = Revision::advance();
}

void Renderer::findChanges(const Items& now) {
  // Most frames change no order, so the lists are walked side by side from both ends.
  size_t front = 0, common = std::min(now.size(), last_.size());
  auto compare = [&](const Item& before, const Item& after) {
    if (before.looksLike(after)) return;
    addChange(before.bounds);
    addChange(after.bounds);
  };
  for (; front < common && now[front].source == last_[front].source; ++front) {
    compare(last_[front], now[front]);
  }
  size_t back = 0;
  // The limit keeps an item that was matched from the front from being matched again from the
  // back.
  while (back < common - front &&
         now[now.size() - 1 - back].source == last_[last_.size() - 1 - back].source) {
    compare(last_[last_.size() - 1 - back], now[now.size() - 1 - back]);
    ++back;
  }
  size_t nowEnd = now.size() - back, lastEnd = last_.size() - back;
  if (front == nowEnd && front == lastEnd) return;

  // In between, whatever kept its place among those that are still there needs no new drawing.
  std::unordered_map<const void*, size_t> places;
  // If a source occurs more than once, only its first place is kept; its other items simply count
  // as changed.
  for (size_t i = front; i < lastEnd; ++i) places.emplace(last_[i].source, i);
  std::vector<bool> kept(lastEnd - front);
  size_t reached = front;
  // From A B C D to A C B D, the middles are B C and C B. C is found first and kept, so B now lies
  // before the point reached and its new place is drawn again. The loop below adds its old place.
  for (size_t i = front; i < nowEnd; ++i) {
    auto at = places.find(now[i].source);
    if (at != places.end() && at->second >= reached) {
      reached = at->second + 1;
      kept[at->second - front] = true;
      compare(last_[at->second], now[i]);
    } else {
      addChange(now[i].bounds);
    }
  }
  for (size_t i = front; i < lastEnd; ++i) {
    if (!kept[i - front]) addChange(last_[i].bounds);
  }
}

void Renderer::addChange(QRect rect) {
  // Places that touch become one: drawing a little more costs less than many small strips.
  for (size_t i = 0; i < changes_.size();) {
    if (!changes_[i].intersects(rect)) {
      ++i;
      continue;
    }
    // The larger rectangle may meet places that were already passed, so the search starts over.
    // Hence the places never overlap, and no pixel is painted for two of them.
    rect |= changes_[i];
    changes_[i] = changes_.back();
    changes_.pop_back();
    i = 0;
  }
  // Each place means a walk through all items.
  constexpr size_t MostPlaces = 256;
  // One more would be too many, so all of them become a single rectangle and the list starts
  // afresh.
  if (changes_.size() == MostPlaces) {
    for (const QRect& change : std::exchange(changes_, {})) rect |= change;
  }
  changes_.push_back(rect);
}

bool Renderer::Item::covers(const QRect& area) const {
  if (alpha != 1 || !bounds.contains(area)) return false;
  // A plain item is opaque all over; of a raster only its solid part counts, moved to where it
  // lies on the picture.
  return !raster || raster->solid.translated(place).contains(area);
}

void Renderer::paint(const Items& items, const QRect& area, QImage& image) {
  // Must come before covers and the blits, which read what the rasters get here.
  Easel::finish();
  size_t first = 0;
  bool isCovered = false;
  // Searches from the top for an item that hides the whole area; nothing below it needs painting.
  // If item 12 of 40 is such a background, painting starts there.
  for (size_t i = items.size(); i-- > 0;) {
    if (items[i].covers(area)) {
      first = i;
      isCovered = true;
      break;
    }
  }
  // An RGB32 picture is first cleared to black here, or the former frame would show through the
  // gaps. In other formats the items are laid over what is already there, as Pixels::draw needs.
  if (!isCovered && image.format() == QImage::Format_RGB32) blitColor(image, area, 0, 1);
  for (size_t i = first; i < items.size(); ++i) {
    const Item& item = items[i];
    QRect part = item.bounds & area;
    if (part.isEmpty()) continue;
    if (item.raster) {
      // The part is counted from the raster's corner: with the place at x = 98, a part that starts
      // at 100 reads from column 2.
      blitImage(image, part.topLeft(), item.raster->image, part.translated(-item.place), item.alpha,
                item.covers(part));
    } else {
      blitColor(image, part, static_cast<unsigned>(item.picture), item.alpha);
    }
  }
}
