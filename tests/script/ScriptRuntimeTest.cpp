/*
 * Plays scripts on a minimal stage and checks their timing, jumps, waits, movements, talk and
 * pictures. A script is either written as text or put together with the builder, then handed to
 * the runtime, which advances as the driver lets frames pass. Steps leave words in a shared list
 * that the tests take and compare, so both the order of steps and the moment they happen can be
 * checked.
 */
#include "model/player/UserData.h"
#include "scenes/room/CharaSoundObserver.h"
#include "scenes/room/RoomContainerBase.h"
#include "script/ScriptBuilder.h"
#include "script/ScriptRuntime.h"
#include "support/Screen.h"
#include "ui/talk/SpeakFukidashi.h"
#include "ui/talk/TalkView.h"
#include "util/waiting/LoadingIcon.h"
#include "zel/display/MovieClipObserver.h"

namespace {

/// The least in which a script plays.
struct BareStage : Scene, ScriptExecutable {
  Ref<RoomContainerBase> roomContainer() const override { return room; }
  Ref<MovieClipObserver> movieClipObserver() const override { return nullptr; }
  Ref<CharaSoundObserver> charaSoundObserver() const override { return nullptr; }
  Ref<Chara> pomul() const override { return room->chara; }

  static Ref<Chara> creature() {
    return make<Chara>(Loader::showing(Art::load("chara/pomul.svg")));
  }
  // The character must be in the room before a script runs, since pomul() hands out the room's own
  // character. The runtime joins as an actor of the scene and is disposed of with it.
  void initialize() override {
    addChild(room)->setScale(LayoutConst::ROOM_OBJECT_SCALE);
    room->addChara(creature(), 249, 335);
    addActor(runtime = make<ScriptRuntime>(this));
  }
  void finalize() override { runtime->dispose(); }

  Ref<RoomContainerBase> room = make<RoomContainerBase>();
  Ref<ScriptRuntime> runtime;
};

struct ScriptRuntimeTest : ScreenTest {
  // Members are initialised in the order they are declared. The stage is pushed first because the
  // runtime and the character are taken from it.
  Ref<BareStage> host = push<BareStage>();
  Ref<ScriptRuntime> runtime = host->runtime;
  Ref<Chara> pomul = host->pomul();

  static ScriptBuilder script() { return ScriptBuilder::build(); }
  // The word is copied into the callback, which runs frames later, when the argument is long gone.
  std::function<void()> note(const QString& word) {
    return [=, this] { heard << word; };
  }
  void start(const ScriptBuilder& built) { runtime->run(built.toScript()); }
  void frames(int count) { pass(count * 1s / 24.0); }
  /// In frames. ">" stands for a tab.
  int play(QString text) {
    runtime->run(*Script::createFromString(text.replace('>', '\t')));
    int first = Director::currentFrame();
    if (!driver.until([&] { return !runtime->isRunning(); }, 30)) fail("the script never ends");
    // The result is the number of frames from the start until the runtime stops running, which the
    // timing tests compare.
    return Director::currentFrame() - first;
  }
};

TEST_F(ScriptRuntimeTest, WaitsCostTheirFramesAndALastOneNone) {
  // A script with nothing to wait for takes one frame, and a wait before another command adds its
  // own: 0.48 seconds are 11.52 frames, rounded up to 12, on top of the 2 that a wait of 0 costs.
  // Target 5 does not exist, so there is no walk to wait for. The 25000 jumps are spread over
  // three frames rather than holding up one.
  for (auto [text, count] :
       {std::pair{"", 1},
        {"wait_time>9", 1},
        {"wait_time>0\nend", 2},
        {"wait_time>0.48\nend", 14},
        {"wait_loadscript\nwait_move\nset_target>5\nwalk_yoko>0\nwait_move\nend", 1},
        {"label:a\ngoto_repeat>a>25000", 3}}) {
    EXPECT_EQ(play(text), count) << text;
  }
}

TEST_F(ScriptRuntimeTest, JumpsAreTakenWhenTheirConditionHolds) {
  pomul->userData = make<UserData>();
  pomul->userData->equipments.clothesId = 1020;
  // The first row adds 1 once, then 3 times for the first repeat and once for the second, 5 in
  // all: a repeat that is used up stays so when passed again. A chance of 0 does not jump and 100
  // does. In the last row the missing label leads back to the start, so 1 is added three times.
  for (auto [text, x] : {std::pair{"label:a\nadd_x>1\ngoto_repeat>a>3\ngoto_repeat>a>1", 5},
                         {"if_rand>0>a\nadd_x>1\nif_rand>100>a\nadd_x>2\nlabel:a", 1},
                         {"if_version>150>2\nadd_x>1\nif_version>149>2\nadd_x>2\nlabel:2", 1},
                         {"if_onsen_not_nude>0>a\nadd_x>1\nlabel:a", 1},
                         {"add_x>1\ngoto_repeat>nowhere>2\nend\nadd_x>9", 3}}) {
    pomul->setX(0);
    play(text);
    EXPECT_EQ(pomul->x(), x) << text;
  }
  // These clothes make the condition hold, so the jump skips add_x; with 1020 above it did not.
  pomul->userData->equipments.clothesId = 1037;
  play("set_x>0\nif_onsen_not_nude>0>a\nadd_x>1\nlabel:a");
  EXPECT_EQ(pomul->x(), 0);
}

TEST_F(ScriptRuntimeTest, TheScriptGivenToRunWinsOverWhatListenersStart) {
  start(script().setTarget(3).waitTime(-1).func(note("old")));
  frames(2);
  auto intruder = script().func(note("intruder")).toScript();
  intruder->sigComplete.add(ear.get(), note("finalised"));
  runtime->sigInterrupted.add(ear.get(), note("interrupted"));
  // The listener is added once, so the completion of the new script cannot start the intruder
  // again.
  runtime->sigComplete.addOnce(ear.get(), [&] {
    heard << "complete";
    runtime->run(intruder);
  });
  start(script().setX(10).func(note("new")));
  // All three are heard inside run, before a frame passes. The intruder is finalised without
  // playing its step, and the new script begins with the next frames.
  EXPECT_EQ(taken(), "interrupted complete finalised");
  frames(2);
  EXPECT_EQ(taken(), "new");
  EXPECT_EQ(pomul->x(), 10);
}

TEST_F(ScriptRuntimeTest, AScriptGoesOnAfterACoveringSceneWithItsOwn) {
  start(script().waitTime(0.5).talk("ただいま").func(note("done")));
  frames(2);
  auto above = push<BareStage>();
  EXPECT_EQ(ScriptRuntime::current(), above->runtime.get());
  pass(1s);
  Director::popScene();
  see("ただいま");
  runtime->pause();
  // The tap closes the talk although the runtime is paused, but the following step waits. After
  // resume it runs without a second tap.
  tapAt({10, 10});
  pass(0.5s);
  EXPECT_EQ(taken(), "");
  runtime->resume();
  frames(2);
  EXPECT_EQ(taken(), "done");
}

TEST_F(ScriptRuntimeTest, AStepIsWaitedForAndItsErrorShown) {
  // The lambdas copy the completers, and copies share one future, so completing the originals
  // below reaches the scripts.
  Completer<> late, failing;
  start(script()
            .future([=] { return late.future(); }, {.onError = [&](auto&) { heard << "late"; }})
            .waitFuture()
            .end());
  frames(3);
  // This script replaces the first while its future is still open. Its waitFuture must not wait
  // for that future, so "free" comes at once and the late error is not heard.
  start(script()
            .waitFuture()
            .func(note("free"))
            .future([=] { return failing.future(); })
            .waitFuture()
            .func(note("on"))
            .future([] { return Futures::error(Error("だまって")); },
                    {.ignoreError = true, .onError = [&](auto& error) { heard << error.message; }})
            .waitFuture()
            .func([] { return 1; })
            .func(note("end")));
  frames(3);
  late.completeError(Error("おそい"));
  frames(3);
  EXPECT_EQ(taken(), "free");
  EXPECT_TRUE(LoadingIcon::isShown());
  failing.completeError(Error("こわれた"));
  see("こわれた");
  // An error that is not ignored holds the script until its message is confirmed. The next one has
  // ignoreError, so it reaches its handler without a message to tap away.
  EXPECT_EQ(taken(), "");
  tap("OK");
  until([&] { return heard.size() == 2; });
  // The number a func returns is waited for in seconds: after 0.8 "end" is still missing, after
  // 1.3 it is there.
  pass(0.8s);
  EXPECT_EQ(taken(), "on だまって");
  pass(0.5s);
  EXPECT_EQ(taken(), "end");
  EXPECT_FALSE(LoadingIcon::isShown());
}

TEST_F(ScriptRuntimeTest, CharactersWalkSlideAndStand) {
  struct Case {
    const char* text;
    QPointF place;
    double seconds;
  };
  // Walking covers 100 a second sideways and 50 up or down, running 300 and 150. A height in a
  // script lies 35 below the character's y, so 295 becomes 260. The wait_move after move_time does
  // not wait for it, which is why one second passes there and not two. A walk begun during
  // move_time ends that movement, so x stays at 249.
  for (const Case& one :
       {Case{"walk_yoko>249\nwait_move\nwalk_yoko>349\nwait_move", {349, 335}, 1},
        {"run_tate>295\nwait_move", {249, 260}, 0.5},
        {"change_walk_speed>0.5\nwalk_tate>345\nwait_move\nchange_walk_speed>1", {249, 310}, 1},
        {"change_walk_speed>0\nrun_yoko>99\nwait_move", {99, 335}, 0.5},
        {"move_time>10>-5>1\nwait_move\nwait_time>1", {279, 320}, 1},
        {"move_point>430>370>20>20\nwait_time>0.65", {430, 335}, 0.65},
        {"move_time>100>0>1\nwalk_tate>345\nwait_move", {249, 310}, 0.5},
        {"set_y>300\nadd_y>-5\nadd_x>-9", {240, 260}, 0},
        {"set_party_pomul_pos>100>300>0>0>5>ojigi", {100, 265}, 0}}) {
    SCOPED_TRACE(one.text);
    pomul->setPosition(249, 335);
    // The appended end costs two frames, about 0.08 seconds, which is added to the expected time.
    EXPECT_NEAR(play(QString(one.text) + "\nend") / 24.0, one.seconds + 0.08, 0.1);
    EXPECT_EQ(QPointF(pomul->x(), pomul->y()), one.place);
  }
  // This starts at (100, 265), where the last case left the character. Height 300 is also 265, so
  // the movement is level.
  play("move_point>430>300>20>20\nwait_time>0.5\nend");
  double cutOffAt = pomul->x();
  pass(1s);
  EXPECT_EQ(pomul->x(), cutOffAt);
  // Steps of 20 and 20 give a speed of 282.8 a second. Half a second and two frames are 0.58
  // seconds, so x is near 264 when the end of the script cuts the movement off.
  EXPECT_NEAR(cutOffAt, 100 + 282.8 * 0.58, 15);

  play("walk_left_side\nwait_move\nend");
  EXPECT_LT(pomul->boundsIn(*host).right(), 0);
  play("set_right_side");
  EXPECT_GT(pomul->boundsIn(*host).left(), 960);
}

TEST_F(ScriptRuntimeTest, AWalkThatIsBrokenOffIsNotWaitedForAnyLonger) {
  host->room->addAdditionalChara(BareStage::creature(), 0, 335);
  host->room->additionalChara[0]->id = 1;
  // Each walk would take several seconds at 100 a second. The first is broken off by another
  // action and the second by removing its character, and both must release waitMove.
  start(
      script().walkYoko(900).waitMove().func(note("a")).setTarget(1).walkYoko(900).waitMove().func(
          note("b")));
  pass(0.5s);
  pomul->setAction("ojigi");
  frames(3);
  EXPECT_EQ(taken(), "a");
  host->room->removeAdditionalChara(1);
  frames(3);
  EXPECT_EQ(taken(), "b");
}

TEST_F(ScriptRuntimeTest, AWaitThatWasSkippedDoesNotEndALaterOne) {
  start(script()
            .walkYoko(300)
            .waitMove()
            .func(note("walked"))
            .label("complete")
            .waitTime(2)
            .func(note("end")));
  frames(2);
  runtime->go("complete");
  // The jump leaves waitMove while the walk still has a moment to go. Neither this wakeup nor the
  // end of the walk may shorten the two seconds of the later wait.
  runtime->wakeup();
  pass(1.5s);
  EXPECT_EQ(taken(), "");
  pass(1s);
  EXPECT_EQ(taken(), "end");
}

TEST_F(ScriptRuntimeTest, AnswersComeAfterTheLastPageAndGoWithTheQuestion) {
  // The unclosed talk is continued in the same balloon by the next one. The bar starts a new page,
  // and the mark between stars makes the character act when that page comes.
  start(script()
            .talkUnclose("ねえ、")
            .talk("きいて。|*act@ojigi*どっち？")
            .select("ひだり,みぎ", "0,1")
            .label(0)
            .func(note("left"))
            .end()
            .label(1)
            .func(note("right"))
            .select("もういちど", "0")
            .end());
  see("ねえ、きいて。");
  auto window = host->children().back().as<TalkView>();
  EXPECT_EQ(QPointF(window->fukidashi()->x(), window->fukidashi()->y()), QPointF(211, 101));
  pass(1s);
  EXPECT_FALSE(shows("みぎ"));
  // The tap turns to the last page, and that is when the answers appear.
  tapAt({10, 10});
  see("みぎ");
  EXPECT_TRUE(shows("どっち？"));
  EXPECT_EQ(pomul->currentAction, "ojigi");
  tap("みぎ");
  see("もういちど");
  EXPECT_EQ(taken(), "right");
  EXPECT_FALSE(shows("どっち？") || shows("ひだり"));
  runtime->end();
  EXPECT_FALSE(shows("もういちど"));

  play("auto_talk>0.2>いち|に\nend");
  start(script().talk("さいご"));
  see("さいご");
  // A talk as the last step is not waited for: the script is over while its balloon still stands.
  EXPECT_FALSE(runtime->isRunning());
}

TEST_F(ScriptRuntimeTest, EachCharacterHasOneBalloon) {
  host->room->addAdditionalChara(BareStage::creature(), 490, 335);
  host->room->additionalChara[0]->id = 1;
  // Two unclosed texts and the one after them share a balloon, while a closed text is replaced by
  // the next even if its 9 seconds are not over. The balloon of character 1 does not disturb that
  // of character 0.
  start(script()
            .setTarget(1)
            .speak(1, "はしっこにいるよ")
            .setTarget(0)
            .speakUnclose("あの")
            .speakUnclose("ね")
            .waitTime(1.5)
            .speak(9, "！")
            .waitTime(0.5)
            .speak(9, "つぎ")
            .waitTime(0.5)
            .setTarget(1)
            .speak(9, "のこる")
            .setTarget(0)
            .end());
  see("あのね");
  // The room is child 0 of the stage, so child 1 is the first balloon opened.
  auto edge = host->childAt(1).as<SpeakFukidashi>();
  EXPECT_NEAR(edge->x() + edge->width(), 848, 1);
  auto tail = [&edge, this] { return edge->tail()->boundsIn(*host).center().x(); };
  // Room x 490 lies at about 848 on the stage. The balloon is held back at the edge while its tail
  // keeps pointing at the character, at every screen width tried here.
  EXPECT_NEAR(tail(), 490 * 1.73 + 6, 2);
  driver.resize({1296, 640});
  EXPECT_LT(tail() + 40, edge->x() + edge->width()) << "it has more room to stand over him";
  EXPECT_NEAR(tail(), 490 * 1.73 + 6, 2);
  driver.resize({960, 640});
  EXPECT_NEAR(edge->x() + edge->width(), 848, 1);
  see("あのね！");
  EXPECT_FALSE(shows("はしっこ"));
  see("つぎ");
  EXPECT_FALSE(shows("あのね"));
  see("のこる");
  EXPECT_FALSE(shows("つぎ"));
}

struct Poster : Container {
  void setUp() override { addChild(Art::make("script/pictures.svg#text_please_shop")); }
};

TEST_F(ScriptRuntimeTest, APictureWaitsForATapOnceItStands) {
  auto poster = script().showSpriteAndTouchWait(classOf<Poster>()).func(note("gone"));
  start(poster);
  frames(3);
  // The picture is still on its way in, so this tap must not count. Two seconds later it stands at
  // half the height of the 640 screen.
  tapAt({10, 10});
  pass(2s);
  EXPECT_NEAR(placeOf("ショップへ").y(), 320, 10);
  tapAt({10, 10});
  // The picture needs between 0.3 and 0.7 seconds to leave after the tap, and the script goes on
  // after that.
  pass(0.3s);
  EXPECT_EQ(taken(), "");
  pass(0.4s);
  EXPECT_EQ(taken(), "gone");

  start(poster);
  see("ショップへ");
  // A scene pushed on top has to take the waiting picture out of sight without a tap.
  push<Scene>();
  seeNo("ショップへ", 1s);
}

}  // namespace
