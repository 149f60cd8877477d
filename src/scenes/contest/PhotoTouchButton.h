#pragma once

#include "platform/display/Bitmap.h"
#include "platform/display/Pixels.h"
#include "zel/display/TouchButton.h"

/// A photo that can be tapped, in the size that its place has.
class PhotoTouchButton : public TouchButton {
 public:
  static constexpr QSizeF LARGE{550, 414};

  /// Without pixels it is an empty place.
  PhotoTouchButton(const Ref<Pixels>& pixels, QSizeF size)
      : TouchButton(pictureOf(pixels ? pixels : make<Pixels>(1, 1, 0xFFF6E2B8), size), nullptr, 0,
                    0) {}

  static Ref<Node> pictureOf(const Ref<Pixels>& pixels, QSizeF size) {
    Ref<Pixels> photo = cutTo(pixels, size);
    auto holder = make<Container>();
    holder->addChild(make<Bitmap>(photo))
        ->setScale(size.width() / photo->width(), size.height() / photo->height());
    return holder;
  }
  /// A photo of another shape loses what is too much at its edges.
  static Ref<Pixels> cutTo(const Ref<Pixels>& pixels, QSizeF shape) {
    QSize whole(pixels->width(), pixels->height());
    QSize shown = shape.scaled(whole, Qt::KeepAspectRatio).toSize().expandedTo({1, 1});
    QSize rest = whole - shown;
    if (rest.isNull()) return pixels;
    return pixels->copy({QPoint(rest.width() / 2, rest.height() / 2), shown});
  }
};
