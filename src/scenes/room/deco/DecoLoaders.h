#pragma once

#include "async/Future.h"
#include "model/deco/DecoLayout.h"

class BrokenFiles;
class DecoItemSprite;
class Loader;

/// The clips of one room's decorations and display cases. Each is loaded once, however often it
/// is placed, and every sprite gets a copy of its own. Whoever waits for a load holds it meanwhile.
class DecoLoaders : public Object {
 public:
  /// What isn't in the catalogue, or is nothing that one places, loads nothing and succeeds.
  Future<> load(const DecoPlacement& placement);
  /// All that such a room has, in the order in which rooms load it. Where there is no hope for a
  /// file, the scene does without.
  std::vector<AnyFuture> loadAll(const DecoLayout& layout, Object* scene, BrokenFiles& brokenFiles);
  /// It couldn't be loaded, and the room shall open all the same: shows the error picture for it.
  void giveUp(const DecoPlacement& placement);

  /// A new sprite at its place. A decoration that wasn't loaded shows the error picture; null for
  /// such a material, and for what can't be placed.
  Ref<DecoItemSprite> createSprite(const DecoPlacement& placement) const;

 private:
  struct Clips {
    Ref<Loader> item, displayCase;
    Future<> loaded;
    bool isReady = false;
  };
  using Look = std::pair<int, int>;  // item and case

  static Look lookOf(const DecoPlacement& placement);
  static Future<> loadMaterial(const DecoPlacement& placement, Clips& clips);
  Result<> accept(const DecoPlacement& placement);

  std::map<Look, Clips> clips_;
};
