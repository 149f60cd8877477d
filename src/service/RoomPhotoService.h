#pragma once

#include "service/AbstractService.h"

class Pixels;
class RoomPhoto;

/// Takes the photos that players enter for the room contest. A photo goes out as a `RestMethod`,
/// and is answered like any other call.
class RoomPhotoService : public AbstractService {
 public:
  QString name() const override { return "roomPhoto"; }
  bool isResource() const override { return true; }

  Changes upload(const Ref<RoomPhoto>& photo, const Pixels& picture);

  /// Gives the photo its thumbnail, and makes the bytes that go out: the record as JSON behind its
  /// length in 16 bits, then the picture as JPEG behind its length in 32. The thumbnail gets
  /// coarser until the record fits; it is an error when none does.
  static Result<QByteArray> pack(RoomPhoto& photo, const Pixels& picture);
};
