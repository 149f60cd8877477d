/*
 * Wraps a `UrlImage` as the normal sprite of a button and passes calls on to it; the address is
 * kept in the image alone.
 */
#pragma once

#include "ui/image/UrlImage.h"
#include "zel/display/TouchButton.h"

/// A `UrlImage` that can be tapped.
class UrlImageButton : public TouchButton {
 public:
  UrlImageButton(const QString& url, int imageWidth, int imageHeight, const ImageFrame& frame = {},
                 double marginX = 10, double marginY = 10)
      : TouchButton(make<UrlImage>(url, imageWidth, imageHeight, frame), nullptr, marginX,
                    marginY) {}

  // The methods below rely on this cast, so the normal sprite has to remain a `UrlImage`.
  Ref<UrlImage> image() const { return spriteNormal().as<UrlImage>(); }
  const QString& url() const { return image()->url(); }
  void replace(const QString& url) { image()->replace(url); }
  void changeBorderColor(unsigned color) { image()->changeBorderColor(color); }
};
