#pragma once

#include "zel/core/Scene.h"

class ItemInfoClothes;
class OnsenButton;
class TmButton;

/// All clothes of the catalogue in the bath, 24 a page. A tap on one traces its id, name and file.
class WatchOnsenPoseScene : public Scene {
 public:
  WatchOnsenPoseScene();
  ~WatchOnsenPoseScene() override;

 protected:
  void initialize() override;

 private:
  static constexpr int PerPage = 24;

  void turnTo(int first);

  std::vector<Ref<ItemInfoClothes>> clothes_;
  std::vector<Ref<OnsenButton>> cells_;
  Ref<TmButton> cursorRight_;
  int first_ = 0;
};
