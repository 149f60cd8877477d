/*
 * Plays three activities that take time, a job, an outing and the making of an item, against a
 * test server, while the tests push the clock forward. The fixture counts the end signals of all
 * three in one counter, and a table gives each activity's calls, length and flag in the player's
 * record, so that one test body can run for each in turn. The tests further down take up what is
 * peculiar to one activity: pay and badges, free and paid outings, the Valentine event, hurrying
 * and larger bags. Where a test asks for agreement at its end, the game's own record has been
 * changed by all the steps before it.
 */
#include "quorbi/model/Errors.h"
#include "service/Valentine2018Service.h"
#include "service/activity/AtelierService.h"
#include "service/activity/TravelService.h"
#include "service/activity/WorkService.h"
#include "support/ServiceTest.h"

namespace {

constexpr double HalfAnHour = 1800;
// Each takes half an hour, but an outing is back after a minute.
constexpr double AMinute = 60;
// Ids in the master data. Bakery also indexes the player's work ranks and daily counters.
constexpr int Bakery = 3, Beach = 1, StumpTable = 16007;

struct ActivityServices : ServiceTest {
  // All three signals raise this one, so it can't tell which activity has ended. Whoever reads it
  // has to put it back to 0, or the next check counts old ends too.
  int ends = 0;

  // In the constructor's body the members already have their values, and a virtual call reaches
  // the onServices below. From a base's constructor it wouldn't.
  ActivityServices() { startAs("veteran"); }
  void onServices() override {
    $work().sigEndWork.add(quorbi.get(), [this] { ++ends; });
    $travel().sigEndTravel.add(quorbi.get(), [this] { ++ends; });
    $atelier().sigEndMakeItem.add(quorbi.get(), [this] { ++ends; });
  }
  /// Lets that time pass, and the calls that it brings come back.
  int endsAfter(double seconds) {
    driver.skip(seconds);
    driver.run(0.1);
    // Reads and resets in one step, so each call reports just the ends since the last one. Around
    // a length of 1800 seconds, endsAfter(1795) gives 0 and endsAfter(10) then gives 1.
    return std::exchange(ends, 0);
  }

  // These helpers dereference what they find, so the ids above must exist in the master data, and
  // the item must be one with a recipe.
  static const WorkInfo& job(int id = Bakery) { return *Master::getWorkInfoById(id); }
  static const TravelInfo& beach() { return *Master::getTravelInfoById(Beach); }
  static const ItemInfoRecipe& recipe(int id = StumpTable) {
    return *Master::getItemInfoById(id).as<ItemInfoRecipe>();
  }
  // Takes the first gift along and passes the second and third as the other two arguments. The
  // list is a copy, so completing can change the record without touching it. With fewer than three
  // candidates at() throws.
  static Future<Ref<ChangeValues>> comeHome() {
    const std::vector<int> found = player().travel.giftCandidates;
    return $travel().completeTravel({found.at(0)}, found.at(1), found.at(2));
  }

  struct Activity {
    // Names by which the test server picks the calls to slow, drop or refuse. The starting one
    // also labels the trace of a failed check.
    const char *starting, *fetching, *cancelling;
    int hasEnded;  // the refusal of cancelling
    // Seconds from the start to the end signal, without hurrying.
    double length;
    // Each sends its call when it is invoked, not when the table is filled. That matters because
    // the table is filled before the constructor's body starts the player.
    std::function<AnyFuture()> start, cancel, complete;
    // A pointer to a member and not a bound object, so it reads whichever record player() gives at
    // that moment, after a restart too.
    bool (UserData::*isUnderWay)() const;
  };
  const std::vector<Activity> activities{
      {"startWork2", "getWork", "cancelWork", Errors::WORK_ENDED, HalfAnHour,
       [] { return $work().startWork(job()); }, [] { return $work().cancelWork(); },
       [] { return $work().completeWork(); }, &UserData::isWorking},
      {"startMileTravel", "getTravel", "cancelTravel", Errors::TRAVEL_ENDED, AMinute,
       [] { return $travel().startMileTravel(beach(), {}, {}); },
       [] { return $travel().cancelTravel(); }, comeHome, &UserData::isTraveling},
      {"startMakeItem", "getMakeItem", "cancelMakeItem", Errors::MAKE_ENDED, HalfAnHour,
       [] { return $atelier().startMakeItem(recipe()); },
       [] { return $atelier().cancelMakeItem(); }, [] { return $atelier().completeMakeItem(); },
       &UserData::isMaking}};

  void forEach(const std::function<void(const Activity&)>& play) {
    for (const Activity& activity : activities) {
      SCOPED_TRACE(activity.starting);
      play(activity);
      // Takes back the slowness or failure that this round asked for. Without it the next activity
      // would meet a server in trouble from its first call.
      standIn.behave();
    }
  }
  // The steps bring results of different types; withoutValue makes them alike, so that one
  // function can wait for each.
  void run(const std::function<AnyFuture()>& step) { must(step().withoutValue()); }
  // The inner brackets are needed, since a call binds tighter than the member pointer operator.
  static bool isAt(const Activity& activity) { return (player().*activity.isUnderWay)(); }
};

// A cancelled activity must stay silent: the 600 seconds after cancelling outlast the outing's
// minute ten times. Started again, it is silent until five seconds before its end and signals
// within the ten that follow, for the outing between 55 and 65 seconds.
TEST_F(ActivityServices, TellOfTheirEndOnceItHasCome) {
  forEach([&](const Activity& activity) {
    run(activity.start);
    run(activity.cancel);
    EXPECT_FALSE(isAt(activity));
    EXPECT_EQ(endsAfter(600), 0);

    run(activity.start);
    EXPECT_EQ(endsAfter(activity.length - 5), 0);
    EXPECT_EQ(endsAfter(10), 1);
    run(activity.complete);
    EXPECT_FALSE(isAt(activity));
    // Once completed, it isn't told a second time.
    EXPECT_EQ(endsAfter(HalfAnHour), 0);
    expectAgreement();
  });
  // The job was started twice, but the cancelled one doesn't count: the day's counter stands at 1.
  EXPECT_EQ(player().workRanks[Bakery]->count, 9);
  EXPECT_EQ(player().dailyWorkCounters.getOrCreate(Bakery), 1);
  EXPECT_EQ(player().travelExp, beach().addTravelExp);
  EXPECT_EQ(server.count("きりかぶテーブル"), 2);
}

TEST_F(ActivityServices, GoOnWhileTheGameIsOff) {
  forEach([&](const Activity& activity) {
    run(activity.start);
    // A third of the length passes while the game is off, and that counts. For a job these are 600
    // seconds, then 1190 without a signal, and the 20 after that cross the 1800.
    restart(activity.length / 3);
    EXPECT_EQ(endsAfter(activity.length * 2 / 3 - 10), 0);
    EXPECT_EQ(endsAfter(20), 1);

    restart(3600);
    // Read without letting more time pass: the end had come before this restart, and it is told
    // anew while restart() runs.
    EXPECT_EQ(std::exchange(ends, 0), 1) << "while the player's record loads";
    // Fetching the record again shows the same ended activity, which mustn't be told twice to the
    // same running game.
    run([] { return $userData().catchUp(); });
    EXPECT_EQ(endsAfter(60), 0) << "he has heard of it";
    run(activity.complete);
    expectAgreement();
  });
}

TEST_F(ActivityServices, EndInSpiteOfASlowAndFailingServer) {
  forEach([&](const Activity& activity) {
    standIn.slow(20, activity.starting);
    run(activity.start);
    EXPECT_TRUE(isAt(activity));

    standIn.fail(500);
    // The time is up by now, but time alone brings no signal. While each call fails the end stays
    // untold, and once the server answers again it comes within 40 seconds.
    EXPECT_EQ(endsAfter(HalfAnHour), 0);
    EXPECT_EQ(endsAfter(15), 0);
    standIn.behave();
    EXPECT_EQ(endsAfter(40), 1);
    run(activity.complete);
  });
}

TEST_F(ActivityServices, LearnFromRefusalsHowThingsStand) {
  forEach([&](const Activity& activity) {
    // The start reaches the server. Its answer gets lost, and the question how things stand too.
    standIn.drop(activity.starting);
    standIn.drop("getSelf");
    EXPECT_FALSE(wait(activity.start().withoutValue()));
    // The server has begun it, but the game knows nothing of that yet.
    EXPECT_FALSE(isAt(activity));
    standIn.behave();
    EXPECT_EQ(endsAfter(HalfAnHour + 5), 1) << "the record has caught up";
    EXPECT_EQ(codeOf(activity.cancel().withoutValue()), activity.hasEnded);
    // At least one and not exactly one, as the refusal may tell the end again. The exchange clears
    // the counter for the check below.
    EXPECT_GE(std::exchange(ends, 0), 1);

    // This refusal is made up by the test and brings no record, so the activity stays in the
    // player's record, and yet the end is told.
    standIn.trouble(refusal(activity.hasEnded), activity.cancelling);
    EXPECT_EQ(codeOf(activity.cancel().withoutValue()), activity.hasEnded);
    EXPECT_TRUE(isAt(activity)) << "a refusal without a record";
    EXPECT_EQ(endsAfter(0), 1);
    run(activity.complete);
    run([] { return $userData().catchUp(); });  // nothing else would begin without
  });

  // Only one activity at a time: the outing is refused because of the job, and the refusal leaves
  // no trace of an outing in the record.
  must($work().startWork(job()));
  EXPECT_EQ(codeOf($travel().startMileTravel(beach(), {}, {})), Errors::WORKING);
  EXPECT_FALSE(player().isTraveling());
}

TEST_F(ActivityServices, WaitForTheRestWhenTheClockWasCorrected) {
  must($work().startWork(job()));
  // The clock goes back by a minute, so after 1805 seconds it shows only 1745 since the start.
  // Another 60 bring it to 1805, past the job's 1800.
  $date().setDate(Clock::date().addSecs(-60));
  EXPECT_EQ(endsAfter(HalfAnHour + 5), 0);
  EXPECT_EQ(endsAfter(60), 1);
}

TEST_F(ActivityServices, AJobPaysAndUsesBadges) {
  server.change("{'enablePetitFriendBadge': true, 'friendBadgeExpire': '+1d'}");
  must($userData().getSelf());
  auto friends = must($userData().getFriends());

  must($work().startPetitCoopWork(job(), friends.at(1)));
  EXPECT_EQ(player().work.friend1, friends[1]->id);
  // Starting uses the badge up, and cancelling gives it back.
  EXPECT_FALSE(player().enablePetitFriendBadge);
  must($work().cancelWork());
  EXPECT_TRUE(player().enablePetitFriendBadge);

  must($work().startCoopWork(job(), nullptr, friends.at(2)));
  EXPECT_EQ(codeOf($work().completeWork()), Errors::NOT_WORK_ENDED);
  driver.skip(HalfAnHour + 5);
  // Worked out before completing, since that changes the work rank from which the salary comes.
  int salary = job().calcSalary(player().workRanks[Bakery]->getRank());
  auto [work, changes] = must($work().completeWork());
  EXPECT_EQ(changes->tolmi.add, 3 * salary);
  ASSERT_TRUE(player().work.rewardTolmiAvailable());
  // The pay comes in two parts: three salaries on completing, and here what is left of the whole.
  // With a salary of 100 and a whole of 500 this would add 200. A second request is refused.
  EXPECT_EQ(std::get<1>(must($work().getRewardTolmi()))->tolmi.add,
            work.rewardTolmi() - 3 * salary);
  EXPECT_EQ(codeOf($work().getRewardTolmi()), Errors::ALREADY_REWARDED);
  expectAgreement();
}

TEST_F(ActivityServices, AJobOfYesterdayTakesNoneOfTodaysTurns) {
  must($work().startWork(job()));
  // Ten seconds before midnight in Japan. It has to lie at least half an hour after the start, or
  // the job wouldn't be over.
  const QDateTime lateInTheEvening({2025, 6, 11}, {23, 59, 50}, Qt::OffsetFromUTC, 9 * 3600);
  driver.skip(static_cast<double>(Clock::date().secsTo(lateInTheEvening)));
  // With 20 seconds of delay the answer comes at about 00:00:10, on the next day. The job still
  // belongs to the day before, so today's counter has to stay at 0.
  standIn.slow(20, "completeWork");
  must($work().completeWork());
  EXPECT_EQ(player().workRanks[Bakery]->dailyCount, 1);
  EXPECT_EQ(player().dailyWorkCounters.getOrCreate(Bakery), 0);
}

TEST_F(ActivityServices, AnOutingIsFreeOrPaid) {
  EXPECT_FALSE(beach().calcGiftRate().empty());
  server.change("{'enableFreeTravel': true}");
  must($userData().getSelf());
  must($travel().startFreeTravel(beach(), {}, {}));
  EXPECT_FALSE(player().enableFreeTravel);
  must($travel().cancelTravel());
  EXPECT_TRUE(player().enableFreeTravel);

  // Two paid outings, but of yesterday. The one started now makes the count 1 and not 3.
  player().kmoneyTravelCount = 2;
  player().kmoneyTravelDate = GameClock::now().addDays(-1);
  must($travel().startKmoneyTravel(beach(), must($userData().getFriends()).at(1), {}));
  EXPECT_EQ(player().calcKmoneyTravelCount(), 1);
  driver.skip(HalfAnHour + 5);
  must($travel().replaceGiftCandidate());
  must($travel().expandGiftBagSize());
  EXPECT_EQ(player().travel.giftBagSize, 2);
  const std::vector<int> found = player().travel.giftCandidates;
  // The larger bag holds two gifts, so the first two candidates go into it, and the next two are
  // passed as the others.
  must($travel().completeTravel({found[0], found[1]}, found[2], found[3]));
  EXPECT_EQ(server.count("かいがら"), 8);
  // The extra brackets keep the commas in the braces from splitting the macro's arguments.
  EXPECT_EQ(
      kmoneyLog(),
      (QStringList{
          QString("-%1 おでかけ").arg(Master::versions()->kmoneyTravelCost),
          QString("-%1 おみやげ持ち帰り枠拡張").arg(Master::versions()->expandGiftBagSizeCost)}));

  must($travel().startKmoneyTravel(beach(), {}, {}));
  must($travel().cancelTravel());
  EXPECT_TRUE(player().enableFreeTravel) << "the free one still waits";
  expectAgreement();
}

TEST_F(ActivityServices, TheValentineOutingAlsoCountsForItsEvent) {
  standIn.changeRules({{"valentine", "running"}});
  restart();
  must($v2018().init());
  for (auto [outing, answer] : {std::pair(Beach, "comes"),
                                {TravelInfo::ID_V2018_TRAVEL, "comes"},
                                {TravelInfo::ID_V2018_TRAVEL, "gets lost"}}) {
    SCOPED_TRACE(answer);
    must($travel().startMileTravel(*Master::getTravelInfoById(outing), {}, {}));
    bool meetsGuest = static_cast<bool>(player().travel.v2018GuestInfo());
    EXPECT_EQ(meetsGuest, outing != Beach);
    // An hour and five seconds, enough for either outing.
    driver.skip(2 * HalfAnHour + 5);
    // Compared as a std::string, since two char pointers would be compared by address. Three lost
    // answers mustn't fail the completion below, nor let its experience count twice.
    if (answer == std::string("gets lost")) standIn.drop("completeTravel", 3);
    // Emptied, so that a result found afterwards can only come from this outing.
    $v2018().data()->lastTravelResult = nullptr;
    auto changes = must(comeHome());
    EXPECT_EQ(changes->v2018Exp.add > 0, meetsGuest);
    EXPECT_EQ(static_cast<bool>($v2018().data()->lastTravelResult), meetsGuest);
    EXPECT_EQ($v2018().data()->exp, server.number("own.valentine.exp"));
  }
}

TEST_F(ActivityServices, MakingCanBeHurried) {
  constexpr int Thread = 16033, TwoHours = 16015;
  // This recipe is done at once: no making is under way after the start, and the product waits in
  // the temporary changes, which can be taken just once.
  EXPECT_EQ(must($atelier().startMakeItem(recipe(Thread))).recipeId, ItemInfoRecipe::ID_NO_RECIPE);
  EXPECT_EQ($atelier().takeTmpChangeValues()->items.at(server.itemId("いと")).add, 1);
  EXPECT_FALSE($atelier().takeTmpChangeValues());

  server.change("{'items': 'ほしのかけら×2 ガラスのかけら×4'}");
  must($userData().getSelf());
  must($atelier().startMakeItem(recipe(TwoHours)));
  must($atelier().shortenMakeItem());
  EXPECT_EQ(endsAfter(HalfAnHour + 5), 1);
  must($atelier().completeMakeItem());

  driver.skip(3 * 3600);
  must($atelier().startMakeItem(recipe()));
  // One shortening uses up the whole half hour, so the making is over in the answer itself and no
  // signal follows.
  EXPECT_TRUE(must($atelier().shortenMakeItem()).isEnd());
  EXPECT_EQ(endsAfter(HalfAnHour + 5), 0) << "the screen has moved on by itself";
  standIn.slow(5, "completeMakeItem");
  auto late = $atelier().completeMakeItem();
  // Lets the completion get on its way first. The record is then fetched while its answer is still
  // out, and the late answer mustn't spoil what the record brought.
  driver.run(1);
  must($userData().getSelf());
  must(late);
  standIn.behave();
  expectAgreement();

  must($atelier().startMakeItem(recipe(TwoHours)));
  int price = player().makeItem.getImmediatelyCompleteKmoney();
  must($atelier().completeMakeItemImmediately(price));
  EXPECT_EQ(kmoneyLog(), QStringList(QString("-%1 製造即時完了").arg(price)));
  // This recipe was completed twice here, once shortened and once paid for.
  EXPECT_EQ(player().getItem(recipe(TwoHours).makeItemId)->makeNum, 2);
  expectAgreement();
}

TEST_F(ActivityServices, TheFirstLargerBagIsCheap) {
  EXPECT_FALSE($atelier().isExpandMaterialNumAvailable());
  server.change("{'maxMaterialNum': 30}");
  must($userData().getSelf());
  EXPECT_TRUE($atelier().isExpandMaterialNumAvailable());
  must($atelier().expandMaxMaterialNum());
  must($atelier().expandMaxMaterialNum());
  EXPECT_EQ(kmoneyLog(), (QStringList{"-10 そざい所持枠拡張", "-100 そざい所持枠拡張"}));

  int thread = server.itemId("いと");
  // Listing an id twice discards two pieces.
  must($atelier().discardMaterials({thread, thread}));
  EXPECT_EQ(player().countItem(thread), 18);
  expectAgreement();
}

}  // namespace
