#pragma once

#include "platform/display/Node.h"

class Pixels;

/// A node that shows pixels. Null shows nothing.
class Bitmap : public Node {
 public:
  explicit Bitmap(Ref<Pixels> pixels = nullptr);
  ~Bitmap() override;

  const Ref<Pixels>& pixels() const { return pixels_; }
  void setPixels(Ref<Pixels> pixels);

  Drawing* drawing() const override;

 private:
  friend class Pixels;

  Ref<Pixels> pixels_;
};
