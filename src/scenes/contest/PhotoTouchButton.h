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
    auto holder = make<Container>();
    holder->addChild(make<Bitmap>(pixels))
        ->setScale(size.width() / pixels->width(), size.height() / pixels->height());
    return holder;
  }
};
