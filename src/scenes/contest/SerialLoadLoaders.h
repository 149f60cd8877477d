#pragma once

#include "model/contest/RoomPhoto.h"
#include "platform/display/Pixels.h"

/// Loads the pictures of some photos one after the other, so that the first is there soon, and goes
/// on to the next as they are seen: each takes megabytes. One that fails doesn't hold up the rest.
class SerialLoadLoaders : public Object {
 public:
  explicit SerialLoadLoaders(std::vector<Ref<RoomPhoto>> photos)
      : photos_(std::move(photos)), pictures_(photos_.size()) {}

  void startLoad() { loadNext(); }
  Future<Ref<Pixels>> getPicture(int index) const { return pictures_.at(index).future(); }
  /// That picture has been seen.
  void release(int index) {
    pictures_.at(index) = {};
    ++seen_;
    loadNext();
  }

 private:
  static constexpr size_t Ahead = 2;  // beyond the one that is looked at

  void loadNext() {
    if (isLoading_ || next_ == photos_.size() || next_ > seen_ + Ahead) return;
    isLoading_ = true;
    auto picture = photos_[next_]->loadPicture();
    pictures_[next_++].wrap(picture);
    auto goOn = [this] {
      isLoading_ = false;
      loadNext();
    };
    picture.then(this, goOn, goOn);
  }

  std::vector<Ref<RoomPhoto>> photos_;
  std::vector<Completer<Ref<Pixels>>> pictures_;
  size_t next_ = 0, seen_ = 0;
  bool isLoading_ = false;
};
