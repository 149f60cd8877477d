#include "service/museum/MuseumService.h"

#include "model/Master.h"
#include "zel/time/GameClock.h"

Future<Ref<MuseumResult>> MuseumService::donate(const std::vector<int>& materialIds) {
  auto request = make<JsonRpcRequest>("donate", Master::itemInfoManager()->version, materialIds);
  return once<Ref<MuseumResult>>(
             hasSpent(materialIds), request,
             [=, this] { return postWithAuth<Ref<MuseumResult>>(request).apply(store); },
             [before = player().museumDonations](const Ref<ChangeValues>& found) {
               return resultSince(before, found);
             })
      .apply([this] { sigChangeDonations.dispatch(); });
}

Future<Ref<MuseumResult>> MuseumService::receiveBonus() {
  auto request = make<JsonRpcRequest>("receiveBonus", Master::itemInfoManager()->version);
  auto find = [before = player().museumDonations](const Ref<ChangeValues>& found) {
    return resultSince(before, found);
  };
  return once<Ref<MuseumResult>>(
      [find](const ChangeValues&) { return find(nullptr)->hasBonus(); }, request,
      [=, this] { return postWithAuth<Ref<MuseumResult>>(request).apply(store); }, find);
}

Ref<MuseumResult> MuseumService::resultSince(const Donations& before,
                                             const Ref<ChangeValues>& found) {
  auto result = make<MuseumResult>();
  result->changeValues = found;
  result->normalDonateKind = player().normalDonateKind;
  for (const auto& [id, donation] : player().museumDonations) {
    auto known = before.find(id);
    auto old = known == before.end() ? make<MuseumDonation>() : known->second;
    if (donation->num == old->num && donation->receivedBonus == old->receivedBonus) continue;
    auto material = result->materials[id] = make<MuseumMaterialResult>();
    material->donation = donation;
    std::ranges::copy_if(
        donation->receivedBonus, std::back_inserter(material->bonusIds),
        [&](int bonus) { return std::ranges::count(old->receivedBonus, bonus) == 0; });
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
  // The hall tells it three times by itself.
  return QuorbiRpc::call<MuseumViewedScript>("viewMuseumScript", story.id, materialIds)
      .apply([](const MuseumViewedScript& seen) { player().museumViewedScripts[seen.id] = seen; });
}
