#pragma once

#include "model/PerPlayer.h"
#include "model/itemInfo/ItemInfo.h"
#include "platform/clip/Loader.h"
#include "service/Services.h"
#include "service/Valentine2018Service.h"

/// What the rest of the game asks about the valentine event.
class ValentineUtil {
 public:
  ValentineUtil() = delete;

  static bool isInperiod() { return $v2018().isDuring(); }
  /// The item does something for a party room.
  static bool hasParameter(const ItemInfo& info) { return !info.getParams().empty(); }

  /// Who has come to the party that is on, or that the player looks back on; else null.
  static Ref<V2018GuestInfo>& currentGuest() {
    static auto* guest = new PerPlayer<Ref<V2018GuestInfo>>;
    return **guest;
  }
  /// His clip, which the outing's loading screen brings.
  static Ref<Loader> getGuestCharaLoader() { return nullptr; }  // To come.

  /// The atelier has made that item: a hint, if it belongs in the party room.
  static void showHelpAfterMakingIfNeed(int /*itemId*/) {}  // To come.
  /// How often he has come.
  static int getGuestCount(const V2018GuestInfo& guest) {
    const Ref<V2018>& data = $v2018().data();
    return data && data->guestCounter.contains(guest.id) ? data->guestCounter.at(guest.id) : 0;
  }
};
