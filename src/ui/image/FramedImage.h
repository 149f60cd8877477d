#pragma once

#include "async/Future.h"
#include "zel/display/MSprite.h"

class Shape;

struct ImageFrame {
  int borderSize = 2;  // outside of the picture
  unsigned borderColor = 0xFFFFFF, bgColor = 0xFFFFFF;
};

/// A frame for a picture from outside, with a loading mark until that is there. Of several that
/// were asked for, the last one shows; when it can't be had, the frame stays empty.
class FramedImage : public MSprite {
 public:
  static constexpr double LOADING_OBJ_SIZE = 70;

  void changeBorderColor(unsigned color);
  /// On: it lets its picture go whenever it leaves the stage.
  bool autoDispose = true;
  const Ref<Node>& picture() const { return picture_; }

  void dispose() override;

 protected:
  FramedImage(int imageWidth, int imageHeight, const ImageFrame& frame);
  ~FramedImage() override;
  void setUp() override;
  void onRemovedFromStage() override;

  void show(const Future<Ref<Node>>& coming);
  void clear();

 private:
  int imageWidth_, imageHeight_;
  ImageFrame frame_;
  Ref<Shape> ground_;
  Ref<Node> loadingMark_, picture_;
  int request_ = 0;
};
