/*
 * Sends a prepared player on a random walk through the game, with a seed to decide how he begins.
 * The detours are named shortcuts to places that a walk seldom reaches, and favourites can call on
 * them by name. Each row of Outsets joins a player with changes to his record, a favourite, a span
 * of dates and rules for the server. setOut picks the row by the seed, draws the date and device
 * from a generator, and hands it all to wanderAs. Three tests take fixed seeds, and a disabled one
 * reads its seed and length from the environment.
 */
#include "helper/system/ReviewHelper.h"
#include "model/ClientConfig.h"
#include "model/Master.h"
#include "model/player/ClientStatus.h"
#include "scenes/etc/GiftCodeScene.h"
#include "scenes/etc/PastEventListScene.h"
#include "scenes/etc/about/AboutCharaScene.h"
#include "scenes/etc/names/EditNameScene.h"
#include "scenes/etc/settings/ConfigActionRestrictionScene.h"
#include "scenes/social/SearchFriendByNameScene.h"
#include "support/Detour.h"
#include "support/Wanderer.h"
#include "util/TransitSceneUtil.h"

namespace {

// What no feature owns, and what seldom comes up by itself.
const Detour toRating("rating", [] { ReviewHelper::showInduceDialog(); });
const Detour toError("error",
                     [] { TransitSceneUtil::transitErrorScene(Error("部屋がありません")); });
// Prepared players have read it. It comes at the next start, where such ads are on.
const Detour toAdExplanation("the ad explained anew", [] {
  ClientStatus::instance().setFlag(ClientFlagId::DONE_EXPLAIN_AD, false);
  ClientStatus::instance().save();
  ClientConfig::instance().debugForceUpdateAppOpenAdExpire();
});

// What lies at the far end of long lists.
template <class Page>
void openPage() {
  // The page is made without arguments, so scenes that need data, such as the list of past events,
  // have their own lambda below.
  Director::pushScene(make<Page>());
}
const Detour toCharacters("characters", openPage<AboutCharaScene>);
const Detour toGiftCode("present code", openPage<GiftCodeScene>);
const Detour toRestrictions("settings of restrictions", openPage<ConfigActionRestrictionScene>);
const Detour toUserName("settings of his name", openPage<EditUserNameScene>);
const Detour toPomulName("settings of its name", openPage<EditPomulNameScene>);
const Detour toSearch("search by name", openPage<SearchFriendByNameScene>);
const Detour toPastContests("past contests", [] {
  auto contests = Master::getPastContests();
  // With no past contest the detour opens nothing and leaves him where he is.
  if (!contests.empty()) TransitSceneUtil::pushContestListScene(contests);
});
const Detour toPastEvents("past events", [] {
  // The events are handed to the callback, so the scene is pushed from there and not right after
  // the request.
  Detour::openAfter(PastEvent::getPastEvents(), [](const std::vector<PastEvent>& events) {
    if (!events.empty()) Director::pushScene(make<PastEventListScene>(events));
  });
});

/// Who sets out, when, and where he goes first.
struct Outset {
  const char* player;
  const char* with = "{}";
  // A pattern with alternatives parted by bars, matched against names of detours, scenes and
  // buttons.
  const char* favourite = "";
  // The start falls between midnight of this day and the end of the span. By default that is from
  // 2025-01-01 00:00:00 to 2025-12-31 23:59:59.
  QDate from{2025, 1, 1};
  int days = 365;
  QJsonObject rules;
};

constexpr auto Rich = R"({'tolmi': 900000, 'freeKmoney': 9000, 'medal': 900, 'mile': 900,
  'friendPoint': 900, 'atelierLevel': 12, 'travelLevel': 10, 'fatigue': 0})";
constexpr auto Old = R"({'level': 200, 'tolmi': 900000, 'freeKmoney': 9000, 'atelierLevel': 12,
  'donations': 'いと×7'})";
constexpr auto Poor = R"({'tolmi': 0, 'freeKmoney': 0, 'purchasedKmoney': 0, 'medal': 0, 'mile': 0,
  'friendPoint': 0, 'strokePower': 0, 'fatigue': 100, 'hungry': 0, 'clean': 0})";
/// The next deed of any kind takes him up a level.
constexpr auto Rising = R"({'exp': 99, 'tolmi': 900000, 'fatigue': 0, 'atelierExp': 759,
  'travelExp': 639, 'own': {'party': {'guests': {'1': {'exp': 235}}}}})";
constexpr auto HoldsAParty =
    R"({'heldParty': {'guestLeaveDate': '+2m', 'friend1': 'yui', 'guests': [
  {'guestId': 0, 'satisfied': 2, 'exp': 20, 'gifts': 'ねこさんコイン×2 いと×3'},
  {'guestId': 3, 'satisfied': 5, 'exp': 320, 'gifts': 'ねこさんへの招待状×1 トルミ×300'}]}})";

// The order of rows matters, since a seed picks by remainder. With 28 rows, seeds 2 and 30 both
// take index 2, the plain veteran, but with different dice. A new row changes what most larger
// seeds stand for.
const Outset Outsets[] = {
    {"new"},
    {"novice"},
    {"veteran"},
    {"veteran", Poor},
    {.player = "novice",
     .favourite = "anew",
     .rules = {{"versions", QJsonObject{{"appOpenAdDailyLimit", 3}}}}},
    {"veteran", "{}", "quorbi|sns|account|mixi"},
    {"veteran", Rich, "valentine", {2025, 2, 1}, 20},
    {"veteran", Rich, "past events|バレンタイン|PastValentine|SelectValentineGuest|memory"},
    {"veteran", Rich, "detour party|^(Select|Choice|Layout|Usable)?Party", {2018, 7, 1}, 30},
    {"veteran", HoldsAParty, "held party|^PartyRoomScene|PartyGift", {2018, 7, 1}, 30},
    {"veteran", Rich,
     "past party|guest's room|btnZukan|^GuestZukan|^PartyGuestMemory|^GuestCharaRoom"},
    {"veteran", Rich, "other menu|^EtcScene|^History"},
    {"veteran", Rich, "settings|characters|present code|^AboutChara|^Edit\\w+Name"},
    {"veteran", Old, "detour editor|^(Advance|Confirm|Select)?\\w{0,8}Layout"},
    {"veteran", Rich, "atelier"},
    {"veteran", Old, "museum"},
    {"veteran", Old, "lottery|^SozaiShop"},
    {"veteran", Rich, "friends|^FriendTop|^SearchUser|recruit|board"},
    {"veteran", Rich, "search by name|btnSearch|searchText|^SearchByName"},
    {"veteran", Old, "friend's room|stage in OtherUser|^OtherUserRoom.*/btn|^Select\\w*Present"},
    {"veteran", Rich, "past contests|^ContestList|^Past\\w*(Contest|Photo)|detour contest"},
    {"veteran", Rich,
     "btnCamera|btnContest|InputPhoto|Upload|appraisal|RandomWatch.*btn(Favo|Skip)"},
    {"veteran", Old, "for a friend|^Select\\w*Present|^PresentMessage"},
    {"veteran", Rich, "job|work|airport|travel|gift"},
    {"veteran", Rich, "job list|btnUse|/work_|btnGoWork|userSelect|^Select(Coop|Member)"},
    {"veteran", Old, "stage in FreeMode|MenuMode|^Select(Food|Bath|Fushigi)"},
    {"veteran", Rising, "stage in FreeMode|MenuMode|atelier|airport|guest's room|^GuestChara"},
    {"veteran", Rich, "login ?(card|bonus)|collab|cert|anniv|mail|^Message"},
};

struct Wander : Wanderer {
  /// The seed picks all: who plays, on what day, and what he does.
  void setOut(unsigned seed, Seconds time) {
    const Outset& outset = Outsets[seed % std::size(Outsets)];
    // The plain seed goes on to wanderAs, so its complement gives these draws a sequence of their
    // own.
    std::mt19937 dice(~seed);
    // For 365 days the remainder is taken by 31,536,000 seconds. The product is an int and would
    // overflow above 24,855 days. The order of draws is date, welcome, phone; a new draw between
    // them alters what a given seed does.
    QDateTime date = QDateTime(outset.from, {0, 0}).addSecs(dice() % (outset.days * 24 * 3600));
    Start start{.with = outset.with, .date = date.toString(Qt::ISODate)};
    // One draw serves the three, so they are either all on or all off.
    start.loginCard = start.welcome = start.challenges = dice() % 2;
    const char* const systems[] = {"Linux 6.1", "iPhone OS 17.0 iPhone14,5"};
    // Of the six outcomes 0 and 1 name a system, and the other four leave the device as Start has
    // it.
    if (unsigned phone = dice() % 6; phone < 2) start.device.system = systems[phone];
    standIn.changeRules(outset.rules);
    // WANDER_FAVOURITE replaces the row's favourite whenever it is set.
    wanderAs(outset.player, start,
             {.time = time,
              .seed = seed,
              .favourite = qEnvironmentVariable("WANDER_FAVOURITE", outset.favourite)});
  }
};

// Seeds 0, 1 and 2 fall on the first three rows, so these three names hold true as long as those
// rows stay in front.
TEST_F(Wander, AsANewPlayer) {
  setOut(0, 90s);
}
TEST_F(Wander, AsANovice) {
  setOut(1, 90s);
}
TEST_F(Wander, AsAVeteran) {
  setOut(2, 90s);
}
/// For `./check --wander` alone.
TEST_F(Wander, DISABLED_AsAsked) {
  // An unset seed reads as 0 and gives the new player; unset minutes read as 0 and leave no time
  // to wander.
  setOut(qEnvironmentVariable("WANDER_SEED").toUInt(),
         qEnvironmentVariableIntValue("WANDER_MINUTES") * 1min);
}

}  // namespace
