/*
 * Fills a box of fixed size with a saved thumbnail or a fresh drawing of the edited room. Both go
 * through show, which sets up a loading mark and replaces it by the picture or the error picture.
 * The mark owns the pending callbacks, so a new request or an empty slot cancels the earlier one
 * by way of clear.
 */
#include "scenes/deco/slots/LayoutPicture.h"

#include "platform/display/Bitmap.h"
#include "platform/display/Pixels.h"
#include "scenes/deco/slots/RoomLayoutHolder.h"
#include "scenes/room/RoomLoadingUtil.h"
#include "ui/image/LoaderWrapper.h"

void LayoutPicture::showThumbnail(const Ref<RoomLayout>& slot) {
  if (!slot) return clear();
  show(slot->loadThumbnail(), 20);
}

Future<Ref<Pixels>> LayoutPicture::showEditedRoom() {
  const RoomLayoutHolder::Editing& room = RoomLayoutHolder::editing();
  auto drawn = make<RoomLoadingUtil>(room.currentEditingEquipments, room.currentEditingDecoLayout)
                   ->createImage(/*withoutChara=*/true, size_.width(), size_.height());
  return show(drawn.convert(this, [](const Ref<Bitmap>& bitmap) { return bitmap->pixels(); }), 30);
}

Future<Ref<Pixels>> LayoutPicture::show(const Future<Ref<Pixels>>& picture, double timeout) {
  clear();
  Ref<Node> loading = LoaderWrapper::createLoadingMark();
  showMark(loading);
  Completer<Ref<Pixels>> shown;
  auto onArrived = [this, shown](const Ref<Pixels>& pixels) {
    removeAllChildren();
    // Each axis is scaled by itself: a picture of 102 by 76 in a box of 204 by 152 is doubled both
    // ways, while other proportions are distorted.
    addChild(make<Bitmap>(pixels))
        ->setScale(double(size_.width()) / pixels->width(),
                   double(size_.height()) / pixels->height());
    shown.complete(pixels);
  };
  auto onFailed = [this, shown](const Error& error) {
    showMark(LoaderWrapper::createErrorPicture());
    shown.completeError(error);
  };
  // In the name of the mark, so that a picture which is no longer wanted never shows.
  picture.within(timeout).then(loading.get(), onArrived, onFailed);
  return shown.future();
}

void LayoutPicture::clear() {
  // The callbacks are dropped before the mark is removed, or a late picture could still replace
  // the newer content.
  for (const Ref<Node>& child : children()) child->dropCallbacks();
  removeAllChildren();
}

void LayoutPicture::showMark(const Ref<Node>& mark) {
  removeAllChildren();
  // Centres the bounds and not the origin. A mark at 0, 0 with bounds of 40 by 40 from there has
  // its centre at 20, 20, so in a box of 204 by 152 it moves to 82, 56.
  QPointF place = QRectF({}, size_).center() - mark->bounds().center();
  addChild(mark)->setPosition(mark->x() + place.x(), mark->y() + place.y());
}
