#pragma once

#include "model/guest/PartyEventInfoLocator.h"

class CertInfo;

/// What the screens ask about the party event that the player looks at, the target
/// (`PartyEventInfoLocator`). Without one there is nothing: no guests, no parameters, level 1.
class PartyEventUtil {
 public:
  PartyEventUtil() = delete;

  // Guests.

  static int guestTotalNum();
  /// Those who have come at least once.
  static int foundGuestNum();
  static bool doneCompleteGuest() { return guestTotalNum() <= foundGuestNum(); }
  static int getVisitCountDuringEvent(int guestId);
  /// All, or those who like that parameter.
  static std::vector<Ref<GuestInfo>> getEventGuests(const QString& parameter = {});
  /// What he gives in this event alone.
  static std::vector<Ref<GuestReward>> getEventGuestReward(const GuestInfo& info);
  /// The lowest grade of satisfaction at which it is given; -1 for never.
  static int calcDropStatisfied(const GuestReward& reward);

  // Items.

  /// The things to collect, each with the number that the player has. The same for every event.
  static std::vector<Ref<Item>> getEventItems(bool includeLocked = false);
  static bool doneCompleteItem();
  /// The player's own records of those with the theme that he could make now.
  static std::vector<Ref<Item>> getMakableEventItems();
  /// The event recommends it, and he has none.
  static bool checkRecommend(int itemId);
  static bool enableAtPartyRoom(const ItemInfo& itemInfo);
  /// `isFriend`: for clothes that a companion wears.
  static int getNeedEventLevelForUseItem(const ItemInfo& itemInfo, bool isFriend = false);

  // Parameters.

  /// The theme; no text without a target.
  static QString targetEventParam();
  /// Those that count, the theme first.
  static std::vector<QString> getValidParameters(const Ref<PartyEventInfo>& event = {});
  /// -1 when no level brings it.
  static int getParameterUnlockLevel(const QString& paramKey);
  /// That of the item's which comes last; no text when it has none.
  static QString getParameterKey(const ItemInfo& itemInfo);

  // Certificates.

  static bool doneCompleteCerts();
  /// One for meeting guests, or else the nearest one for a guest's level, or null.
  static Ref<CertInfo> getNextReccomendCert();

  // While an event is on, these two are its guests and can't be visited as neighbours.
  static bool enableAccessNormalTekiRoom();
  static bool enableAccessNormalKurageRoom();
};
