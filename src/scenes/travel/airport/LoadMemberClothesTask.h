#pragma once

#include "platform/clip/Loader.h"
#include "scenes/travel/ChoicedTravel.h"
#include "task/FutureTask.h"

/// Brings the looks of the two companions, and never fails. Clothes that don't come in time are
/// replaced by the player's own, and those by the look that the package has.
class LoadMemberClothesTask : public FutureTask {
 public:
  explicit LoadMemberClothesTask(Ref<ChoicedTravel> record) : record_(std::move(record)) {}

  /// Complete when the task is.
  std::array<Ref<Loader>, 2> loaders;

 protected:
  void run(const Value& input) override;

 private:
  Future<> load(int slot, const Ref<ItemInfoClothes>& clothes);

  Ref<ChoicedTravel> record_;
};
