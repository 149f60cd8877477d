#pragma once

#include "ui/image/FramedImage.h"

/// A picture from any address, fetched once and then kept on the device.
class UrlImage : public FramedImage {
 public:
  UrlImage(QString url, int imageWidth, int imageHeight, const ImageFrame& frame = {})
      : FramedImage(imageWidth, imageHeight, frame), url_(std::move(url)) {}

  const QString& url() const { return url_; }
  /// An empty address leaves the frame empty.
  void replace(const QString& url);

 protected:
  void setUp() override;

 private:
  QString url_;
};
