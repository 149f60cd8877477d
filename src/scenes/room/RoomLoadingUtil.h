#pragma once

#include "async/Future.h"
#include "model/deco/DecoLayout.h"
#include "model/player/Equipments.h"

class Bitmap;
class DecoLoaders;
class Loader;
class RoomParams;

/// Draws a still picture of a room without opening it, for previews and thumbnails. Each picture
/// takes a new one:
///
///     make<RoomLoadingUtil>(user->equipments, user->decoLayout)->createImage().then(this, …);
class RoomLoadingUtil : public Object {
 public:
  explicit RoomLoadingUtil(const Equipments& equipments, DecoLayout decoLayout = {});

  /// The size is in pixels. When anything can't be loaded or drawn, there is no picture.
  Future<Ref<Bitmap>> createImage(bool withoutChara = false, int width = 498, int height = 372);

 private:
  Future<> load(bool withoutChara);
  /// What can't be drawn is the step's error.
  Future<> inAFrameOfItsOwn(const Future<>& before, std::function<void()> step);
  void bakeLayers();
  Ref<Bitmap> draw(int width, int height);

  Equipments equipments_;
  DecoLayout decoLayout_;
  Ref<Loader> wall_, floor_, table_, obj_, clothes_;
  Ref<DecoLoaders> decoLoaders_;
  Ref<RoomParams> baked_;
  Ref<Bitmap> picture_;
};
