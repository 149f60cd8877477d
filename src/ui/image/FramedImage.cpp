/*
 * Draws a bordered ground of fixed size and swaps one picture at a time over it. `show` and
 * `clear` share a request counter, by which a late answer is told from the current one.
 */
#include "ui/image/FramedImage.h"

#include "platform/display/Shape.h"
#include "ui/image/LoaderWrapper.h"
#include "zel/display/Layouter.h"

FramedImage::FramedImage(int imageWidth, int imageHeight, const ImageFrame& frame)
    : imageWidth_(imageWidth), imageHeight_(imageHeight), frame_(frame) {}
FramedImage::~FramedImage() = default;

void FramedImage::setUp() {
  MSprite::setUp();
  ground_ = addChild(make<Shape>());
  changeBorderColor(frame_.borderColor);
  loadingMark_ = LoaderWrapper::createLoadingMark();
  // The mark is ready but not yet a child; `show` adds it.
  $(loadingMark_).scale(imageHeight_ / LOADING_OBJ_SIZE).pos(imageWidth_ / 2., imageHeight_ / 2.);
}

void FramedImage::changeBorderColor(unsigned color) {
  ground_->clear();
  if (int border = frame_.borderSize; border > 0) {
    // For 80 x 80 with a border of 2 this starts at (-2, -2) and is 84 wide; the ground then
    // covers all but the edge.
    ground_->fill(color).rect(-border, -border, imageWidth_ + 2 * border,
                              imageHeight_ + 2 * border);
  }
  ground_->fill(frame_.bgColor).rect(0, 0, imageWidth_, imageHeight_);
}

void FramedImage::show(const Future<Ref<Node>>& coming) {
  clear();
  addChild(loadingMark_);
  coming.then(
      this,
      [this, request = request_](const Ref<Node>& picture) {
        if (request != request_) return;
        loadingMark_->removeFromParent();
        picture_ = $(picture).width(imageWidth_).height(imageHeight_).addToAt(this, 1);
      },
      [this, request = request_] {
        if (request == request_) loadingMark_->removeFromParent();
      });
}

void FramedImage::clear() {
  // Makes pending answers stale, so that none of them puts a picture into a frame that was
  // emptied.
  ++request_;
  loadingMark_->removeFromParent();
  if (picture_) std::exchange(picture_, nullptr)->removeFromParent();
}

void FramedImage::onRemovedFromStage() {
  if (autoDispose) clear();
  MSprite::onRemovedFromStage();
}

void FramedImage::dispose() {
  clear();
  MSprite::dispose();
}
