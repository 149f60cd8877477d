/*
 * Paints drawings into raster images, either at once or from a shared list of waiting bands that
 * finish empties. Bands hold plain pointers to drawing, raster and pixels, so a raster must stay
 * where it is until finish has run or forget has taken its bands off the list.
 */
#include "platform/display/Easel.h"

#include <QPainter>
#include <algorithm>

#include "platform/display/Drawing.h"
#include "platform/display/PixelHeap.h"
#include "platform/display/Raster.h"
#include "platform/time/Helpers.h"

namespace {

/// Waking threads takes longer than painting so little.
constexpr double WorthSharing = 1.5 * Effort::Millisecond;
/// Each band walks along all paths anew.
constexpr double WorthBands = 3 * Effort::Millisecond;
constexpr int LeastBandRows = 80;

/// Some rows of a raster that are still to be painted.
struct Band {
  const Drawing* drawing;
  Raster* raster;
  uchar* pixels;  // of the first row
  int top, rows;
  double time;
};

std::vector<Band>& waitingBands() {
  static auto* bands = new std::vector<Band>;
  return *bands;
}

// scanLine gives the image pixels of its own if they were shared. That happens here, on the
// caller's thread, so painting needs nothing but the pointer.
Band bandOf(const Drawing& drawing, Raster& raster, int top, int bottom, double time) {
  return {&drawing, &raster, raster.image.scanLine(top), top, bottom - top, time};
}

void paintBand(Band& band) {
  const Raster& raster = *band.raster;
  // Wraps the raster's own memory without copying, so what is painted here lands in the raster.
  // Bands cover separate rows and can be painted at the same time.
  QImage rows(band.pixels, raster.image.width(), band.rows, raster.image.bytesPerLine(),
              raster.image.format());
  QImage finer = raster.isRefined ? newPicture(rows.size() * 2) : QImage();
  bool isRefined = !finer.isNull();  // there may be no memory for it
  int fineness = isRefined ? 2 : 1;
  QImage& canvas = isRefined ? finer : rows;
  canvas.fill(Qt::transparent);
  QPainter painter(&canvas);
  painter.setRenderHint(QPainter::TextAntialiasing);
  painter.setRenderHints(QPainter::Antialiasing | QPainter::SmoothPixmapTransform,
                         raster.quality != Quality::Low);
  const Matrix& m = raster.matrix;
  // Moves the band's first row to row 0 of the canvas: with an offset of -5 and a top of 80, what
  // belongs at y = 75 comes to 0. The doubling for refinement is applied after that shift.
  QPoint corner = raster.offset + QPoint(0, band.top);
  painter.setTransform(QTransform(m.a, m.b, m.c, m.d, m.tx - corner.x(), m.ty - corner.y()) *
                       QTransform::fromScale(fineness, fineness));
  band.drawing->paint(painter);
  painter.end();
  if (isRefined) halve(finer, rows);
  if (!raster.colors.isIdentity()) applyColors(rows, raster.colors);
}

/// The longest first, each to the thread that has least to do so far.
void paintSideBySide(std::vector<Band>& bands) {
  // Times of 5, 4, 3 and 3 on two threads end up as 5 + 3 and 4 + 3.
  std::ranges::sort(bands, std::greater(), &Band::time);
  struct Share {
    double time = 0;
    std::vector<Band*> bands;
  };
  std::vector<Share> shares(std::min<size_t>(Helpers::count(), bands.size()));
  for (Band& band : bands) {
    Share& least = *std::ranges::min_element(shares, {}, &Share::time);
    least.time += band.time;
    least.bands.push_back(&band);
  }
  std::vector<std::function<void()>> works;
  for (const Share& share : shares) {
    works.emplace_back([&share] {
      for (Band* band : share.bands) paintBand(*band);
    });
  }
  Helpers::awaitAll(works);
}

}  // namespace

void Easel::paint(const Drawing& drawing, Raster& raster) {
  Band all = bandOf(drawing, raster, 0, raster.image.height(), 0);
  paintBand(all);
  raster.solid = solidPart(raster.image);
}

void Easel::add(const Drawing& drawing, Raster& raster, double time) {
  // The same bands on every machine, and so the same pixels.
  constexpr int MostBands = 4;
  int rows = raster.image.height();
  bool isLong = time > WorthBands && !drawing.image();
  // 250 rows make 3 bands, which start at rows 0, 83 and 166; 1000 rows would make 12 and are held
  // to 4.
  int count = isLong ? std::clamp(rows / LeastBandRows, 1, MostBands) : 1;
  for (int i = 0; i < count; ++i) {
    waitingBands().push_back(
        bandOf(drawing, raster, rows * i / count, rows * (i + 1) / count, time / count));
  }
}

void Easel::forget(const Drawing& drawing) {
  std::erase_if(waitingBands(), [&](const Band& band) { return band.drawing == &drawing; });
}

void Easel::finish() {
  if (waitingBands().empty()) return;
  std::vector<Band> bands = std::exchange(waitingBands(), {});
  double time = 0;
  for (const Band& band : bands) time += band.time;
  if (time < WorthSharing || bands.size() == 1) {
    std::ranges::for_each(bands, paintBand);
  } else {
    paintSideBySide(bands);
  }
  // The solid part can be told only once all bands of a raster are done. The band at the top
  // stands for its raster, so this happens once for each.
  for (const Band& band : bands) {
    if (band.top == 0) band.raster->solid = solidPart(band.raster->image);
  }
}
