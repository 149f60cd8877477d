#pragma once

#include "model/itemInfo/ItemInfoRecipe.h"

class CertInfo;
class Shop;

/// How the player can come by an item that counts in a party: from the shop, else from the atelier,
/// else with a certificate.
struct PartyItemSource {
  enum class Way : std::uint8_t { None, Shop, Atelier, Cert };

  QString howTo = "不明";
  QString priceLabel = {}, price = {}, rankLabel = {}, rank = {};
  QString alert = {};   // it can be had right now
  Way way = Way::None;  // whose button shows
  bool isOpen = false;  // and works
  Ref<ItemInfoRecipe> recipe = nullptr;
  Ref<CertInfo> cert = nullptr;

  /// Without today's shop nothing counts as in stock.
  static PartyItemSource of(const ItemInfo& info, bool isOwned, const Ref<Shop>& shop);
};
