/*
 * Plays a new account by chance, from a seed, until the decorating tutorial is done. First play
 * mixes free deeds from doAsHeLikes with steps from doAsAsked; then it takes only the latter, up
 * to a limit that tells when he is stuck. Both lean on comeHome, which finds the way from wherever
 * he is back to the resting room and keeps account of the talks on the way. The choices are drawn
 * from dice in order, so one more draw, or one moved, gives the known seeds another story.
 */
#include <random>

#include "helper/player/DecoTutorialStatus.h"
#include "platform/ads/PracticeAds.h"
#include "quorbi/Quorbi.h"
#include "scenes/deco/AdvanceLayoutDecoItemScene.h"
#include "scenes/home/MyRoomScene.h"
#include "scenes/title/BootLoadingScene.h"
#include "scenes/travel/gift/ChoiceGiftScene.h"
#include "scenes/travel/outing/TravelScene.h"
#include "scenes/work/WorkingScene.h"
#include "support/Habits.h"
#include "support/Sight.h"
#include "support/World.h"
#include "ui/GlobalTab.h"
#include "ui/item/ItemIconButton.h"
#include "util/TransitSceneUtil.h"
#include "zel/ui/component/TmButton.h"

namespace {

/// A beginner who does as he likes, and now and then what the game asks of him; in the end that
/// alone. Whatever he has done before, he must get to his first decorated room, be given what there
/// is on the way, and hear no talk twice.
///
/// A seed decides all, the day of the year too. Any other than those below is played by
/// `BEGINNER=7 build/check/tests --gtest_also_run_disabled_tests --gtest_filter=*AnyBeginner`.
struct BeginnerJourney : Habits {
  std::mt19937 dice;
  QStringList story;
  std::set<QString> heard, hearing;  // of the talks that come once: to the end, and since he rested

  // Printed at the end of the test, whether it passed or failed, since the deeds in order are what
  // explains a failure.
  ~BeginnerJourney() override { std::cout << "His story:\n  " << story.join("\n  ") << std::endl; }
  static const UserData& he() { return *UserData::viewer(); }
  // Gives 0 to count - 1, so count must not be 0. The remainder is taken by hand because the
  // standard leaves the results of its distributions to each library, and a seed would then not
  // give the same story everywhere.
  int below(size_t count) { return static_cast<int>(dice() % count); }
  void note(const QString& deed) {
    story << QString("%1 (step %2, level %3, %4 T, %5)")
                 .arg(deed)
                 .arg(static_cast<int>(TutorialStatus::due()))
                 .arg(he().level)
                 .arg(he().tolmi)
                 .arg(Director::runningScene()->className());
  }

  // Sees only what is on the screen at this moment, so it has to be called again and again while
  // talks go by. A talk that stays for several calls is no repeat: it is compared with heard, but
  // noted in hearing.
  void listen() {
    for (const char* words : {"ボクは クラゲ", "トルミが いっぱい", "ふたつ おまけ", "かたみち 1億",
                              "ツボに入れて", "デコのチュートリアル"}) {
      if (!shows(words)) continue;
      EXPECT_FALSE(heard.contains(words)) << words;
      hearing.insert(words);
    }
  }
  /// Reads all that he is told, gives names, waits for his creature, and rests.
  void comeHome(Line line = Line::current()) {
    // Called over and over by talkUntil. One call does at most one thing to get further and
    // returns false, so that the next looks at the screen afresh.
    auto isThere = [this] {
      Ref<Scene> scene = Director::runningScene();
      const Ref<TmButton>& homeButton = GlobalTab::instance().btnHome.ref();
      // Must come before listen, or the words of the interrupted talk would count as heard at the
      // next rest.
      if (scene.as<BootLoadingScene>()) hearing.clear();  // what was cut short may come again
      listen();
      // There, each tap on the room locks the buttons for a moment.
      if (scene.as<AdvanceLayoutDecoItemScene>()) pass(0.4s);
      if (home() && rests()) {
        // Between two talks the room can seem at rest for a moment, so it has to be so twice, 0.3
        // s apart.
        pass(0.3s);
        if (!home() || !rests()) return false;
        heard.merge(hearing);
        return true;
      }
      if (!isPastTitle()) {
        passTitle();
      } else if (shows("stfName")) {
        // The field can be seen before its window can be used; the name is given once the button
        // answers.
        if (settle(), canTap("btnSearch")) giveName("まめ");
      } else if (scene.as<ChoiceGiftScene>()) {
        if (!canTap("btnOwn1") || shows("talk_arrow")) return false;
        for (const char* slot : {"btnOwn1", "btnMember1", "btnMember2"}) giveSouvenir(slot);
        tap("btnComplete");
      } else if ((scene.as<WorkingScene>() && he().isCompleteFirstWork()) ||
                 scene.as<TravelScene>()) {
        // Moves the clock past a journey or a job. During the first job it doesn't, so that he is
        // led through that one.
        skip(5min);
      } else if (!home() && canTap("btnOk")) {
        tapAt(placeOf("btnOk"));  // he does want to leave
      } else if (!home() && canTap(homeButton)) {
        // The last resort, after the windows and talks that want something from him.
        tapAt(placeOf(homeButton));
      }
      return false;
    };
    talkUntil(isThere, line);
  }

  // As he is asked.

  void stroke() {
    if (!he().isStrokeable()) skip(5min);
    choose("btnNaderu");
  }
  void work() {
    // At 20 he is still fed or bathed, at 21 not. The commas keep comeHome under each if, so that
    // the meal or bath is over before the next step.
    if (he().hungry <= 20) useFirst("btnFood"), comeHome();
    if (he().clean <= 20) useFirst("btnBath"), comeHome();
    goToWork("konbini");
  }
  void buy() {
    goShopping();
    tap(cellWhere([](auto& info) { return info.priceTolmi <= he().tolmi; }));
    tap("btnBuy");
    see("を購入しました");
  }
  void refurnish() {
    choose("btnItem");
    if (canTap("btnNormal")) tap("btnNormal");
    tap("tabTable");
    // Any table but the one that stands there, as choosing that would change nothing.
    tap(cellWhere([](auto& info) { return info.id != he().equipments.tableId; }));
    tap("btnChange");
    until([this] { return canTap("はい") || canTap("btnOk"); });  // some can be moved first
    tap(canTap("はい") ? "はい" : "btnOk");
  }
  void setOut() {
    goTo("btnAirport");
    for (const char* button : {"クラゲ海岸", "btnGoByMile", "btnSelect", "btnSkip"}) tap(button);
    reach<TravelScene>();
  }
  void useTheAtelier() {
    skip(1min);  // he may have begun before
    goTo("btnAtelier");
    talkUntil([this] { return settle(), canTap("btnOsusume"); });
    if (!DecoTutorialStatus::doneCompleteMake()) makeAMacaroon();
  }
  void decorate() {
    choose("btnDeco");
    reach<AdvanceLayoutDecoItemScene>(60s);
    // Taps through the explanation until the button can be used. After 20 taps it goes on to the
    // button regardless, so that one that never comes doesn't keep the loop going.
    auto readOnTo = [this](const char* button) {
      for (int taps = 0; settle(), taps < 20 && !canTap(button); ++taps) tapAt(Floor);
      tap(button);
    };
    readOnTo("btnAdd");
    for (const char* button : {"tabSmallObj", "cell0", "btnChange"}) tap(button);
    readOnTo("btnKettei");
    readOnTo("btnComplete");
  }
  // Comes home first, because the talks on the way can move the tutorial on; the step is read only
  // after that.
  void doAsAsked() {
    comeHome();
    note("does as he is asked");
    switch (TutorialStatus::due()) {
      case TutorialStep::FirstEat:
      case TutorialStep::AfterFirstEat:  // one that has starved is still hungry
        return useFirst("btnFood");
      case TutorialStep::FirstBath:
        return useFirst("btnBath");
      case TutorialStep::FirstWork:
        return work();
      case TutorialStep::FirstBuy:
        return buy();
      case TutorialStep::FirstEquip:
        return refurnish();
      case TutorialStep::FirstTravel:
        return setOut();
      case TutorialStep::StartMake:
      case TutorialStep::CompleteMake:
        return useTheAtelier();
      case TutorialStep::LayoutDeco:
        return decorate();
      case TutorialStep::FirstStroke:
      case TutorialStep::None:
        return stroke();
      default:
        fail("Nobody tells him what is due");
    }
  }

  // As he likes.

  /// What brings something about more often than the rest.
  void tapAnything() {
    static const QStringList Deeds{"btnChange", "btnBuy",    "btnOk",   "btnGoWork",  "btnSelect",
                                   "btnMake",   "btnKettei", "btnSend", "btnComplete"};
    listen();
    // In a resting room a tap on the floor brings up the menu, and its buttons then join the
    // choices below.
    if (rests()) tapAt(Floor), pass(0.7s);
    std::vector<std::pair<QString, QPointF>> choices{{"the floor", Floor}};
    Sight sight;
    for (const Sight::Seen& seen : sight.all()) {
      auto* button = dynamic_cast<TmButton*>(seen.node);
      auto place = button && button->isEnabled() ? Sight::reach(seen) : std::nullopt;
      QString name = seen.node->name();
      if (!place || name.contains("Account")) continue;
      // A name from Deeds goes in six times. With the floor, one such button and two others there
      // are 1 + 6 + 2 = 9 entries, and the deed is drawn in six of nine.
      choices.insert(choices.end(), Deeds.contains(name) ? 6 : 1, {name, *place});
    }
    auto [name, place] = choices[below(choices.size())];
    note("taps " + name);
    tapAt(place);
  }
  void strokeOften() {
    // Up to 14 strokes. He comes home before each, and stops as long as the naming isn't done.
    for (int more = below(15); more > 0 && (comeHome(), TutorialStatus::completeNaming()); --more) {
      stroke();
    }
  }
  void loseAnAnswer() {
    comeHome();  // a start would fail, and say so
    standIn.drop("tamvelo/", 1);
    tapAnything();
    // Home before the server behaves again, as the answer may get lost only on the way there.
    comeHome();
    standIn.behave();
  }
  void doAsHeLikes() {
    static constexpr Seconds Absences[] = {1s, 20min, 2h, 24h, 100h};
    // Ten of the thirty numbers have a deed of their own; the other twenty tap anything.
    switch (below(30)) {
      case 0:
        note("starts anew");
        return restart();
      case 1:
        note("goes on on another device");
        if (!TutorialStatus::completeAll()) heard.clear();
        return restartElsewhere();
      case 2:
        note("signs in as another");
        heard.clear();
        // The new player takes the old one's place, so that later changes and the check at the end
        // of play concern the account that he really plays.
        player = Player(standIn, "new", "{}", true);
        Quorbi::current()->disconnect();
        return restart();
      case 3:
        note("stays away");
        return away(Absences[below(std::size(Absences))]);
      case 4:
        note("follows a friend's link");
        TransitSceneUtil::directRoomAccessId = "minato";
        return away(1s);
      case 5:
        note("loses an answer");
        return loseAnAnswer();
      case 6:
        note("comes back with a full bag");
        // From 25 to 30 items, so the bag is nearly or just full.
        player.change(QString("{'items': 'どんぐり×%1'}").arg(25 + below(6)));
        return restart();
      case 7:
        note("strokes it often");
        return strokeOften();
      case 8:
        note("goes home");
        return comeHome();
      case 9:
        note("waits");
        return skip(5min);
      default:
        tapAnything();
    }
  }

  void play(unsigned seed) {
    constexpr int Enough = 60;
    dice.seed(seed);
    PracticeAds::setOutcome(PracticeAds::Outcome::Reward);
    QDateTime day(QDate(2025, 1, 1).addDays(below(365)), QTime(12, 0));
    startAs("new", {.date = day.toString(Qt::ISODate), .seed = seed});
    note(day.toString("MM-dd"));
    // From 2 to 7. At 2 about every second step is a free one, at 7 about six in seven.
    int wilfulness = 2 + below(6);
    for (int steps = 10 + below(91); steps > 0 && !DecoTutorialStatus::completeAll(); --steps) {
      below(wilfulness) > 0 ? doAsHeLikes() : doAsAsked();
      pass(1s);
    }
    note("From now on he does as he is asked");
    int steps = 0;
    for (comeHome(); !DecoTutorialStatus::completeAll(); comeHome()) {
      if (++steps > Enough) fail("He is stuck");
      doAsAsked();
    }
    // Help that he is to get on the way whatever he did, so it is checked on the server once all
    // is done.
    EXPECT_TRUE(player.field("own.isHelped").toBool()) << "He never got his 3000 T";
  }
};

TEST_F(BeginnerJourney, WhoStrokesItBeforeAllElse) {
  play(1009);
}
TEST_F(BeginnerJourney, WhoBeginsInTheValentineSeason) {
  play(1022);
}
TEST_F(BeginnerJourney, DISABLED_AnyBeginner) {
  // Without the variable this gives 0, which is a seed like any other.
  play(qEnvironmentVariableIntValue("BEGINNER"));
}

}  // namespace
