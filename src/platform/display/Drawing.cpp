#include "platform/display/Drawing.h"

#include <algorithm>
#include <unordered_set>

#include "platform/display/Easel.h"
#include "platform/display/PixelHeap.h"
#include "platform/display/Raster.h"
#include "platform/display/Warp.h"

namespace {

/// All drawings that hold rasters, and what those weigh.
struct Registry {
  std::unordered_set<Drawing*> drawings;
  size_t bytes = 0;
  std::uint64_t nextId = 0;
  std::uint64_t useCount = 0;
};

Registry& registry() {
  static auto* all = new Registry;
  return *all;
}

constexpr double Tolerance = 0.3;  // pixels
constexpr int MaxSide = 8192;
constexpr int MostPixelsToRefine = 512 * 512;  // larger ones would hold up a frame
constexpr double LongestWarped = 640;          // pixels
/// Patterns are dear to make and used in bursts, so they count as younger: by some minutes of a
/// busy screen's uses.
constexpr std::uint64_t PatternGrace = 500'000;

/// How far, at most, the two would put a point of the drawing apart.
double difference(const Matrix& p, const Matrix& q, const QRectF& bounds) {
  double x = std::max(std::abs(bounds.left()), std::abs(bounds.right()));
  double y = std::max(std::abs(bounds.top()), std::abs(bounds.bottom()));
  return std::max(std::abs(p.a - q.a) * x + std::abs(p.c - q.c) * y,
                  std::abs(p.b - q.b) * x + std::abs(p.d - q.d) * y);
}

/// Whether the one is between so many times as large as the other along both of the drawing's axes.
bool isScaledBy(const Matrix& p, const Matrix& q, double least, double most) {
  auto fits = [&](double squared) { return squared >= least * least && squared <= most * most; };
  return fits((p.a * p.a + p.b * p.b) / (q.a * q.a + q.b * q.b)) &&
         fits((p.c * p.c + p.d * p.d) / (q.c * q.c + q.d * q.d));
}

}  // namespace

Drawing::Drawing() = default;

Drawing::~Drawing() {
  dropRasters();
}

void Drawing::dropRasters() {
  for (auto& raster : rasters_) registry().bytes -= raster->bytes;
  if (rasters_.empty()) return;
  Easel::forget(*this);
  registry().drawings.erase(this);
  rasters_.clear();
}

const Raster* Drawing::raster(const Matrix& toScreen, const ColorMatrix& colors,
                              const QRectF& visible, Effort& allowance) {
  QRectF own = inkBounds();
  QRectF needed = visible.translated(-toScreen.tx, -toScreen.ty);
  std::uint64_t use = ++registry().useCount;
  if (!allowance.pay({.time = 10.0 * rasters_.size()})) return nullptr;
  for (auto at = rasters_.begin(); at != rasters_.end(); ++at) {
    Raster& raster = **at;
    if (difference(raster.matrix, toScreen, own) > Tolerance || raster.colors != colors) continue;
    if (raster.quality != RenderQuality::current() || raster.isPattern) continue;
    if (!raster.covered.contains(raster.bounds.intersected(needed))) continue;
    raster.lastUse = use;
    if (at != rasters_.begin()) rasters_.splice(rasters_.begin(), rasters_, at);
    return &raster;
  }

  auto raster = std::make_unique<Raster>();
  raster->id = ++registry().nextId;
  raster->lastUse = use;
  raster->colors = colors;
  raster->quality = RenderQuality::current();
  raster->matrix = toScreen;
  raster->matrix.tx = toScreen.tx - std::floor(toScreen.tx);
  raster->matrix.ty = toScreen.ty - std::floor(toScreen.ty);
  Matrix linear = toScreen;
  linear.tx = linear.ty = 0;
  raster->bounds = linear.map(own);
  const QImage* pixels = image();
  if (pixels && !pixels->isNull() && difference(linear, Matrix(), own) < Tolerance) {
    // Pixels shown one to one need no picture beside themselves.
    raster->matrix.tx = raster->matrix.ty = 0;
    raster->covered = raster->bounds;
    raster->image = *pixels;
    if (!colors.isIdentity()) {
      applyColors(raster->image, colors);
      raster->bytes = raster->image.sizeInBytes();
    }
    raster->solid = solidPart(raster->image);
  } else {
    if (!warp(*raster, allowance) && !rasterize(*raster, needed, allowance)) return nullptr;
    raster->bytes = raster->image.sizeInBytes();
  }
  return hold(std::move(raster));
}

const Raster* Drawing::hold(std::unique_ptr<Raster> raster) {
  registry().drawings.insert(this);
  registry().bytes += raster->bytes;
  rasters_.push_front(std::move(raster));
  return rasters_.front().get();
}

/// A part that turns and grows stands another way in almost every frame. Making its raster of a
/// finer picture costs a fraction of painting it, and is as sharp.
bool Drawing::warp(Raster& raster, Effort& allowance) {
  const Matrix& m = raster.matrix;
  bool isSmall = raster.bounds.width() <= LongestWarped && raster.bounds.height() <= LongestWarped;
  bool isSmooth = raster.quality == Quality::Medium || raster.quality == Quality::High;
  if (!isWarpable() || !isSmall || !isSmooth || std::abs(m.determinant()) < 1e-4) return false;
  const Raster* pattern = patternFor(raster, allowance);
  QRect pixels = raster.bounds.translated(m.tx, m.ty).toAlignedRect();
  if (!pattern || !allowance.pay(Effort::ofPicture(pixels.width() * pixels.height()))) return false;
  raster.covered = raster.bounds;
  raster.offset = pixels.topLeft();
  raster.image = newPicture(pixels.size());
  warpImage(raster.image, pattern->image,
            Matrix::translation(-pattern->offset.x(), -pattern->offset.y()) * pattern->matrix *
                m.inverted() * Matrix::translation(pixels.x(), pixels.y()));
  if (!raster.colors.isIdentity()) applyColors(raster.image, raster.colors);
  return true;
}

/// Null until the drawing has been painted often enough at about that size to show that it moves.
const Raster* Drawing::patternFor(const Raster& wanted, Effort& allowance) {
  constexpr int PaintingsBefore = 3;
  constexpr double Fineness = 1.75;  // coarser would blur, and finer would skip pixels
  constexpr double Leeway = 1.22;
  const Matrix& m = wanted.matrix;
  int paintings = 0;
  for (const auto& kept : rasters_) {
    if (kept->isPattern && isScaledBy(kept->matrix, m, Fineness / Leeway, Fineness * Leeway)) {
      kept->lastUse = wanted.lastUse + PatternGrace;
      return kept.get();
    }
    paintings += kept->colors == wanted.colors && isScaledBy(kept->matrix, m, 1 / Leeway, Leeway);
  }
  if (paintings < PaintingsBefore) return nullptr;

  auto pattern = std::make_unique<Raster>();
  pattern->isPattern = true;
  pattern->lastUse = wanted.lastUse + PatternGrace;
  pattern->matrix =
      Matrix::scaling(Fineness * std::hypot(m.a, m.b), Fineness * std::hypot(m.c, m.d));
  QRectF ink = pattern->matrix.map(inkBounds());
  pattern->bounds = ink.adjusted(-1, -1, 1, 1);
  if (!rasterize(*pattern, pattern->bounds, allowance) || pattern->image.isNull()) return nullptr;
  // Mitred corners may reach beyond the bounds.
  QImage& image = pattern->image;
  QRect inside = image.rect().adjusted(1, 1, -1, -1);
  image = image.copy(inside).copy(image.rect().translated(-1, -1));
  pattern->bytes = image.sizeInBytes();
  return hold(std::move(pattern));
}

/// Has the drawing painted, or what is needed of it, as the raster's matrix says.
bool Drawing::rasterize(Raster& raster, const QRectF& needed, Effort& allowance) const {
  // Of something much larger than the screen only the part around the visible one is kept.
  QRectF part = raster.bounds;
  if (part.width() * part.height() > 3 * needed.width() * needed.height() ||
      part.width() > MaxSide || part.height() > MaxSide) {
    part = part.intersected(needed.adjusted(-needed.width() / 4, -needed.height() / 4,
                                            needed.width() / 4, needed.height() / 4));
  }
  raster.covered = part;
  const Matrix& m = raster.matrix;
  QRect pixels = part.translated(m.tx, m.ty).toAlignedRect();
  raster.offset = pixels.topLeft();
  if (part.isEmpty() || pixels.width() > MaxSide || pixels.height() > MaxSide) return true;
  Effort effort = Effort::ofPicture(double(pixels.width()) * pixels.height());
  effort.time += paintTime(m.stretch(), pixels.size());
  if (!allowance.pay(effort)) return false;
  raster.isRefined = raster.quality == Quality::Best && !image() &&
                     pixels.width() * pixels.height() <= MostPixelsToRefine;
  raster.image = newPicture(pixels.size());
  if (raster.image.isNull()) return true;
  // A pattern is needed at once, and letters belong to the thread that has laid them out.
  if (raster.isPattern || !(isWarpable() || image())) {
    Easel::paint(*this, raster);
  } else {
    Easel::add(*this, raster, effort.time * (raster.isRefined ? 3 : 1));
  }
  return true;
}

size_t Drawing::rasterBytes() {
  return registry().bytes;
}

void Drawing::trimRasters(size_t budget) {
  Registry& all = registry();
  if (all.bytes <= budget) return;
  Easel::finish();
  std::vector<std::pair<std::uint64_t, size_t>> uses;
  for (Drawing* drawing : all.drawings) {
    for (auto& raster : drawing->rasters_) {
      uses.emplace_back(raster->lastUse, raster->bytes);
    }
  }
  std::sort(uses.begin(), uses.end());
  // A little more than needed, so that the next frames need not look again. The program's memory
  // rises and falls by this much.
  size_t excess = all.bytes - budget + budget / 16;
  std::uint64_t oldest = 0;
  for (auto& [use, bytes] : uses) {
    oldest = use;
    if (bytes >= excess) break;
    excess -= bytes;
  }
  for (auto at = all.drawings.begin(); at != all.drawings.end();) {
    auto& rasters = (*at)->rasters_;
    rasters.remove_if([&](auto& raster) {
      if (raster->lastUse > oldest) return false;
      all.bytes -= raster->bytes;
      return true;
    });
    at = rasters.empty() ? all.drawings.erase(at) : std::next(at);
  }
}
