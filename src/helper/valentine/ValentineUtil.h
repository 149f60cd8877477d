#pragma once

#include "model/PerPlayer.h"
#include "model/Travel.h"
#include "model/itemInfo/ItemInfo.h"
#include "platform/clip/Loader.h"
#include "platform/text/Text.h"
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
  static Ref<Loader>& guestLoader() {
    static auto* clip = new PerPlayer<Ref<Loader>>;
    return **clip;
  }
  /// A copy of it, for one character.
  static Ref<Loader> getGuestCharaLoader() {
    return guestLoader() ? guestLoader()->clone() : nullptr;
  }

  static bool isPartyTravel(const TravelInfo& info) {
    return info.id == TravelInfo::ID_V2018_TRAVEL;
  }
  /// The name of a destination; the party's with the player's level there.
  static QString nameWithLevel(const TravelInfo& info) {
    const Ref<V2018>& data = $v2018().data();
    return isPartyTravel(info) && data ? info.name + "LV" + QString::number(data->level)
                                       : info.name;
  }
  /// Writes the player's level there into the view's "tfLevel".
  static void refreshValentineLevelView(Container& view) {  // To come: its gauge.
    if (auto data = $v2018().data())
      view.find<Text>("tfLevel")->setText(QString::number(data->level));
  }
  // These throw until the event's data have been loaded.
  static const Equipments& partyRoomEquipments() { return $v2018().data()->equipments; }
  static const DecoLayout& partyRoomDecoLayout() { return $v2018().data()->decoLayout; }

  /// The atelier has made that item: a hint, if it belongs in the party room.
  static void showHelpAfterMakingIfNeed(int /*itemId*/) {}  // To come.
  /// How often he has come.
  static int getGuestCount(const V2018GuestInfo& guest) {
    const Ref<V2018>& data = $v2018().data();
    return data && data->guestCounter.contains(guest.id) ? data->guestCounter.at(guest.id) : 0;
  }
};
