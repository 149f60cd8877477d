#pragma once

#include "helper/party/PartyHelper.h"
#include "scenes/room/CharaRoomScene.h"

class EventLevelView;
class GotItemComponent;
class ItemInfoClothes;

/// What `PartyRoomLoadingScene` hands over. The whole room is in `wallAndFloor`; the rest is there
/// as far as the first mode needs it.
class PartyRoomParams : public RoomParams {
 public:
  PartyHelper::Mode mode = PartyHelper::Mode::Waiting;
  std::vector<Ref<Loader>> friendClothes, guestLoaders;
  Ref<Loader> partyNameLogo;
  Ref<Script> partyScript;
  bool invisibleCloseButton = false;
};

/// The room in which the player holds parties: one flat picture, and on it his creature, two
/// members and three guests. Its modes wait for a party, play it, show its result and share the
/// presents out; the room has what several of them show.
class PartyRoomScene : public CharaRoomScene {
 public:
  /// The own creature's id is 0.
  static constexpr int FirstMemberId = 1, FirstGuestId = 3;
  /// Who takes the place of a missing member.
  static constexpr auto HelperName = "お助けぽむる";

  PartyRoomScene();
  ~PartyRoomScene() override;

  Equipments equipments() const override;
  Ref<GuestRoomStatus> status;  // as the waiting mode found it; null while no event is on

  // For a party that starts in the open room: load first, then add.

  /// Null when it can't be had; it never fails.
  Future<Ref<Loader>> loadPartyNameLogo();
  Future<> loadFriendAndMyChara(const std::vector<Ref<ItemInfoClothes>>& friendClothes,
                                const Ref<ItemInfoClothes>& selfClothes);
  Future<> loadGuests();
  void addFriendChara();
  /// The own creature and the members.
  void setHostsVisible(bool visible);
  /// `noAdd`: they are only built.
  void createAndAddGuestChara(bool noAdd = false, bool autoScale = true);
  /// As they stand at a party: the hosts at the left, then the guests.
  void lineUp();

  /// One for each guest of the party, in their order.
  static std::vector<Ref<Loader>> createGuestLoaders();
  /// Null stands for no clothes.
  static Ref<Loader> createClothesLoader(const Ref<ItemInfoClothes>& clothes);

  std::vector<Ref<Chara>> guestCharas, friendCharas;
  Ref<Loader> partyNameLogo;  // or null

  // What the modes show.

  bool invisibleCloseButton = false;
  void showCloseButton();
  void hideCloseButton();

  /// -1 stands for the player's own value. The values count at the first call, or with
  /// `needRefresh`.
  void showEventLevelView(int displayLevel = -1, int displayExp = -1, int displayMaxExp = -1,
                          bool needRefresh = false);
  void hidePartyLevelView();

  /// The layer that a tap hides during a party.
  const Ref<Container>& hideableUiContainer();
  /// And the party's name.
  void showEndDate();
  Ref<Container> partyEndDateDisplay;
  /// Begins with the presents of those guests whom the player has seen give them.
  void showGotReward();
  Ref<GotItemComponent> gotRewardComponent;

  /// Completes when the player has closed the picture.
  Future<> startScreenShot(const QString& shareMessage);
  bool showingScreenshot = false;

 protected:
  void initialize() override;
  void finalize() override;
  void createAndAddChara() override;
  Ref<RoomMode> choiceFirstHomeMode() override;
  void onActive(const ClassInfo* previous) override;

 private:
  Ref<PartyRoomParams> partyParams() const { return data.toObject<PartyRoomParams>(); }
  void onTouchCloseButton();
  void onEndParty();
  void reloadForResult();

  bool needReload_ = false;
  Ref<TmButton> closeButton_;
  Ref<EventLevelView> levelView_;
  Ref<Object> levelComponent_;
  Ref<Container> hideableUi_;
  std::vector<Ref<Loader>> guestClips_, memberClips_;
  Ref<Loader> ownClip_;
};
