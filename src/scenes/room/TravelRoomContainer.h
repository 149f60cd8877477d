#pragma once

#include "scenes/room/RoomContainerBase.h"

/// The place in which an outing or a story of the museum plays. It has no black behind it, and may
/// have a picture before its characters.
class TravelRoomContainer : public RoomContainerBase {
 public:
  TravelRoomContainer() : RoomContainerBase(false) {}

  void addFront(const Ref<Bitmap>& bitmap) { frontBitmap_ = addChild(bitmap); }

  void dispose() override {
    release(frontBitmap_);
    RoomContainerBase::dispose();
  }

 private:
  Ref<Bitmap> frontBitmap_;
};
