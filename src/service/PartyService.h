#pragma once

#include "model/guest/Guest.h"
#include "service/AbstractService.h"

/// Guests who stay in the player's room, and parties for them.
class PartyService : public AbstractService {
 public:
  QString name() const override { return "party"; }

  /// How that guest stands to the player; one whom he hasn't met begins at level 0.
  Ref<Guest> getGuestById(int id) {
    // To come: the guests are those of the party data.
    Ref<Guest>& guest = (*guests_)[id];
    if (!guest) guest = make<Guest>();
    guest->id = id;
    return guest;
  }

 private:
  PerPlayer<std::map<int, Ref<Guest>>> guests_;
};
