#pragma once

#include "ui/image/FramedImage.h"

/// A player's picture in a square frame.
class ProfileIcon : public FramedImage {
 public:
  explicit ProfileIcon(QString personId, int size = 80, const ImageFrame& frame = {})
      : FramedImage(size, size, frame), personId_(std::move(personId)) {}

  const QString& personId() const { return personId_; }
  /// Without an id the frame stays empty. With `noCache` the picture is fetched anew.
  void replace(const QString& personId, bool noCache = false);

 protected:
  void setUp() override;

 private:
  QString personId_;
};
