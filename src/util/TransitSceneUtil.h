#pragma once

#include <functional>
#include <optional>

#include "async/Future.h"
#include "model/PerRun.h"
#include "model/activity/Errand.h"
#include "model/deco/DecoLayout.h"
#include "model/player/Equipments.h"
#include "ui/toast/Toast.h"
#include "util/waiting/HandleFutureUtil.h"

class CollabInfo;
class Guest;
class GuestRoomStatus;
class LoginCampaign;
class PartyEventInfo;
class RoomContest;
class RoomSlot;
class SceneEgg;
class TravelInfo;
class UserData;
class V2018GuestInfo;
class WorkInfo;

/// The ways that lead from anywhere to the game's screens. Each entry asks whether the player may
/// go there, fetches what the screen needs under the busy screen, and tells him when that fails; he
/// then stays where he was. An entry that opens a feature's screen is defined in that feature's
/// folder.
class TransitSceneUtil {
 public:
  TransitSceneUtil() = delete;

  using ReturnCallback = std::function<void()>;

  /// Calls `open` once the start allows that: the news lead to pages before the game, too.
  static void whenAllowed(std::function<void()> open);

  // Into the game, and home.

  /// From the title, and again from each sheet of a login campaign: to the next sheet that is due,
  /// or home.
  static void startGame();
  /// The first campaign that has a stamp for the player today; null when none has.
  static Ref<LoginCampaign> dueLoginCampaign();
  /// Its stamp has failed: it isn't due again before the next boot.
  static void skipLoginCampaign(const LoginCampaign& campaign);
  /// To the opening tutorial while that lasts; else to the room that a link asks for; else to where
  /// the creature is. Back to the title while the game hasn't begun.
  static void transitHome();

  /// The game can't go on: every screen gives way to one that says so and starts the game anew.
  /// When its own rules have forbidden something, the player reads the server's words instead,
  /// unless he has (`isTold`), and gets home with an up-to-date record. What is refused again within
  /// a minute of that does start the game anew.
  static void transitErrorScene(const Error& error, bool isTold = false);
  /// With what was being done when it happened.
  static void transitErrorScene(const QString& what, const Error& error);

  // Rooms. These replace all screens.

  static void transitMyRoomScene();
  /// The player's room while the creature is away.
  static void transitNoCharaRoom();
  /// The record may be a light or an old one. Whoever is blocked by its owner is sent home.
  static void transitOtherUserRoomScene(const Ref<UserData>& userData, bool fromNadeMawari = false,
                                        bool fromRecruit = false);
  /// To the next room on a round of stroking other players' creatures.
  static void transitNademawari();
  /// The player whose room a link into the game asks for; empty for none.
  static inline PerProgram<QString> directRoomAccessId;
  /// There, or home when that can't be done. Either way the link is used up.
  static void transitDirectRoomAccess();
  /// With a callback the room has a close button, which calls it.
  static void transitGuestCharaRoomScene(const Ref<Guest>& guest, bool fromNadeMawari = false,
                                         ReturnCallback returnCallback = nullptr);

  // Jobs and outings. These replace all screens.

  static void transitWorkingScene(const Ref<WorkInfo>& info, bool isCoop);
  static void transitAirportScene();
  static void transitTravelScene();
  /// The souvenirs of an outing that has ended.
  static void transitChoiceGiftScene();
  /// An outing with a valentine guest, once more.
  static void transitMemoryTravelScene(const Ref<TravelInfo>& travel, ReturnCallback returnCallback,
                                       const Ref<V2018GuestInfo>& guest);

  // The town replaces all screens; its houses cover it.

  static void transitShopTopScene();
  static void transitShopScene();
  static void transitSozaiShopScene();
  static void transitMuseumScene();
  /// `withoutClearStack`: in place of the running screen. `buyKmoney`: on the page that sells it.
  static void transitVipshopScene(bool withoutClearStack = false, bool buyKmoney = false);
  static void transitMedalCastleScene();

  // Pages that cover the running screen.

  /// When its pictures can't be had, the player is told and goes home.
  static void transitLoginBonusScene(const Ref<LoginCampaign>& campaign);
  /// The same sheet, to look at.
  static void transitWatchLoginBonusScene(const Ref<LoginCampaign>& campaign);
  /// True when a request was sent.
  static Future<bool> transitFriendRequestMessageScene(const Ref<UserData>& target, bool isRecruit);
  /// In place of all screens; nothing while no contest runs.
  static void transitContestTopScene();
  /// Calls `open` if a contest runs for the player, and tells him why not otherwise.
  static void whenContestIsOn(std::function<void()> open);
  /// The photo that a link has asked for, if one has. Completes when the player is back.
  static Future<> pushContestDetailSceneIfNeed();
  static void transitPastContestTopScene(const Ref<RoomContest>& contest);
  /// Photos of the running contest; nothing without one.
  static void pushContestRandomWatchScene();
  /// The top page of a collaboration with another game.
  static void transitCollabTopScene(const Ref<CollabInfo>& collab);
  /// A talk in a room made of these pictures. Without clothes or music they are the player's.
  static void transitRunScriptScene(const QString& scriptUrl, const QString& wallAndFloor,
                                    const QString& table = {}, const QString& obj = {},
                                    const QString& clothes = {}, const QString& bgm = {});
  // From the Other menu and its pages.
  static void pushMyWishlistScene();
  static void pushZukanScene();
  static void pushHistoryScene();
  static void pushContestListScene(const std::vector<Ref<RoomContest>>& contests);
  static void pushSelectProfileImageScene();
  static void pushDebugLogScene();
  /// Who might come to such a room; null for the party room as it is.
  static void pushGuestCandidateScene(const Ref<GuestRoomStatus>& status);

  // Parties. These replace all screens; a null event is the present one.

  static void transitValentinePartyRoomTop(bool fromAirport = false);
  static void transitPartyRoomScene(bool invisibleCloseButton = false);
  static void transitPartyTopScene(const Ref<PartyEventInfo>& eventInfo = nullptr);
  static void transitPastPartyTopScene(const Ref<PartyEventInfo>& eventInfo = nullptr);

  // The editors of rooms replace all screens. They begin with what is given, else with the room.

  /// From level 9 on, once the player has made his first decoration.
  static void transitLayoutDecoItemScene(const std::optional<Equipments>& equipments = {},
                                         const std::optional<DecoLayout>& decoLayout = {});
  /// Back to the room without the creature, if that is still on the errand on which it was then.
  static void leaveDecoEditor(const Errand& errand);
  static void transitLayoutValentinePartyRoomScene();
  static void transitLayoutPartyRoomScene(const Ref<RoomSlot>& roomSlot,
                                          const std::optional<Equipments>& equipments = {},
                                          const std::optional<DecoLayout>& decoLayout = {});

 private:
  // The last steps of entries that decide something first.
  static void enterHome();
  static void openOpeningRoom();
  static void openVisitedRoom(bool fromNadeMawari, bool fromRecruit);
  static Future<bool> openFriendRequest(const Ref<UserData>& target, bool isRecruit);
  static void openDecoEditor(const std::optional<Equipments>& equipments,
                             const std::optional<DecoLayout>& decoLayout);

  // What entries have in common. They wait in the name of `run()`: what is still being fetched
  // opens nothing once the game starts anew.

  static inline PerRun<std::vector<int>> skippedCampaigns_;
  static inline PerRun<QString> lastRefusal_;
  static inline PerRun<double> refusalRestartsUntil_;  // by the clock of `Clock::now`
  enum class Retries : std::uint8_t { Kept, Anew };
  /// The navigation bar is dead until the loading scene hands over.
  static void replaceByLoading(SceneEgg scene, Value data = {}, Retries retries = Retries::Kept);
  /// Waits under the busy screen. A failure shows what went wrong, and a toast what couldn't be
  /// had. What comes after a minute opens nothing: by then he has been told, and may be doing
  /// something else.
  template <class T, class Open>
  static void fetchAndOpen(const Future<T>& fetch, const QString& failureToast, Open open) {
    constexpr double MostSeconds = 60;
    HandleFutureUtil::syncNormal(fetch, MostSeconds).then(run(), std::move(open), [failureToast] {
      Toast::show(failureToast, 6);
    });
  }

  /// Brings the record up to date and goes in. Fails once the player has been told why it can't.
  static Future<> visit(const Ref<UserData>& userData, bool fromNadeMawari, bool fromRecruit);
  static void enter(const Ref<UserData>& owner, bool fromNadeMawari, bool fromRecruit);
};
