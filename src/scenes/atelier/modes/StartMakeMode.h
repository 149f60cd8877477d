#pragma once

#include "model/activity/MakeItem.h"
#include "scenes/atelier/modes/PotMode.h"
#include "zel/sound/XSound.h"

/// The materials fly into the pot, piece by piece, while the server starts the making.
class StartMakeMode : public PotMode {
 public:
  StartMakeMode(AtelierScene& scene, Ref<ItemInfoRecipe> recipe)
      : PotMode(scene), recipe_(std::move(recipe)) {}

  void enterMode() override;

 private:
  static constexpr double MOVE_TIME = 0.8;

  Future<> throwMaterials();
  void throwOne(const Ref<ItemInfo>& material);
  void onStarted();
  void onFailure(const Error& ofCall) override;

  Ref<ItemInfoRecipe> recipe_;
  MakeItem makedItem_;
  Ref<XSound> seThrow_, seShoot_;
};
