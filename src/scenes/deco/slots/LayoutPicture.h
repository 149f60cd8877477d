#pragma once

#include "async/Future.h"
#include "zel/display/MSprite.h"

class Pixels;
class RoomLayout;

/// The place of a room's small picture: a loading mark, and then the picture, stretched to fill it,
/// or the error picture.
class LayoutPicture : public MSprite {
 public:
  explicit LayoutPicture(QSize size) : size_(size) {}

  /// Nothing for an empty slot.
  void showThumbnail(const Ref<RoomLayout>& slot);
  /// Draws the room that is being edited, without the creature, one pixel to a unit.
  Future<Ref<Pixels>> showEditedRoom();

 private:
  Future<Ref<Pixels>> show(const Future<Ref<Pixels>>& picture, double timeout);
  void clear();
  void showMark(const Ref<Node>& mark);

  QSize size_;
};
