#include "service/museum/MuseumService.h"

#include "model/Master.h"
#include "zel/time/GameClock.h"

Future<Ref<MuseumResult>> MuseumService::donate(const std::vector<int>& materialIds) {
  return call<Ref<MuseumResult>>("donate", Master::itemInfoManager()->version, materialIds)
      .apply(store)
      .orElse([materialIds, before = player().museumDonations](const Error& error) {
        return findDonation(error, materialIds, before);
      })
      .apply([this] { sigChangeDonations.dispatch(); });
}

Future<Ref<MuseumResult>> MuseumService::receiveBonus() {
  return call<Ref<MuseumResult>>("receiveBonus", Master::itemInfoManager()->version).apply(store);
}

Result<Ref<MuseumResult>> MuseumService::findDonation(const Error& error,
                                                      const std::vector<int>& materialIds,
                                                      const Donations& before) {
  Ref<ChangeValues> found = changesFound(error);
  if (!found || found->materialNum.add >= 0) return error;
  auto result = make<MuseumResult>();
  result->changeValues = found;
  result->normalDonateKind = player().normalDonateKind;
  const Donations& all = player().museumDonations;
  for (int id : materialIds) {
    auto now = all.find(id), old = before.find(id);
    if (now == all.end() || result->materials.contains(id)) continue;
    auto material = result->materials[id] = make<MuseumMaterialResult>();
    material->donation = now->second;
    for (int bonus : now->second->receivedBonus) {
      bool isNew =
          old == before.end() || std::ranges::count(old->second->receivedBonus, bonus) == 0;
      if (isNew) material->bonusIds.push_back(bonus);
    }
  }
  return result;
}

void MuseumService::store(const Ref<MuseumResult>& result) {
  applyChanges(result->changeValues);
  for (const auto& [id, material] : result->materials) {
    if (material->donation) player().museumDonations[id] = material->donation;
  }
  player().normalDonateKind = result->normalDonateKind;
}

std::vector<Ref<MuseumScript>> MuseumService::getViewableMuseumScripts() const {
  std::vector<Ref<MuseumScript>> stories = Master::noticeInfoManager()->museumScripts;
  std::erase_if(stories, [now = GameClock::now()](const Ref<MuseumScript>& story) {
    return !story->isViewable(player(), now);
  });
  return stories;
}

Future<MuseumViewedScript> MuseumService::viewMuseumScript(const MuseumScript& story,
                                                           const std::vector<int>& materialIds) {
  return call<MuseumViewedScript>("viewMuseumScript", story.id, materialIds)
      .apply([](const MuseumViewedScript& seen) { player().museumViewedScripts[seen.id] = seen; });
}
