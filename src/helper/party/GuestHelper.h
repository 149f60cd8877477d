#pragma once

#include "async/Future.h"
#include "model/guest/Guest.h"
#include "platform/clip/Loader.h"
#include "script/Script.h"
#include "ui/parameter/ItemParameter.h"

class GuestLevelView;
class ItemInfoClothes;
class LoaderWrapper;

/// What the screens with guests in them share. The pictures that it gives belong to the caller.
class GuestHelper {
 public:
  GuestHelper() = delete;

  // Who.

  /// The one to whom the player talks, at a party or in the guest's own room; else null.
  static Ref<Guest> currentGuest();
  static Ref<GuestInfo> getInfo(const Guest& guest) { return guest.guestInfo(); }
  /// In the order of the table; null for each while the player's parties aren't known.
  static std::vector<Ref<Guest>> getAllGuest();
  /// He has come at least once, or is at the party. Until then his name and face are hidden.
  static bool checkFoundGuest(const Guest& guest);
  static bool checkFavoriteGuest(const Guest& guest);
  static bool checkEnableStroke(const Guest& guest) { return guest.isStrokeable(); }

  // His looks.

  /// 130 square.
  static Ref<LoaderWrapper> createIconLoaderWrapper(const Guest& guest);
  static Ref<LoaderWrapper> createIconLoaderWrapper(const GuestInfo& guestInfo);
  static Ref<Loader> createGuestLoader(const GuestInfo& guestInfo);
  /// Guests keep their own clothes on.
  static Ref<Loader> createGuestWithClothesLoader(const GuestInfo& guestInfo,
                                                  const Ref<ItemInfoClothes>&) {
    return createGuestLoader(guestInfo);
  }
  static Future<Ref<Loader>> createGuestLoaderAsFuture(const GuestInfo& guestInfo);
  static void refreshLevelView(GuestLevelView& view, const Guest& guest);

  // What his levels bring; the first is level 2.

  static GuestLevelUpBonus getLevelupBonusAsItemOrBonus(const Guest& guest, int level);
  static GuestLevelUpBonus getNextLevelupBonusAsItemOrBonus(const Guest& guest) {
    return getLevelupBonusAsItemOrBonus(guest, guest.level + 1);
  }
  static QString getLevelupBonusAsString(const Guest& guest, int level);
  static QString getNextLevelupBonusAsString(const Guest& guest) {
    return getLevelupBonusAsString(guest, guest.level + 1);
  }
  /// Completes when it has been closed.
  static Future<> showBonusDetail(const Ref<Guest>& guest, int level,
                                  const Ref<Container>& container = nullptr);

  // What guests like in a room.

  /// Each once.
  static std::vector<QString> getAllGuestParameterKey();
  /// The same, and then the theme of the event that the player looks at.
  static std::vector<QString> getDisplayParameterKey();
  /// Those of a room's totals that count in that event.
  static std::vector<ItemParameter> toKeyAndValues(const std::map<QString, int>& values,
                                                   bool withoutMainParameter = true);
  /// Takes the highest out of the list, and leaves the rest sorted.
  static std::vector<ItemParameter> extractHigherParameter(int rank,
                                                           std::vector<ItemParameter>& kvs);

  // For the developers' console.
  static inline PerProgram<int> debugGuestId = -1, debugGuestLevel = -1;
  static inline PerProgram<Ref<Script>> debugScript;  // the next guest's room plays it first
};
