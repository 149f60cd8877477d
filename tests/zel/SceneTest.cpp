/*
 * Checks how the Director changes scenes, by comparing short logs of what the scenes tell. A
 * request such as pushScene() is noted when made; without a transition the next frame hides the
 * old scene, ends it if it isn't kept, and makes and shows the new one. Covered scenes that a
 * request drops may end before that frame. The scenes write make, show, hide and end with their
 * letter into one shared list, and frame() runs a single frame and empties that list, so an
 * expectation covers what happened since the last look.
 */
#include <gtest/gtest.h>

#include "platform/base/Guard.h"
#include "platform/display/Shape.h"
#include "platform/driver/Driver.h"
#include "platform/stage/Stage.h"
#include "platform/time/Clock.h"
#include "support/FixedBanner.h"
#include "zel/core/Director.h"
#include "zel/core/DirectorSprite.h"
#include "zel/core/NavigationBar.h"
#include "zel/core/ZelRootSprite.h"
#include "zel/sound/XSoundManager.h"
#include "zel/transitions/SerialTransition.h"
#include "zel/ui/touch/HasTouchArea.h"
#include "zel/ui/touch/TouchManager.h"

namespace {

QStringList told;

QString taken() {
  return std::exchange(told, {}).join(" ");
}

/// A scene that tells what happens to it.
template <char Name>
class Told : public Scene {
 public:
  static QString name() { return QChar(Name); }

 protected:
  void initialize() override {
    told << "make" + name() + (data ? data.toString() : "");
    sigSceneActive.add(this, [](const ClassInfo*) { told << "show" + name(); });
    sigSceneDeactive.add(this, [](const ClassInfo*) { told << "hide" + name(); });
  }
  void finalize() override { told << "end" + name(); }
};
using A = Told<'A'>;
using B = Told<'B'>;
using C = Told<'C'>;
using D = Told<'D'>;

/// B, which does something more while it is being built.
class Busy : public B {
 public:
  explicit Busy(std::function<void(Scene*)> more) : more_(std::move(more)) {}

 private:
  void initialize() override {
    B::initialize();
    // Runs after makeB is told but before the scene is shown, so a request made here falls in the
    // middle of a change.
    more_(this);
  }

  std::function<void(Scene*)> more_;
};

/// B, which moves on before it is built.
class Hasty : public B {
  void setUp() override {
    B::setUp();
    Director::replaceSceneWithoutClearStack(classOf<C>());
  }
};

/// D, which asks for another scene as it ends.
class Parting : public D {
  void finalize() override {
    D::finalize();
    Director::pushScene(classOf<C>());
  }
};

class Broken : public Scene {
  void initialize() override { throw std::runtime_error("broken"); }
};

class SceneRoot : public ZelRootSprite {
  void start() override { Director::run(make<A>(), 1); }
};

struct SceneTest : testing::Test {
  explicit SceneTest(QSize screen = {960, 640}) : driver({.screen = screen, .device = {}}) {
    Stage::get().addChild(make<SceneRoot>());
    EXPECT_EQ(taken(), "makeA1 showA");
  }
  // A handler may refer to a test's locals, which are gone by now, and would otherwise stay set
  // for the next test.
  ~SceneTest() override { Guard::setHandler(nullptr); }

  QString frame() {
    Stage::get().runFrame();
    return taken();
  }
  QString running() {
    return Director::runningScene() ? Director::runningScene()->className() : "";
  }

  Driver driver;
};

TEST_F(SceneTest, PushAndPop) {
  auto a = Director::runningScene();
  Director::pushScene(classOf<B>(), "!", {a.get(), [](const Value& x, const Value& y) {
                                            told << x.toString() + y.toString();
                                          }});
  EXPECT_EQ(taken(), "");
  EXPECT_EQ(Director::numStackScenes(), 1);
  EXPECT_EQ(frame(), "hideA makeB! showB");
  EXPECT_FALSE(a->isOnStage());
  WeakRef<Scene> b = Director::runningScene();
  // A delay of nine seconds is still waiting when b ends; it must not keep b alive.
  b.get()->delay(b.get(), 9, [] {});
  Director::popScene(1, "got", 7);
  EXPECT_EQ(frame(), "hideB endB showA got7");
  EXPECT_FALSE(b);  // nothing holds a scene that has ended
  EXPECT_EQ(Director::runningScene(), a);
  EXPECT_EQ(a->data.toInt(), 1);

  Director::pushScene(classOf<B>());
  frame();
  Director::popScene(1, "got", 7);
  EXPECT_EQ(frame(), "hideB endB showA");  // this time nobody waits for it
  EXPECT_THROW(Director::popScene(), std::range_error);
}

TEST_F(SceneTest, RequestsAndWhatTheyEnd) {
  Director::pushScene(classOf<B>());
  frame();
  Director::pushScene(classOf<C>());
  frame();
  // Goes back from C over B to A: B, already hidden, ends in the call itself, while C must be
  // hidden first and ends in the frame.
  Director::popScene(2);
  EXPECT_EQ(taken(), "endB");  // the skipped one at once
  EXPECT_EQ(frame(), "hideC endC showA");

  Director::pushScene(classOf<B>());
  frame();
  Director::pushScene(classOf<C>());
  frame();
  EXPECT_TRUE(SceneManager::instance().has(classOf<A>()));
  EXPECT_FALSE(SceneManager::instance().has(classOf<C>()));
  EXPECT_EQ(Director::getScene<B>(), Director::stackScenes()[1]);
  auto areaOf = [](Node* owner) {
    auto area = make<TouchArea>(QRectF(0, 0, 9, 9));
    area->owner = owner;
    TouchManager::addArea(area);
    return area;
  };
  auto inScene = areaOf(Director::runningScene()->addChild(make<Container>()).get());
  auto above = areaOf(Director::topLayerSprite().get());
  Director::replaceScene(classOf<D>());
  EXPECT_EQ(taken(), "endA endB");
  // Areas inside the scene that leaves go at once, before it is hidden; those of the layer above
  // stay.
  EXPECT_FALSE(TouchManager::hasArea(inScene));
  EXPECT_TRUE(TouchManager::hasArea(above));
  EXPECT_EQ(frame(), "hideC endC makeD showD");
  EXPECT_EQ(Director::numStackScenes(), 0);

  Director::pushScene(classOf<A>());
  frame();
  Director::pushScene(classOf<B>());
  frame();
  // The stack is D, A with B running. A is passed over without an endA, unlike the skipped scene
  // of popScene(2).
  Director::returnSceneByClass(classOf<D>());
  EXPECT_EQ(frame(), "hideB endB showD");
  // Nine changes after the first A: B, C, A, B, C, D, A, B and D again, with an arrow before each.
  EXPECT_EQ(Director::sceneHistoriesText().count("->"), 9);
}

/// Quick fingers ask for more than one change within a frame.
TEST_F(SceneTest, SeveralRequestsInAFrame) {
  // A is covered and B running when a case begins. A scene overtaken by a later request isn't
  // made: after two pushes C is dropped and D stands on A and B, hence 2 stacked.
  struct {
    const char* what;
    std::function<void()> ask;
    const char* events;
    int stacked;
  } cases[] = {
      {"two pushes", [] { Director::pushScene(classOf<C>()), Director::pushScene(classOf<D>()); },
       "hideB makeD showD", 2},
      {"push, pop", [] { Director::pushScene(classOf<C>()), Director::popScene(); }, "hideB showB",
       1},
      {"pop, push", [] { Director::popScene(), Director::pushScene(classOf<C>()); },
       "hideB endB makeC showC", 1},
      {"push, replace",
       [] {
         Director::pushScene(classOf<C>());
         Director::replaceSceneWithoutClearStack(classOf<D>());
       },
       "hideB makeD showD", 2},
      {"push, replace all",
       [] { Director::pushScene(classOf<C>()), Director::replaceScene(classOf<D>()); },
       "endA hideB endB makeD showD", 0},
  };
  for (auto& test : cases) {
    Director::replaceScene(classOf<A>());
    frame();
    Director::pushScene(classOf<B>());
    frame();
    test.ask();
    EXPECT_EQ(frame(), test.events) << test.what;
    EXPECT_EQ(Director::numStackScenes(), test.stacked) << test.what;
    EXPECT_EQ(frame(), "") << test.what;
  }
  Director::replaceScene(classOf<A>());
  frame();
  Director::pushScene(classOf<B>());
  frame();
  Director::pushScene(classOf<C>());
  frame();
  Director::popScene();
  Director::popScene();
  // The first pop makes B the target and the second passes over it, so B ends in that call; C is
  // hidden only in the frame.
  EXPECT_EQ(frame(), "endB hideC endC showA");
}

TEST_F(SceneTest, ARequestMadeDuringTheChangeComesNext) {
  auto b = make<B>();
  b->sigSceneActive.addOnce(b.get(), [] { Director::pushScene(classOf<C>()); });
  Director::pushScene(b);
  EXPECT_EQ(frame(), "hideA makeB showB");
  EXPECT_EQ(frame(), "hideB makeC showC");
  EXPECT_EQ(Director::numStackScenes(), 2);
}

TEST_F(SceneTest, ARequestInInitializeIsAboutTheNewScene) {
  // While B is being built a request counts from B, not from A, which the frame is leaving:
  // replaceSceneWithoutClearStack() ends B and keeps A covered, and popping leads back to A.
  struct {
    std::function<void(Scene*)> ask;
    const char* events;
    int stacked;
  } cases[] = {
      {[](Scene*) { Director::replaceSceneWithoutClearStack(classOf<C>()); },
       "hideA makeB showB|hideB endB makeC showC", 1},
      {[](Scene*) { Director::replaceScene(classOf<C>()); },
       "hideA makeB endA showB|hideB endB makeC showC", 0},
      {[](Scene*) { Director::popScene(); }, "hideA makeB showB|hideB endB showA", 0},
      {[](Scene* b) {
         // Within initialize() the Director still names A as the running scene, though the push
         // puts C above B.
         EXPECT_TRUE(Director::runningScene().as<A>());
         Director::pushScene(classOf<C>(), {}, {b, [] { told << "back"; }});
       },
       "hideA makeB showB|hideB makeC showC", 2},
  };
  for (auto& test : cases) {
    Director::replaceScene(classOf<A>());
    frame();
    Director::pushScene(make<Busy>(test.ask));
    // Kept in a variable because C++ doesn't fix the order of two frame() calls within one
    // expression.
    QString first = frame();
    EXPECT_EQ(first + "|" + frame(), test.events);
    EXPECT_EQ(Director::numStackScenes(), test.stacked) << test.events;
  }
  // Carries on from the last case, where C stands on B, so that case must stay last. The callback,
  // owned by B, comes once B is shown again.
  Director::popScene();
  EXPECT_EQ(frame(), "hideC endC showB back");
}

TEST_F(SceneTest, ARequestBetweenTwoScenesIsAboutTheNewOne) {
  Director::pushScene(classOf<Hasty>());
  EXPECT_EQ(frame(), "hideA makeB showB");
  EXPECT_EQ(frame(), "hideB endB makeC showC");
  EXPECT_EQ(Director::numStackScenes(), 1);

  Director::replaceScene(classOf<Parting>());
  frame();
  // Parting pushes C as it ends, when B isn't made yet. The push counts from B: B is shown for a
  // frame and then covered, which is why popping C leads to B.
  Director::replaceScene(classOf<B>());
  EXPECT_EQ(frame(), "hideD endD makeB showB");
  EXPECT_EQ(frame(), "hideB makeC showC");
  Director::popScene();
  EXPECT_EQ(frame(), "hideC endC showB");
}

TEST_F(SceneTest, ACoveredSceneMayAskForAnotherAsItEnds) {
  // The stack is A, Parting with B running. popScene(2) ends Parting within the call, and its push
  // puts C on A, which isn't shown in between; with replaceScene() the C asked for on the way is
  // dropped instead.
  struct {
    std::function<void()> ask;
    const char* events;
    int stacked;
  } cases[] = {
      {[] { Director::popScene(2); }, "endD hideB endB makeC showC", 1},
      {[] { Director::replaceScene(classOf<A>()); }, "endA endD hideB endB makeA showA", 0},
  };
  for (auto& test : cases) {
    Director::replaceScene(classOf<A>());
    frame();
    Director::pushScene(classOf<Parting>());
    frame();
    Director::pushScene(classOf<B>());
    frame();
    test.ask();
    EXPECT_EQ(frame(), test.events);
    EXPECT_EQ(Director::numStackScenes(), test.stacked) << test.events;
  }
}

TEST_F(SceneTest, ASceneThatFailsHalfWayIsEnded) {
  Guard::setHandler([](const UncaughtError& error) { told << error.message; });
  auto listener = make<Object>();
  Director::sigSceneFailed.add(listener.get(), [] { Director::pushScene(classOf<D>()); });
  // What b has asked for and started goes with it: neither the push nor the timer, due within the
  // second that is run, brings a C. The listener's D is what comes, above A.
  Director::pushScene(make<Busy>([](Scene* b) {
    Clock::after(b, 0.5, [] { Director::replaceScene(classOf<C>()); });
    Director::pushScene(classOf<C>());
    throw std::runtime_error("broken");
  }));
  driver.run(1);
  EXPECT_EQ(taken(), "hideA makeB endB broken makeD showD");
  EXPECT_EQ(Director::numStackScenes(), 1);
}

TEST_F(SceneTest, ASceneComesWholeThoughAPartFailsToReachTheStage) {
  class Failing : public Container {
    void onAddedToStage() override { throw std::runtime_error("hook"); }
  };
  Guard::setHandler([](const UncaughtError& error) { told << error.message; });
  auto last = make<Container>();
  Director::pushScene(make<Busy>([&](Scene* b) {
    b->sigAddedToStage().add(b, [] { throw std::runtime_error("listener"); });
    b->addChild(make<Failing>());
    b->addChild(last);
  }));
  // The listener comes before the child's hook. Both errors reach the handler, yet the child added
  // after the failing one is on the stage and B is shown.
  EXPECT_EQ(frame(), "hideA makeB listener hook showB");
  EXPECT_TRUE(last->isOnStage());
}

TEST_F(SceneTest, APopCallbackGoesWithItsOwner) {
  struct Row : Container {
    void take(const Value& value) { told << value.toText(); }
  };
  for (bool disposed : {false, true}) {
    auto row = make<Row>();
    Director::pushScene(classOf<B>(), {}, {row.get(), &Row::take});
    frame();
    if (disposed) row->dispose();
    // The test's own hold on the row ends here. The callback comes all the same, unless dispose()
    // was called on the row.
    row = nullptr;
    Director::popScene(1, "got");
    EXPECT_EQ(frame(), disposed ? "hideB endB showA" : "hideB endB showA got");
  }
}

TEST_F(SceneTest, AScreenSetAsideStaysWhole) {
  Director::pushScene(classOf<B>());
  frame();
  auto b = Director::runningScene();
  int ticks = 0;
  Signal<> tick;
  tick.add(b.get(), [&] { ++ticks; });
  // Puts A and B aside together, so the replaceScene() that follows hides B without ending either;
  // applying them ends D and brings B back, with A covered and B's listeners intact.
  Director::stashScenes();
  Director::replaceScene(classOf<D>());
  EXPECT_EQ(frame(), "hideB makeD showD");
  Director::applyStashedScenes();
  EXPECT_EQ(frame(), "hideD endD showB");
  tick.dispatch();
  EXPECT_EQ(ticks, 1);
  EXPECT_EQ(Director::numStackScenes(), 1);
  Director::popScene();
  EXPECT_EQ(frame(), "hideB endB showA");

  Director::pushScene(classOf<B>());
  frame();
  Director::stashScenes();
  Director::replaceScene(classOf<D>());
  frame();
  Director::dropStashedScenes();
  EXPECT_EQ(taken(), "endA endB");
}

TEST_F(SceneTest, AFailedSceneIsReportedOnce) {
  int reports = 0;
  Guard::setHandler([&](const UncaughtError&) { ++reports; });
  auto listener = make<InvisibleActor>();
  Director::sigSceneFailed.add(listener.get(), [] { Director::replaceScene(classOf<Broken>()); });
  Director::pushScene(classOf<Broken>());
  // The failure of the second Broken, asked for by the listener, doesn't lead to a third;
  // otherwise each would ask for another and the reports would go on past 2.
  for (int i = 0; i < 5; ++i) frame();
  EXPECT_EQ(reports, 2);  // the scene, and the one that was to tell of it
  Director::replaceScene(classOf<D>());
  EXPECT_EQ(frame(), "makeD showD");
}

TEST_F(SceneTest, ACoveredSceneStandsStill) {
  auto a = Director::runningScene();
  int steps = 0;
  auto actor = make<InvisibleActor>();
  actor->setUpdateFunc([&] { ++steps; });
  a->addActor(actor);
  a->delay(a.get(), 2, [] { told << "due"; });
  driver.run(1);
  EXPECT_NEAR(steps, 24, 1);
  Director::pushScene(classOf<B>());
  driver.run(60);
  // A minute under B adds next to nothing; at 24 steps a second it would be 1440.
  EXPECT_NEAR(steps, 25, 1);
  Director::popScene();
  // The delay of 2 s had used 1 before A was covered. With 0.8 it stands at 1.8, and the next 0.4
  // take it past 2.
  driver.run(0.8);
  EXPECT_FALSE(told.contains("due"));
  driver.run(0.4);
  EXPECT_TRUE(told.contains("due"));

  // Neither do frames go on in the background, and nothing catches up.
  steps = 0;
  XSoundManager::playBgm(make<XSound>(*Sound::fromAsset("sound/bgm/pomul_theme.mp3")));
  driver.setActive(false);
  driver.run(60);
  EXPECT_EQ(steps, 0);
  EXPECT_FALSE(XSoundManager::isPlayingBgm());
  driver.setActive(true);
  EXPECT_TRUE(XSoundManager::isPlayingBgm());
  driver.run(0.5);
  EXPECT_NEAR(steps, 12, 1);
}

class Button : public Container, public HasTouchArea {
 public:
  Ref<TouchArea> getTouchArea() const override { return area; }
  QString touchInfo() const override { return ""; }

  Ref<TouchArea> area = make<TouchArea>(QRectF(10, 10, 50, 50));
};

TEST_F(SceneTest, MakesRoomForABanner) {
  auto covered = make<Button>(), shown = make<Button>();
  Director::runningScene()->addChild(make<Container>())->addChild(covered);
  TouchManager::addArea(shown->area);
  Director::pushScene(classOf<B>());
  frame();
  FixedBanner::put({0, 0, 960, 51});
  // The root moves by half the banner's height, 51 / 2, and the touch areas must follow, even
  // those of a covered scene: 10 + 25.5 = 35.5.
  EXPECT_EQ(Director::rootSprite().y(), 25.5);
  EXPECT_EQ(covered->area->rect.y(), 35.5);
  EXPECT_EQ(shown->area->rect.y(), 35.5);
  FixedBanner::remove();
  EXPECT_EQ(covered->area->rect.y(), 10);
  EXPECT_EQ(shown->area->rect.y(), 10);
}

TEST_F(SceneTest, PointerEventsAreForThoseThatAskForThem) {
  Stage::get().setPointerEvents(true);
  auto box = [](double x) {
    auto shape = make<Shape>();
    shape->fill(0).rect(x, 0, 100, 100);
    shape->sigClick().add(shape.get(), [x] { told << QString::number(x); });
    return shape;
  };
  Container& scene = *Director::runningScene();
  scene.addChild(box(0));
  Director::runningScene()->addChildWithMouseEnabled(box(200));
  scene.addChild(make<Container>())->addChild(box(210));  // put in later, and in front
  driver.settle();
  driver.tap(QPointF(50, 50));
  // 250 lies in both boxes, 200 to 300 and 210 to 310. The one in front didn't ask for events, so
  // it must not keep the tap from the one behind.
  driver.tap(QPointF(250, 50));
  EXPECT_EQ(taken(), "200");
}

class Fade : public SerialTransition {
 public:
  Fade() : SerialTransition(0.3, 0.3, 0.2) {}
  void playOutTransitionTween() override { told << "out"; }
  void playInTransitionTween() override { told << "in"; }
};

TEST_F(SceneTest, ATransitionPlaysOneOutAndTheOtherIn) {
  Director::pushScene(classOf<B>(), {}, {}, make<Fade>());
  // After 0.55 s A has gone out and B isn't made. By 0.75 B is made and coming in, but showB is
  // told only later, by 1.25.
  driver.run(0.55);
  EXPECT_EQ(taken(), "hideA out");
  driver.run(0.2);
  EXPECT_EQ(taken(), "makeB in");
  EXPECT_TRUE(Director::runningScene()->visible());
  driver.run(0.5);
  EXPECT_EQ(taken(), "showB");
  EXPECT_EQ(Director::directorSprite()->numChildren(), 1);
}

TEST_F(SceneTest, ATransitionMayPlayAboveTheNavigation) {
  auto fade = make<Fade>();
  Director::pushScene(classOf<B>(), {}, {}, fade->withTopDraw());
  driver.run(0.55);
  EXPECT_EQ(fade->parent(), Director::topLayerSprite().get());
  driver.run(0.7);
  EXPECT_EQ(taken(), "hideA out makeB in showB");
  EXPECT_FALSE(fade->isOnStage());
  EXPECT_TRUE(Director::directorSprite()->holds(Director::runningScene().get()));
}

TEST_F(SceneTest, AnOwnerBeginsAndEndsHisScene) {
  auto picker = make<B>();
  // With autoFinalize off, popping hides the scene without ending it. finalizeWhenUnused() ends it
  // at once if it has been popped already, or else lets it end when it is popped.
  picker->autoFinalize = false;
  picker->initializeOnce();
  EXPECT_EQ(taken(), "makeB");
  Director::pushScene(picker);
  frame();
  Director::popScene();
  EXPECT_EQ(frame(), "hideB showA");
  picker->finalizeWhenUnused();
  EXPECT_EQ(taken(), "endB");

  picker = make<B>();
  picker->autoFinalize = false;
  Director::pushScene(picker);
  frame();
  picker->finalizeWhenUnused();
  Director::popScene();
  EXPECT_EQ(frame(), "hideB endB showA");
}

TEST_F(SceneTest, ASpriteThatIsMovedAndRemovedStepsNoMore) {
  Ref<Scene> scene = Director::runningScene();
  auto sprite = scene->addChild(make<ActorSprite>());
  // Being added again moves the sprite from the scene into the container. The Director must have
  // let go of it after both the move and the removal.
  scene->addChild(make<Container>())->addChild(sprite);
  sprite->removeFromParent();
  frame();
  EXPECT_FALSE(Director::hasActor(sprite));
}

TEST_F(SceneTest, DroppedScenesFallSilent) {
  Ref<Scene> first = Director::runningScene();
  for (bool stashed : {false, true}) {
    if (stashed) Director::stashScenes();
    Director::pushScene(classOf<B>());
    frame();
    // Due within the 2 s run below, when B has been dropped from under C. The word must not show,
    // and the way back tells no endB either.
    Clock::after(Director::runningScene().get(), 1, [] { told << "late"; });
    Director::pushScene(classOf<C>());
    frame();
    stashed ? Director::applyStashedScenes() : Director::returnScene(first);
    driver.run(2);
    EXPECT_EQ(taken(), "hideC endC showA") << stashed;
  }
}

}  // namespace
