/*
 * Loads both companions' clothes side by side; a slot that fails tries the player's own clothes
 * and then takes an error picture, so one failure doesn't stop the departure.
 */
#include "scenes/travel/airport/LoadMemberClothesTask.h"

#include "async/Futures.h"
#include "scenes/room/ErrorPicture.h"
#include "service/LoaderService.h"
#include "util/FutureCreator.h"

void LoadMemberClothesTask::run(const Value&) {
  auto dress = [this](int slot) {
    return load(slot, record_->getClothes(slot))
        .recover(this, [=, this] { return load(slot, UserData::viewer()->equipments.clothes()); })
        .recover(this, [=, this] { loaders[slot] = ErrorPicture::creature(); });
  };
  follow(Futures::parallel(dress(0), dress(1)));
}

Future<> LoadMemberClothesTask::load(int slot, const Ref<ItemInfoClothes>& clothes) {
  constexpr double Patience = 12;  // twice this is less than the busy screen has
  // Stored before the wait, so a second try replaces the loader that failed.
  loaders[slot] = $loader().createLoader(clothes);
  return FutureCreator::loader(loaders[slot]).within(Patience).withoutValue();
}
