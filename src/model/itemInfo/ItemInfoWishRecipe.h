#pragma once

#include "model/itemInfo/ItemInfoRecipe.h"

class Guest;
class GuestInfo;

/// A recipe that was made for a wish: never in season, and wanted by no guest.
class ItemInfoWishRecipe : public ItemInfoRecipe {
 public:
  bool isDuring(const QDateTime&) const override { return false; }
  std::vector<Ref<Guest>> getWantsGuests() const { return {}; }
  std::vector<Ref<GuestInfo>> getWantsGuestInfos() const { return {}; }
};
