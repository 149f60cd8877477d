/*
 * Keeps one picture of premultiplied 32-bit pixels that can be decoded, changed, measured, written
 * out and painted. After construction, whatever alters the pixels gets at them through edit(),
 * which first drops the finished rasters and tells the bitmaps in shownBy_. A freed picture is a
 * null image of width 0, and drawing into it or from it does nothing. Colours go in and come out
 * unpremultiplied, while decode and the constructors bring pixels to the one inner format on which
 * the casts to QRgb rest.
 */
#include "platform/display/Pixels.h"

#include <QBuffer>
#include <QImageReader>
#include <QPainter>
#include <QtEndian>

#include "platform/base/ClassInfo.h"
#include "platform/display/Bitmap.h"
#include "platform/display/Effects.h"
#include "platform/display/PixelHeap.h"
#include "platform/display/Raster.h"
#include "platform/display/Renderer.h"

namespace {

/// By its first bytes, so that no reader of another format ever sees them.
QByteArray rasterFormatOf(const QByteArray& bytes) {
  if (bytes.startsWith("\x89PNG")) return "png";
  if (bytes.startsWith("\xFF\xD8")) return "jpeg";
  if (bytes.startsWith("GIF8")) return "gif";
  // Other kinds of files begin with RIFF too. They reach the WebP reader alone, because decode
  // turns the detection of formats off.
  if (bytes.startsWith("RIFF")) return "webp";
  if (bytes.startsWith("BM")) return "bmp";
  return {};
}

/// The texts and profiles in a PNG are of no use here, and may unpack to gigabytes.
QByteArray withoutPackedRemarks(const QByteArray& png) {
  constexpr int Signature = 8, Frame = 12;  // a chunk's length, type and check sum
  QByteArray kept = png.left(Signature);
  for (qint64 at = Signature; at + Frame <= png.size();) {
    // The length in a chunk counts only its data, so an empty chunk takes 12 bytes. One that
    // claims more than is left is cut at the end of the bytes. The loop's condition keeps the
    // result at 12 or more, so the walk always moves on.
    qint64 length =
        std::min(Frame + qint64(qFromBigEndian<quint32>(png.constData() + at)), png.size() - at);
    QByteArray type = png.mid(at + 4, 4);
    if (type != "zTXt" && type != "iTXt" && type != "iCCP") {
      kept.append(png.constData() + at, length);
    }
    at += length;
  }
  return kept;
}

}  // namespace

Pixels::Pixels(int width, int height, unsigned argb) {
  if (width < 1 || height < 1 || width > MaxSide || height > MaxSide) {
    throw std::invalid_argument("no picture can have this size");
  }
  image_ = std::make_unique<QImage>(newPicture({width, height}));
  // The pixels of a new picture are undefined until this. The number is written as it stands, so
  // it must be premultiplied first: 0x80FF0000 goes in as 0x80800000.
  image_->fill(qPremultiply(argb));
}

Pixels::Pixels(const QImage& image)
    : image_(std::make_unique<QImage>(image.convertToFormat(QImage::Format_ARGB32_Premultiplied))) {
}

Pixels::~Pixels() = default;

int Pixels::width() const {
  return image_->width();
}
int Pixels::height() const {
  return image_->height();
}

QImage Pixels::decode(const QByteArray& bytes, qint64 maxPixels) {
  QByteArray format = rasterFormatOf(bytes);
  if (format.isEmpty()) return {};
  // Each scan of a progressive JPEG takes a few bytes and goes over the whole picture.
  constexpr int MaxScans = 32;
  // These two bytes begin a scan. Inside packed image data an FF is followed by 00 or a restart
  // mark, so the pixels themselves don't add to the count.
  if (format == "jpeg" && bytes.count("\xFF\xDA") > MaxScans) return {};
  QBuffer buffer;
  buffer.setData(format == "png" ? withoutPackedRemarks(bytes) : bytes);
  buffer.open(QIODevice::ReadOnly);
  QImageReader reader(&buffer, format);
  reader.setAutoDetectImageFormat(false);
  auto fits = [&](QSize size) {
    return !size.isEmpty() && size.width() <= MaxSide && size.height() <= MaxSide &&
           qint64(size.width()) * size.height() <= maxPixels;
  };
  // The size in the header is checked before any pixels are unpacked, so a small file can't claim
  // a huge picture. With the usual limit 8192 x 2048 just fits; an unknown size counts as empty
  // and is refused.
  if (!fits(reader.size())) return {};
  QImage image = reader.read();
  if (!fits(image.size())) return {};
  return std::move(image).convertToFormat(QImage::Format_ARGB32_Premultiplied);
}

// Call it once for each change, just before writing. Callers first make sure that there is
// something to change, since every call makes the picture's viewers draw again.
QImage& Pixels::edit() {
  dropRasters();
  for (Bitmap* bitmap : shownBy_) bitmap->changed();
  return *image_;
}

void Pixels::free() {
  edit() = QImage();
}

unsigned Pixels::pixel(int x, int y) const {
  return image_->valid(x, y)
             ? qUnpremultiply(reinterpret_cast<const QRgb*>(image_->constScanLine(y))[x])
             : 0;
}

void Pixels::setPixel(int x, int y, unsigned argb) {
  fill({x, y, 1, 1}, argb);
}

void Pixels::fill(const QRect& area, unsigned argb) {
  QRect part = area & image_->rect();
  if (part.isEmpty()) return;
  QPainter painter(&edit());
  // The colour replaces what was there instead of being laid over it, so filling with 0 erases.
  painter.setCompositionMode(QPainter::CompositionMode_Source);
  painter.fillRect(part, QColor::fromRgba(argb));
}

void Pixels::draw(Node& node, const Matrix& matrix) {
  if (!isFreed()) Renderer::draw(node, matrix, edit());
}

void Pixels::draw(const Pixels& other, const QRect& from, QPoint to) {
  if (isFreed() || other.isFreed()) return;
  // This shares the pixels until the painter writes to the picture, which then gets its own.
  // Drawing a picture onto itself therefore reads the old pixels, even where both areas overlap.
  QImage source = *other.image_;  // may be this very picture
  QPainter(&edit()).drawImage(to, source, from);
}

void Pixels::apply(const std::vector<Filter>& filters) {
  if (!isFreed()) applyFilters(edit(), filters, 1);
}

Ref<Pixels> Pixels::copy(const QRect& area) const {
  // A null area, such as usedArea gives for an empty picture, copies the whole.
  return make<Pixels>(image_->copy(area));
}

Ref<Pixels> Pixels::scaled(int width, int height) const {
  return make<Pixels>(
      image_->scaled(width, height, Qt::IgnoreAspectRatio, Qt::SmoothTransformation));
}

QRect Pixels::usedArea() const {
  // The edges start crossed over, so the first visible pixel sets all four. A single one at (3, 5)
  // gives left = right = 3 and top = bottom = 5, a rectangle of 1 x 1, as both corners count as
  // inside. If right is still -1, nothing was visible.
  int left = width(), top = height(), right = -1, bottom = -1;
  for (int y = 0; y < height(); ++y) {
    const auto* line = reinterpret_cast<const QRgb*>(image_->constScanLine(y));
    for (int x = 0; x < width(); ++x) {
      if (qAlpha(line[x]) == 0) continue;
      left = std::min(left, x);
      right = std::max(right, x);
      top = std::min(top, y);
      bottom = y;
    }
  }
  return right < 0 ? QRect() : QRect(QPoint(left, top), QPoint(right, bottom));
}

QByteArray Pixels::toPng() const {
  QByteArray bytes;
  QBuffer buffer(&bytes);
  buffer.open(QIODevice::WriteOnly);
  image_->save(&buffer, "PNG");
  return bytes;
}

QByteArray Pixels::toJpeg(int quality) const {
  if (isFreed()) return {};
  QImage flat(image_->size(), QImage::Format_RGB32);
  flat.fill(Qt::white);
  QPainter(&flat).drawImage(0, 0, *image_);
  QByteArray bytes;
  QBuffer buffer(&bytes);
  buffer.open(QIODevice::WriteOnly);
  flat.save(&buffer, "JPEG", quality);
  return bytes;
}

double Pixels::paintTime(double, QSizeF picture) const {
  // A 100 x 100 picture shown at 50 x 50 costs 20000 + 15000 = 35000.
  return 2.0 * width() * height() + 6 * picture.width() * picture.height();
}

void Pixels::paint(QPainter& painter) const {
  if (isFreed()) return;
  QTransform transform = painter.transform();
  double scaleX = std::abs(transform.m11()), scaleY = std::abs(transform.m22());
  Quality quality = RenderQuality::current();
  double averagedBelow = quality == Quality::Low ? 0 : quality == Quality::Medium ? 0.7 : 1;
  // Only without turning or skewing are m11 and m22 the scales. At 0.8 a picture is averaged first
  // in High and Best but not in Medium, and in Low none ever is. An axis that grows keeps its own
  // size here: 200 x 100 at scales 0.25 and 2 becomes 50 x 100, and the painter stretches the
  // rest.
  if (transform.type() <= QTransform::TxScale && std::min(scaleX, scaleY) < averagedBelow) {
    // The painter takes four pixels for one, which isn't enough when there are more below it.
    QSize size(std::max(1, qRound(width() * std::min(scaleX, 1.0))),
               std::max(1, qRound(height() * std::min(scaleY, 1.0))));
    painter.drawImage(bounds(),
                      image_->scaled(size, Qt::IgnoreAspectRatio, Qt::SmoothTransformation));
  } else {
    painter.drawImage(0, 0, *image_);
  }
}
