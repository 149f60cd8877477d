/*
 * Sends donations and viewed stories to the server and writes the answers into the player's
 * record. Donating and receiving a bonus bring the same kind of result, which `store` takes in for
 * both.
 */
#include "service/museum/MuseumService.h"

#include "model/Master.h"
#include "zel/time/GameClock.h"

Future<Ref<MuseumResult>> MuseumService::donate(const std::vector<int>& materialIds) {
  // The order counts: `store` runs before the signal, so listeners find the new donations in the
  // record.
  return once<Ref<MuseumResult>>("donate", Master::itemInfoManager()->version, materialIds)
      .apply(store)
      .apply([this] { sigChangeDonations.dispatch(); });
}

Future<Ref<MuseumResult>> MuseumService::receiveBonus() {
  return once<Ref<MuseumResult>>("receiveBonus", Master::itemInfoManager()->version).apply(store);
}

void MuseumService::store(const Ref<MuseumResult>& result) {
  applyChanges(result->changeValues);
  for (const auto& [id, material] : result->materials) {
    // A material without a donation is skipped, and what the record has for it stays.
    if (material->donation) player().museumDonations[id] = material->donation;
  }
  player().normalDonateKind = result->normalDonateKind;
}

std::vector<Ref<MuseumScript>> MuseumService::getViewableMuseumScripts() const {
  // A copy, since the erasing below must not touch the master data. It keeps the order of the
  // stories that remain.
  std::vector<Ref<MuseumScript>> stories = Master::noticeInfoManager()->museumScripts;
  std::erase_if(stories, [now = GameClock::now()](const Ref<MuseumScript>& story) {
    return !story->isViewable(player(), now);
  });
  return stories;
}

Future<MuseumViewedScript> MuseumService::viewMuseumScript(const MuseumScript& story,
                                                           const std::vector<int>& materialIds) {
  // Filed under the id in the answer, so seeing a story again replaces its earlier entry.
  return call<MuseumViewedScript>("viewMuseumScript", story.id, materialIds)
      .apply([](const MuseumViewedScript& seen) { player().museumViewedScripts[seen.id] = seen; });
}
