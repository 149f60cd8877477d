#pragma once

#include <functional>

#include "model/activity/Travel.h"
#include "model/itemInfo/ItemInfo.h"
#include "model/player/PerPlayer.h"
#include "platform/clip/Loader.h"
#include "service/Services.h"
#include "service/Valentine2018Service.h"
#include "ui/parameter/ItemParameter.h"
#include "zel/core/PopCallback.h"

/// What the rest of the game asks about the valentine event, and what its screens share.
class ValentineUtil {
 public:
  ValentineUtil() = delete;

  static bool isInperiod() { return $v2018().isDuring(); }
  /// At once when the event's tables and the player's part in it are there. Otherwise they are
  /// fetched under the busy screen first; without them he is told, and nothing opens.
  static void openWhenLoaded(std::function<void()> open);

  // The level.

  /// 1 until the player's data have come.
  static int level() { return $v2018().data() ? $v2018().data()->level : 1; }
  /// Fills the parts "ctfLevel", "ctfLevelMeter" and "meterLevel" of any view.
  static void refreshValentineLevelView(Container& view);

  // Items.

  /// What the atelier makes for the event.
  static const std::vector<int> VALENTINE_ITEM_IDS;
  /// The item does something for a party room.
  static bool hasParameter(const ItemInfo& info) { return !info.getParams().empty(); }
  /// Of its parameters, the one that opens last; empty without any.
  static QString getParameterKey(const ItemInfo& info);
  static int getNeedValentineLevelForUseItem(const ItemInfo& info) {
    return ItemParameter::getUnlockLevel(getParameterKey(info));
  }
  static bool checkLockedItem(const ItemInfo& info) {
    return getNeedValentineLevelForUseItem(info) > level();
  }
  /// Those with a parameter of which he has at least so many.
  static std::vector<Ref<Item>> getHaveUsableItemsAsArray(const std::vector<Ref<ItemInfo>>& infos,
                                                          int num = 1);
  /// How many of `VALENTINE_ITEM_IDS` he has.
  static int getMakeItemTotalNums();
  /// The atelier has made that item: a hint, if it belongs in the party room.
  static void showHelpAfterMakingIfNeed(int itemId);
  /// He has just begun, or has placed no more than half of what he has made.
  static bool needsHelpAfterMaking(int made, int placed) {
    return made == 1 || (made <= 6 && placed * 2 <= made);
  }

  // The party room as it was saved. These throw until the event's data have been loaded.

  static const Equipments& partyRoomEquipments() { return $v2018().data()->equipments; }
  static const DecoLayout& partyRoomDecoLayout() { return $v2018().data()->decoLayout; }
  static Ref<V2018RoomStatus> partyRoomStatus() {
    return $v2018().calcRoomStatus(partyRoomEquipments(), partyRoomDecoLayout());
  }

  /// A room's totals, each with the part that its bonuses add.
  static std::vector<ItemParameter> toKeyAndValues(const std::map<QString, int>& boosted,
                                                   const std::map<QString, int>& raw,
                                                   bool skipValentine = true);
  /// The four highest beside the valentine points, the highest first.
  static std::vector<ItemParameter> strongestParameters(const V2018RoomStatus& status);

  // The party.

  static Ref<TravelInfo> partyTravelInfo();
  static bool isPartyTravel(const TravelInfo& info) {
    return info.id == TravelInfo::ID_V2018_TRAVEL;
  }
  /// The name of a destination; the party's with the player's level there.
  static QString nameWithLevel(const TravelInfo& info) {
    return isPartyTravel(info) && $v2018().data() ? info.name + "LV" + QString::number(level())
                                                  : info.name;
  }
  /// Pushes the list of its souvenirs at that level. `onClosed` hears when it has gone.
  static void transitPartyGiftListScene(int atLevel = level(), PopCallback onClosed = {});
  /// An outing's changes are those of a party.
  static bool isContainsValentineValues(const ChangeValues& changes);

  // Guests.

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

  /// How often he has come.
  static int getGuestCount(const V2018GuestInfo& guest);
  /// From so many valentine points on he may come; none when he never does.
  static std::optional<int> getMinValentinePoint(const V2018GuestInfo& guest);
  static int guestTotalNum() { return int($v2018().master()->guests.size()); }
  static int foundGuestNum();
};
