#pragma once

#include "async/Future.h"
#include "model/guest/GuestGiftItem.h"
#include "model/guest/GuestRoomStatus.h"
#include "model/guest/PartyData.h"
#include "ui/parameter/ItemParameter.h"

class Chara;
class Loader;
class PartyRoomScene;
class Script;
class UserData;

/// What the screens ask about the player's parties. None is held any more, but for the developers'
/// test party. Until `loadPartyDataIfNeed` has succeeded he counts as never having held one.
class PartyHelper {
 public:
  PartyHelper() = delete;

  using Guests = std::vector<Ref<Guest>>;
  using PartyGuests = std::vector<Ref<PartyGuest>>;

  /// From level 15 on, items show what they do for a party.
  static bool isUnlockParty();
  static bool checkUnlockParty(const UserData& userData);

  // The event that the player looks at.

  static Future<Ref<PartyData>> loadPartyDataIfNeed();
  static Ref<PartyEventData> currentEventData();  // or null
  static int currentPartyLevel();
  static int currentExp();
  static int needNextLevelExp();
  /// How many of the item's parameters count in it.
  static int getParamCount(const ItemInfo& itemInfo);

  // The party room.

  enum class Mode : std::uint8_t { Waiting, Playing, GuestResult, ChoiceReward, TestPlaying };
  /// The room's mode, however the party stands.
  static inline PerProgram<std::optional<Mode>> reservedModeClass;
  static Mode getModeClass() { return reservedModeClass.value_or(Mode::Waiting); }
  static bool isPlayingParty() { return false; }
  static bool isTimeOverParty() { return false; }
  static bool isPartyScriptTest() { return reservedModeClass == Mode::TestPlaying; }

  /// An empty one while the player's parties aren't known.
  static Ref<RoomSlot> slot();
  /// Null unless it is open, or covered by another screen.
  static Ref<PartyRoomScene> partyRoomScene();
  /// The creature of the guest at that place in it; or null.
  static Ref<Chara> getGuestChara(int index);

  /// That of the party's name, or else the packaged one for any party. Without either the game ends
  /// in the error screen, and the future never settles.
  static Future<Ref<Script>> loadPartyScript();
  /// Null for a party without a name, and when it can't be had. It never fails.
  static Future<Ref<Loader>> loadPartyNameLogo();
  /// No text for a party without one.
  static QString partyName();

  // Who is at the party, in the order of their places.

  static Guests getPlayingPartyGuests();
  static PartyGuests getPlayingPartyGuestsAsPartyGuest();
  static PartyGuests getPartyGuests();  // never the test party's
  /// The two companions; null for one whose record isn't known.
  static std::array<Ref<UserData>, 2> getPlayingPartyFriends();

  static std::vector<Ref<GuestGiftItem>> getPartyGuestRewardItems();
  static int giftBagSize();

  // What a room is worth, and who might come to it.

  static std::vector<ItemParameter> toKeyAndValues(const std::map<QString, int>& values,
                                                   const QString& withoutParam = {});
  /// Takes the `rank` highest out of the list, which stays sorted, the highest first.
  static std::vector<ItemParameter> extractHigherParameter(int rank,
                                                           std::vector<ItemParameter>& parameters);

  /// Those who won't, and whom the player has met, come last.
  static Guests createGuestsByStatus(const GuestRoomStatus& status);
  static Guests availableCurrentScheduleGuests(const Ref<GuestRoomStatus>& = {}) { return {}; }
};
