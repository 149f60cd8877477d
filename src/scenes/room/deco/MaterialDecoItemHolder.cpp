/*
 * Turns the viewer's museum donations into items whose count is the donation's decoPlaceNum;
 * items() asks get() for each donation, so both leave out those with zero or less.
 */
#include "scenes/room/deco/MaterialDecoItemHolder.h"

#include "model/museum/Museum.h"
#include "model/player/UserData.h"

std::vector<Ref<Item>> MaterialDecoItemHolder::items() {
  std::vector<Ref<Item>> placeable;
  for (const auto& [id, donation] : UserData::viewer()->museumDonations) {
    if (Ref<Item> item = get(id)) placeable.push_back(item);
  }
  return placeable;
}

Ref<Item> MaterialDecoItemHolder::get(int id) {
  const auto& donations = UserData::viewer()->museumDonations;
  auto found = donations.find(id);
  if (found == donations.end() || found->second->decoPlaceNum <= 0) return nullptr;
  return Item::create(id, found->second->decoPlaceNum);
}
