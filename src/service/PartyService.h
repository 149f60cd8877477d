#pragma once

#include "model/guest/GuestRoomStatus.h"
#include "model/guest/PartyData.h"
#include "service/AbstractService.h"
#include "service/RecentAnswer.h"

class ItemInfoEquipment;

/// The player's parties and their guests. Parties are no longer held; he still looks back on past
/// events, and visits their guests in their own rooms.
///
/// A `PartyResult` is applied neither to `data` nor to the player's record, unless its call says
/// so.
class PartyService : public AbstractService {
 public:
  using Outcome = Future<Ref<PartyResult>>;
  using Guests = std::vector<Ref<Guest>>;

  QString name() const override { return "party"; }

  Future<Ref<PartyData>> getData() { return data_.get(); }
  /// Null until then; all that follows bears that, and answers null, false or nothing.
  Ref<PartyData> data() const { return data_.last().value_or(nullptr); }
  void setData(const Ref<PartyData>& data) { data_.set(data); }
  Ref<PartyEventData> currentEventData() const;

  bool getFlag(int flagId) const;
  Future<> setFlag(int flagId);

  // Guests.

  Ref<GuestInfo> getGuestInfoById(int id) const { return GuestInfo::getGuestById(id); }
  Ref<Guest> getGuestById(int id) const;
  /// Those of level 3 and more who aren't on their way to the party.
  Guests getVisitableGuests() const;
  Guests getStrokeableGuests() const { return {}; }

  Outcome stroke(int guestId);
  Outcome present(int guestId);
  Future<Ref<Guest>> addFavorite(int guestId) { return changeFavorite("addFavorite", guestId); }
  Future<Ref<Guest>> removeFavorite(int guestId) {
    return changeFavorite("removeFavorite", guestId);
  }
  /// Puts it into the guest's own room.
  Future<> guestEquip(int guestId, const Ref<ItemInfoEquipment>& item);

  // What guests have to say.

  /// The levels that he has reached and not yet talked about.
  std::vector<int> getLevelUpTalkScripts(int guestId) const;
  bool isExistsFirstVisitTalk(int guestId) const;
  bool isExistsInviteRoomTalk(int guestId) const;
  Guests getNeedFirstVisitTalkGuests() const { return withTalk(Guest::TALK_ID_FIRST_VISIT); }
  Guests getNeedInviteRoomTalkGuests() const { return withTalk(Guest::TALK_ID_ROOM_INVITE); }

  Future<> completeLevelUpTalk(int guestId, int level) { return completeTalk(guestId, level); }
  Future<> completeFirstVisitTalk(int guestId) {
    return completeTalk(guestId, Guest::TALK_ID_FIRST_VISIT);
  }
  Future<> completeInviteRoomTalk(int guestId) {
    return completeTalk(guestId, Guest::TALK_ID_ROOM_INVITE);
  }
  Future<> completeWishScript(int guestId);

  // The party room.

  /// Presents are chosen by their places among those of all guests, in their order; -1 for none.
  /// These two apply their changes to the player's record, and to the room's guests and bag.
  Outcome completeParty(const std::vector<int>& selfGiftIndexes, int friend1GiftIndex,
                        int friend2GiftIndex);
  Outcome expandGiftBagSize();
  Outcome cleaningByKmoney();
  Outcome cleaningByTolmi();
  int calcCleaningKmoney() const { return 30; }

  // A room is weighed and kept for the event that is on, and there never is one.
  Ref<GuestRoomStatus> calcRoomStatus(const Equipments&, const DecoLayout&,
                                      const Ref<UserData>& /*friend1*/ = {},
                                      const Ref<UserData>& /*friend2*/ = {},
                                      const Ref<ItemInfo>& /*selfClothes*/ = {}) const {
    return nullptr;
  }
  void updateLayout(const Equipments&, const DecoLayout&) {}
  Signal<const Ref<PartyData>&> sigEndParty;

  // The tutorial.

  bool isInStartPartyTutorial() const { return isAtStep(PartyEventData::StartedParty); }
  bool isInCompletePartyTutorial() const { return isAtStep(PartyEventData::CompletedParty); }
  bool isInAddItemTutorial() const { return isAtStep(PartyEventData::AddedItem); }
  bool isInStartMakeItemTutorial() const { return isAtStep(PartyEventData::StartedMakeItem); }
  bool isInCompleteMakeItemTutorial() const { return isAtStep(PartyEventData::CompletedMakeItem); }
  bool isInLayoutTutorial() const { return isAtStep(PartyEventData::LaidOutRoom); }
  bool isInLastMessage() const;
  bool isTutorialItemAdded() const;
  bool isCompleteTutorial() const;

  Outcome addTutorialRecipeItems();
  Changes addTutorialItems();
  Changes completeTutorial();
  Changes skipTutorial();

 private:
  Future<Ref<Guest>> changeFavorite(const QString& method, int guestId);
  Future<> completeTalk(int guestId, int talkId);
  Guests withTalk(int talkId) const;
  bool isAtStep(PartyEventData::Flag step) const;
  Future<Ref<PartyData>> fetchData();

  RecentAnswer<Ref<PartyData>> data_{[this] { return fetchData(); }};
};
