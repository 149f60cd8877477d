/*
 * Builds a strip of photos one after another: it fades in and starts to scroll once three are
 * there, then asks for another when its right end comes near enough. isAdding_ keeps requests from
 * overlapping. isMoving_ parts the first filling, where place() asks for the next photo, from the
 * scrolling, where scroll() does.
 */
#include "scenes/anniv10th/Anniv10thRoomImageViewer.h"

#include "async/Tween.h"
#include "platform/display/Bitmap.h"
#include "scenes/anniv10th/Anniv10thRoomImageLoader.h"
#include "zel/screen/ScreenResolutionUtil.h"

namespace {

constexpr double NextImageTriggerX = 1328;
constexpr int FirstImages = 3;

}  // namespace

void Anniv10thRoomImageViewer::setUp() {
  ActorSprite::setUp();
  setAlpha(0);
  addNextImage();
}

void Anniv10thRoomImageViewer::addNextImage() {
  isAdding_ = true;
  Anniv10thRoomImageLoader::getNextImage().then(this, &Anniv10thRoomImageViewer::place);
}

void Anniv10thRoomImageViewer::place(const Ref<Pixels>& photo) {
  // In its final size it is only copied as it moves.
  double width = std::min(IMAGE_HEIGHT * photo->width() / photo->height(), NextImageTriggerX);
  // A 640 by 480 photo becomes 427 by 320. The 1 keeps a very narrow one from rounding to no
  // width.
  auto image = make<Bitmap>(photo->scaled(std::max(qRound(width), 1), IMAGE_HEIGHT));
  image->setPosition(nextX(), IMAGE_Y);
  addChild(image);
  isAdding_ = false;
  if (isMoving_) return;
  if (numChildren() < FirstImages) return addNextImage();
  isMoving_ = true;
  setUpdateFunc(&Anniv10thRoomImageViewer::scroll);
  Tween::to(this, 0.35, {.alpha = 1});
}

double Anniv10thRoomImageViewer::nextX() const {
  return numChildren() == 0 ? 0 : children().back()->bounds().right() + IMAGE_SPACING;
}

void Anniv10thRoomImageViewer::scroll(double delta) {
  for (const Ref<Node>& image : children()) {
    // Rounding up keeps the steps whole: at 60 frames a second, 30 / 60 = 0.5 becomes 1 pixel.
    image->setX(image->x() - std::ceil(SCROLL_SPEED * delta));
  }
  double leftEdge = ScreenResolutionUtil::getStageScreenRect().left();
  if (numChildren() > 0 && childAt(0)->bounds().right() < leftEdge) removeChildAt(0);
  if (!isAdding_ && nextX() <= NextImageTriggerX) addNextImage();
}
