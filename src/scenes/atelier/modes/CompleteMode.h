#pragma once

#include "model/player/ChangeValues.h"
#include "scenes/atelier/modes/PotMode.h"

/// The item jumps out of the pot. Then come the atelier's experience, new certificates, and the
/// categories.
class CompleteMode : public PotMode {
 public:
  enum class Way {
    InTime,
    ByKmoney,    // for nothing, if its time comes before the call goes out
    MadeAtOnce,  // by the call that started it
  };
  explicit CompleteMode(AtelierScene& scene, Way way = Way::InTime) : PotMode(scene), way_(way) {}
  /// For what was made at once, which the player's record never held.
  CompleteMode(AtelierScene& scene, const Ref<ItemInfoRecipe>& made)
      : PotMode(scene), way_(Way::MadeAtOnce), recipe_(made) {}

  void enterMode() override;

 private:
  void exitMode() override;
  void awaitForeground();
  void complete();
  void takeUpAgain();
  Future<> callService();
  Future<> shakePot(size_t step = 0);
  Future<> jumpOut();
  void showResult();
  void showCerts();
  void end();

  Way way_;
  Ref<ItemInfoRecipe> recipe_;
  Ref<ChangeValues> changeValues_;
};
