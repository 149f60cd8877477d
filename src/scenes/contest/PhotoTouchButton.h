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

  /// A photo of another shape loses what is too much at its edges.
  static Ref<Node> pictureOf(const Ref<Pixels>& pixels, QSizeF size) {
    QSize whole(pixels->width(), pixels->height());
    QSize shown = size.scaled(whole, Qt::KeepAspectRatio).toSize().expandedTo({1, 1});
    QSize cut = whole - shown;
    Ref<Pixels> middle =
        cut.isNull() ? pixels : pixels->copy({QPoint(cut.width() / 2, cut.height() / 2), shown});
    auto holder = make<Container>();
    holder->addChild(make<Bitmap>(middle))
        ->setScale(size.width() / shown.width(), size.height() / shown.height());
    return holder;
  }
};
