/*
 * Gets the pixels of a contest photo, the thumbnail from the record itself and the full picture
 * from its address.
 */
#include "model/contest/RoomPhoto.h"

#include "async/Futures.h"
#include "async/OutsidePicture.h"

Future<Ref<Pixels>> RoomPhoto::createThumbnailBitmap() const {
  if (thumbnail.isEmpty()) return Futures::success(Ref<Pixels>());
  // The limits are 65,536 bytes and 1,048,576 pixels, such as 1024 by 1024.
  return OutsidePicture::decode(QByteArray::fromBase64(thumbnail.toLatin1()),
                                {.bytes = 64 << 10, .pixels = 1 << 20, .jpegOnly = true});
}

Future<Ref<Pixels>> RoomPhoto::loadPicture() const {
  return OutsidePicture::load(url, {.jpegOnly = true});
}
