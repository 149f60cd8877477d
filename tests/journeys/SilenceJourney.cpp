/*
 * Holds back the files at one address at a time while the player goes somewhere that needs them,
 * and checks that he gets on within a bounded time. A test starts a player and hands Places to
 * playAt(), which slows the file, runs ask, polls canGoOn and lets the server behave again. Places
 * within a test share one running game, so the scene, cache and player data left by one are where
 * the next begins. That is why the tests let the room rest between places, and clear the cache
 * before files that may be loaded already.
 */
#include "helper/item/ItemInfoUtil.h"
#include "helper/party/PartyHelper.h"
#include "helper/reward/AchiveCertSignal.h"
#include "model/Master.h"
#include "model/guest/PartyEventInfoLocator.h"
#include "model/guest/PartyManager.h"
#include "model/itemInfo/ItemInfoFood.h"
#include "model/player/UserData.h"
#include "scenes/common/LoadingBaseScene.h"
#include "scenes/deco/AdvanceLayoutDecoItemScene.h"
#include "scenes/fourkoma/FourkomaScene.h"
#include "scenes/guest/GuestCharaRoomScene.h"
#include "scenes/guest/event/PastPartyTopScene.h"
#include "scenes/home/MyRoomScene.h"
#include "scenes/museum/MuseumScriptLoadingScene.h"
#include "scenes/party/room/PartyRoomScene.h"
#include "scenes/shop/ShopScene.h"
#include "scenes/travel/airport/AirPortScene.h"
#include "scenes/travel/gift/ChoiceGiftScene.h"
#include "scenes/travel/outing/MemoryTravelScene.h"
#include "scenes/valentine/room/ValentinePartyRoomTopScene.h"
#include "scenes/visit/OtherUserRoomScene.h"
#include "scenes/work/WorkingScene.h"
#include "script/Script.h"
#include "script/ScriptRuntime.h"
#include "service/CacheService.h"
#include "service/Services.h"
#include "service/UserDataService.h"
#include "service/activity/WorkService.h"
#include "support/Grid.h"
#include "support/Habits.h"
#include "util/TransitSceneUtil.h"
#include "util/waiting/LoadingIcon.h"
#include "zel/display/LoadingIconWithDark.h"

namespace {

/// Files of which neither of their two hosts sends a byte.
struct SilenceJourney : Habits {
  // A name for the failure trace, the file to hold back, how to get there, and how to tell that
  // the player is free again. Since ask runs inside playAt(), it may capture locals of the test by
  // reference.
  struct Place {
    const char* name;
    const char* file;  // a part of its address
    std::function<void()> ask;
    std::function<bool()> canGoOn;
  };

  /// He is never stuck for longer than two hosts may take, sees that something loads, and nothing
  /// opens once he can go on.
  void playAt(const Place& place) {
    // Counted in rounds of one second, the first check being half a second after ask. If the place
    // opens 20.2 seconds after it was asked for, the check at 20.5 seconds finds it with stuck at
    // 20, which passes.
    constexpr int Longest = 21;
    SCOPED_TRACE(place.name);
    // This must come before ask, or the request could be answered before it is slowed.
    standIn.slow(1000, place.file);
    place.ask();
    pass(0.5s);
    // Guards the test itself: if the player can go on at once, the file was never needed here or
    // came from a cache, and the rest would prove nothing.
    EXPECT_FALSE(place.canGoOn()) << "it doesn't wait for the file";
    int stuck = 0, unexplained = 0;
    // Runs to twice the limit, so that a place which is merely slow reports its real number, such
    // as 25, and one that never opens ends at 42 instead of hanging the test.
    for (; stuck < 2 * Longest && !place.canGoOn(); ++stuck) {
      // Each round adds 1 if no sign of loading is on screen. One such round is forgiven below,
      // for example the moment before an icon appears; a second one fails the test.
      unexplained += !LoadingIconWithDark::isShowing() && !LoadingIcon::isShown() &&
                     !shows("loading") && !isAt<LoadingBaseScene>();
      pass(1s);
    }
    // A failed EXPECT doesn't leave the function, so the boxes are still closed and the server
    // still behaves for the next place.
    EXPECT_LE(stuck, Longest) << pictureOfFailure().toStdString();
    EXPECT_LE(unexplained, 1);
    closeBoxes();
    // Taken after the boxes are closed, so a change of scene caused by an OK isn't mistaken for a
    // page that opens late.
    Ref<Scene> scene = Director::runningScene();
    // Long enough for anything still waiting on the file to give up or finish. If that opened a
    // page, the running scene would differ from the one remembered.
    skip(3min);
    pass(1s);
    EXPECT_EQ(Director::runningScene(), scene);
    standIn.behave();
  }
  // Several boxes may follow one another, so it taps until no OK is left, settling each time to
  // let the next one appear.
  void closeBoxes() {
    while (canTap("OK")) {
      tap("OK");
      settle();
    }
  }
  // The pointer is captured, not the text, so the target has to outlive the returned function, as
  // string literals do.
  std::function<bool()> sees(const char* target) {
    return [=, this] { return canTap(target); };
  }
  // Being static, it needs no object and can stand as canGoOn by its bare name.
  template <class T>
  static bool isAt() {
    return bool(Director::runningScene().as<T>());
  }
};

TEST_F(SilenceJourney, HoldsNobodyAtHome) {
  startAs("veteran", {.with = "{'hungry': 10, 'items': 'やきいも×1 むぎわらぼうし×1'}"});
  rest();
  // Starting the game may have loaded the table already. Without this the request would not reach
  // the server, and the first check in playAt() would fail.
  $cache().deleteCaches();
  playAt({"his table", "table/stump", [] { TransitSceneUtil::transitHome(); }, isAt<MyRoomScene>});
  rest();
  playAt({"a meal", "/script/eat/",
          [this] {
            choose("btnFood");
            chooseIn(*this, 5);
            tap("btnChange");
          },
          sees("OK")});
  rest();
  playAt({"a hat to try on", "/item/",
          [this] {
            choose("btnItem");
            tap("btnNormal");
            reach<SelectItemBaseScene>();
            tap("tabClothes");
            chooseIn(*this, 1001);
            tap("btnChange");
          },
          sees("OK")});
  rest();
  playAt({"friends in a talk", "/item/",
          [] {
            home()->runScript(
                *Script::createFromString("add_friend_chara\t140\t370\t360\t370\nend"));
          },
          [] { return rests(); }});
  // The player is free once the script has ended or the room rests, whichever is seen first.
  playAt({"a talk's music", "/item/bgm/",
          [] { home()->runScript(*Script::createFromString("bgm_play\t/item/bgm/none.mp3\nend")); },
          [] { return !home()->scriptRuntime->isRunning() || rests(); }});
  rest();
  playAt({"a certificate's talk", "/script/cert/",
          [] {
            // The script's name has to be in place before the signal is dispatched, as the talk is
            // what this place waits for.
            UserData::viewer()->scripts = {"first_cert"};
            AchiveCertSignal::instance().dispatch({});
          },
          [] { return rests(); }});
  // Removed again so that the next place meets the certificate without this talk.
  UserData::viewer()->scripts.clear();
  rest();
  playAt({"a certificate", "/cert/",
          [this] {
            player.change("{'own': {'counter': {'strokeSelf': 3000}}}");
            $userData().eat(
                Master::getItemInfoById(ItemInfoUtil::ITEM_ID_DEFAULT_FOOD).as<ItemInfoFood>());
            // The certificate follows only from the answer to eat(). Waiting for the dark icon
            // makes playAt() start its half second when loading is under way, not while that
            // answer is still due.
            until([] { return LoadingIconWithDark::isShowing(); });
          },
          sees("OK")});
}

TEST_F(SilenceJourney, OpensNoPageLate) {
  // The date fits the valentine's room at the end, and the talk id gives guest 1 something to say
  // in his room.
  startAs("veteran", {.with = "{'own': {'party': {'guests': {'1': {'talkIds': [2]}}}}}",
                      .date = "2025-02-14 12:00"});
  rest();
  auto page = push<Scene>();
  const auto& campaigns = *Master::campaignManager();
  Ref<PartyEventInfo> party = Master::partyManager()->getEventInfoById(0);
  playAt({"a login card", "/ui/login_bonus/",
          [&] { TransitSceneUtil::transitWatchLoginBonusScene(campaigns.loginCampaigns.front()); },
          sees("OK")});
  playAt({"a collaboration", "/collab/",
          [&] { TransitSceneUtil::transitCollabTopScene(campaigns.collabList.front()); },
          sees("OK")});
  playAt({"a past party", "/ui/party/", [&] { TransitSceneUtil::transitPastPartyTopScene(party); },
          sees("OK")});
  playAt({"a past contest", "/ui/room_contest/",
          [&] { TransitSceneUtil::transitPastContestTopScene(campaigns.roomContests.front()); },
          sees("btnClose")});
  playAt({"the shop's music", "/item/bgm/", [] { TransitSceneUtil::transitShopScene(); },
          isAt<ShopScene>});
  playAt({"the airport's party room", "/item/", [] { TransitSceneUtil::transitAirportScene(); },
          isAt<AirPortScene>});
  // PartyHelper::currentEventData() is used by the next place, so the party has to be chosen
  // before its ask runs.
  PartyEventInfoLocator::setTargetEventInfo(party);
  playAt({"a guest's talk", "levelup",
          [&] {
            TransitSceneUtil::transitGuestCharaRoomScene(
                PartyHelper::currentEventData()->getGuestById(1));
            // The room itself must open first; what is held back here is the talk inside it, and
            // btnShop shows that the talk no longer blocks the room.
            reach<GuestCharaRoomScene>();
          },
          sees("btnShop")});
  // Walls seen in earlier places could otherwise come from the cache, and nothing would wait.
  $cache().deleteCaches();
  playAt({"the valentine's room", "/item/wall/",
          [] { TransitSceneUtil::transitValentinePartyRoomTop(); },
          isAt<ValentinePartyRoomTopScene>});
}

TEST_F(SilenceJourney, KeepsNoRoomShut) {
  startAs("veteran");
  rest();
  $cache().deleteCaches();
  // Returns the ask for a visit. The id is copied into it, and the room opens only after the
  // owner's data has arrived.
  auto visit = [](const char* id) {
    return [id] {
      $userData().getOther(id).then(&$userData(), [](const Ref<UserData>& owner) {
        TransitSceneUtil::transitOtherUserRoomScene(owner);
      });
    };
  };
  playAt({"the case of two materials", "/case/glass", visit("minato"), isAt<OtherUserRoomScene>});
  $cache().deleteCaches();
  playAt({"a material in two cases", "/icon/",
          [] {
            $userData().getOther("minato").then(&$userData(), [](const Ref<UserData>& owner) {
              // Reduces the layer to materials that share one picture: items 7, 8 and 9 become 7,
              // 7 and 7, so several cases wait for the same file. An empty layer never enters the
              // loop, so front() isn't called on it.
              DecoLayout::Layer& layer = owner->decoLayout.smallObjFrontPlacements;
              std::erase_if(layer, [](const DecoPlacement& one) { return !one.isMaterial(); });
              for (DecoPlacement& one : layer) one.itemInfoId = layer.front().itemInfoId;
              TransitSceneUtil::transitOtherUserRoomScene(owner);
            });
          },
          isAt<OtherUserRoomScene>});
  playAt({"a friend's table", "/item/table/", visit("yui"), isAt<OtherUserRoomScene>});
  playAt({"a friend himself", "/item/chara/", visit("haruto"), isAt<OtherUserRoomScene>});

  // Opened with the server behaving, so that the guests visited below belong to a chosen party.
  TransitSceneUtil::transitPastPartyTopScene(Master::partyManager()->getEventInfoById(0));
  reach<PastPartyTopScene>();
  // The guest is looked up when ask runs, not when the Place is built.
  auto visitGuest = [](int id) {
    return [id] {
      TransitSceneUtil::transitGuestCharaRoomScene(
          PartyHelper::currentEventData()->getGuestById(id), false, [] {});
    };
  };
  playAt({"a guest", "chara/guest_", visitGuest(1), isAt<GuestCharaRoomScene>});
  playAt({"his invitation", "room_invite", visitGuest(0), isAt<GuestCharaRoomScene>});
  playAt({"the party room", "/item/wall/", [] { TransitSceneUtil::transitPartyRoomScene(); },
          isAt<PartyRoomScene>});
  playAt({"the editor", "/item/floor/", [] { TransitSceneUtil::transitLayoutDecoItemScene(); },
          isAt<AdvanceLayoutDecoItemScene>});
}

TEST_F(SilenceJourney, HoldsNobodyElsewhere) {
  startAs("veteran");
  rest();
  playAt({"an outing", "_wide",
          [] {
            TransitSceneUtil::transitMemoryTravelScene(
                Master::getTravelInfoById(1), [] {}, nullptr);
          },
          isAt<MemoryTravelScene>});
  playAt({"a story", "/script/museum/",
          [this] { push<MuseumScriptLoadingScene>(Master::getMuseumScriptById(1)); }, sees("OK")});
  playAt({"an anniversary's talk", "/script/resources/",
          [] { TransitSceneUtil::transitRunScriptScene("/script/none.tlk", "app10th_bg"); },
          sees("OK")});
  playAt({"the day's comic", "/get_fourkoma", [this] { push<FourkomaScene>(); }, sees("OK")});
  playAt({"a photo", "/cdn/contest/",
          [this] {
            TransitSceneUtil::pushContestRandomWatchScene();
            // The contest has to be open and past its first prompt before the tap that asks for
            // the photo.
            see("タップしてつぎへ");
            pass(1s);
            tapAt({480, 20});
          },
          sees("btnSkip")});
  // The souvenir page needs an outing to have come from. It is taken back afterwards, so the
  // airport finds a player who isn't travelling.
  UserData::viewer()->travel.travelInfoId = 2;
  playAt({"the souvenirs", "_wide", [] { TransitSceneUtil::transitChoiceGiftScene(); },
          isAt<ChoiceGiftScene>});
  UserData::viewer()->travel.travelInfoId = TravelInfo::ID_NO_TRAVEL;
  $cache().deleteCaches();
  playAt({"his clothes at the airport", "/item/chara/",
          [] { TransitSceneUtil::transitAirportScene(); }, isAt<AirPortScene>});
  playAt({"a job", "/work_anime/",
          [] {
            $work().startWork(*Master::getWorkInfoById(2)).then(&$work(), [] {
              // With the job just started, the way home is expected to end in WorkingScene instead
              // of the room.
              TransitSceneUtil::transitHome();
            });
          },
          isAt<WorkingScene>});
}

}  // namespace
