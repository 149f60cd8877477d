#pragma once

#include "zel/loader/SoundLoader.h"
#include "zel/sound/XSoundManager.h"

/// The music of a house of the town. Its screen keeps it, and it is let go with that screen:
///
///     keep(make<ShopMusic>())->play("app:/sound/bgm/castle.mp3");
class ShopMusic : public Object {
 public:
  /// As soon as it is loaded. When it can't be, the music from before goes on.
  void play(const QString& file) {
    SoundLoader::load(file).then(
        this, [this, file](const Ref<Sound>& sound) { play(sound, file); }, [] {});
  }
  void play(const Ref<Sound>& sound, const QString& name) {
    track_ = make<XSound>(sound, 1, name);
    XSoundManager::playBgm(track_);
  }
  /// Null until it is loaded.
  const Ref<XSound>& track() const { return track_; }

  void dropCallbacks() override {
    if (track_) track_->dispose();
    Object::dropCallbacks();
  }

 private:
  Ref<XSound> track_;
};
