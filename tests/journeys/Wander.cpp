#include "helper/system/ReviewHelper.h"
#include "support/Detour.h"
#include "support/Wanderer.h"
#include "util/TransitSceneUtil.h"

namespace {

// What no feature owns, and what seldom comes up by itself.
const Detour toRating("rating", [] { ReviewHelper::showInduceDialog(); });
const Detour toError("error",
                     [] { TransitSceneUtil::transitErrorScene(Error("部屋がありません")); });

/// Who sets out, when, and where he goes first.
struct Outset {
  const char* player;
  const char* with = "{}";
  const char* favourite = "";
  QDate from{2025, 1, 1};
  int days = 365;
};

constexpr auto Rich = R"({'tolmi': 900000, 'freeKmoney': 9000, 'medal': 900, 'mile': 900,
  'friendPoint': 900, 'atelierLevel': 12, 'travelLevel': 10, 'fatigue': 0})";
constexpr auto Poor = R"({'tolmi': 0, 'freeKmoney': 0, 'purchasedKmoney': 0, 'medal': 0, 'mile': 0,
  'friendPoint': 0, 'strokePower': 0, 'fatigue': 100, 'hungry': 0, 'clean': 0})";
constexpr auto HoldsAParty =
    R"({'heldParty': {'guestLeaveDate': '+20m', 'friend1': 'yui', 'guests': [
  {'guestId': 0, 'satisfied': 2, 'exp': 20, 'gifts': 'ねこさんコイン×2 いと×3'},
  {'guestId': 3, 'satisfied': 5, 'exp': 320, 'gifts': 'ねこさんへの招待状×1 トルミ×300'}]}})";

const Outset Outsets[] = {
    {"new"},
    {"novice"},
    {"veteran"},
    {"veteran", Rich},
    {"veteran", Poor},
    {"veteran", "{}", "quorbi|sns|account"},
    {"veteran", Rich, "valentine", {2025, 2, 1}, 20},
    {"veteran", Rich, "party", {2018, 7, 1}, 30},
    {"veteran", HoldsAParty, "party", {2018, 7, 1}, 30},
    {"veteran", Rich, "past|other menu|EtcScene"},
    {"veteran", Rich, "editor|layout"},
    {"veteran", Rich, "atelier|museum"},
    {"veteran", Rich, "friend|recruit|board|mail|message|user"},
    {"veteran", Rich, "contest|collab"},
    {"veteran", Rich, "job|work|airport|travel|gift"},
};

struct Wander : Wanderer {
  /// The seed picks all: who plays, on what day, and what he does.
  void setOut(unsigned seed, Seconds time) {
    const Outset& outset = Outsets[seed % std::size(Outsets)];
    std::mt19937 dice(~seed);
    QDateTime date = QDateTime(outset.from, {0, 0}).addSecs(dice() % (outset.days * 24 * 3600));
    Start start{.with = outset.with, .date = date.toString(Qt::ISODate)};
    start.loginCard = start.welcome = start.challenges = dice() % 2;
    wanderAs(outset.player, start,
             {.time = time,
              .seed = seed,
              .favourite = qEnvironmentVariable("WANDER_FAVOURITE", outset.favourite)});
  }
};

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
  setOut(qEnvironmentVariable("WANDER_SEED").toUInt(),
         qEnvironmentVariableIntValue("WANDER_MINUTES") * 1min);
}

}  // namespace
