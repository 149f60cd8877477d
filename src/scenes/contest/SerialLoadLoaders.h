#pragma once

#include "model/contest/RoomPhoto.h"
#include "platform/display/Pixels.h"

/// Loads the pictures of some photos one after the other, so that the first is there soon. One that
/// fails doesn't hold up the rest.
class SerialLoadLoaders : public Object {
 public:
  explicit SerialLoadLoaders(std::vector<Ref<RoomPhoto>> photos)
      : photos_(std::move(photos)), pictures_(photos_.size()) {}

  void startLoad() { load(0); }
  Future<Ref<Pixels>> getPicture(int index) const { return pictures_.at(index).future(); }
  /// That picture has been seen.
  void release(int index) { pictures_.at(index) = {}; }

 private:
  void load(size_t index) {
    if (index == photos_.size()) return;
    auto picture = photos_[index]->loadPicture();
    pictures_[index].wrap(picture);
    auto next = [this, index] { load(index + 1); };
    picture.then(this, next, next);
  }

  std::vector<Ref<RoomPhoto>> photos_;
  std::vector<Completer<Ref<Pixels>>> pictures_;
};
