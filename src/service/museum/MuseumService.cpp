#include "service/museum/MuseumService.h"

#include "model/Master.h"
#include "zel/time/GameClock.h"

Future<Ref<MuseumResult>> MuseumService::donate(const std::vector<int>& materialIds) {
  auto isGiven = [](const ChangeValues& changes) { return changes.materialNum.add < 0; };
  auto request = make<JsonRpcRequest>("donate", Master::itemInfoManager()->version, materialIds);
  return once<Ref<MuseumResult>>(
             isGiven, request,
             [=, this] { return postWithAuth<Ref<MuseumResult>>(request).apply(store); },
             [materialIds, before = player().museumDonations](const Ref<ChangeValues>& found) {
               return findDonation(found, materialIds, before);
             })
      .apply([this] { sigChangeDonations.dispatch(); });
}

Future<Ref<MuseumResult>> MuseumService::receiveBonus() {
  return call<Ref<MuseumResult>>("receiveBonus", Master::itemInfoManager()->version).apply(store);
}

Ref<MuseumResult> MuseumService::findDonation(const Ref<ChangeValues>& found,
                                              const std::vector<int>& materialIds,
                                              const Donations& before) {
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
