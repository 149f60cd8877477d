#pragma once

#include "async/Future.h"
#include "model/museum/Museum.h"

class Bitmap;
class Container;
class Loader;

/// The hall in which the museum's stories play, with materials in their cases: ten in a row at the
/// back, and four on either side in front of the creature. It is loaded, baked and thrown away.
class MuseumHall : public Object {
 public:
  /// For a first viewing: what the story needs, or else some of what the player has given.
  static std::vector<int> chooseMaterials(const MuseumScript& story);
  /// Draws so many, each once. While there are others, at most three are rare, and those stand at
  /// the back.
  static std::vector<int> draw(std::vector<int> rare, std::vector<int> others, int slots);
  static int slotsFor(int needNormalDonation);

  /// What the catalogue lacks is left out.
  explicit MuseumHall(std::vector<int> materialIds);
  ~MuseumHall() override;

  /// A future for each picture.
  std::vector<AnyFuture> load();

  /// Both cover the stage. There is no `front` for ten materials or fewer.
  struct Pictures {
    Ref<Bitmap> bg, front;
  };
  /// Once all is loaded.
  Pictures bake();

 private:
  struct Display;
  /// The displays from `first` up to `end`, as far as there are any.
  void addGroup(Container& layer, size_t first, size_t end, double baseMargin, QPointF footCentre);

  std::vector<int> materialIds_;
  std::vector<Display> displays_;
};
