/*
 * Plays a real character drawing on a stage whose time advances only when the driver runs it, and
 * checks its actions, walks, clothes, moods and marks. The fixture counts completed moves and
 * collects the names of ended actions, which the tests compare after running frames. Much depends
 * on signals that arrive in a later frame than the call that caused them. Some tests build a
 * second character from inline art or add a mover or balloon beside the first.
 */
#include <gtest/gtest.h>

#include "helper/party/PartyHelper.h"
#include "platform/driver/Driver.h"
#include "platform/stage/Stage.h"
#include "scenes/room/Chara.h"
#include "scenes/room/EmotionEffect.h"
#include "scenes/room/MoveObjectActor.h"
#include "support/FixedBanner.h"
#include "support/Screen.h"
#include "zel/core/Director.h"
#include "zel/core/ZelRootSprite.h"

namespace {

// Starts an empty scene as soon as the root is on the stage, because the fixture asks for the
// running scene right afterwards.
class CharaRoot : public ZelRootSprite {
  void start() override { Director::run(make<Scene>()); }
};

// Each test begins with the character at (249, 335), and the distances in the tests count from
// there. Both signals are connected in the constructor, so moves and ended cover the whole test
// unless it clears them.
struct CharaTest : testing::Test {
  CharaTest() {
    Stage::get().addChild(make<CharaRoot>());
    chara = load("app:/chara/pomul");
    chara->setPosition(249, 335);
    Director::runningScene()->addChild(chara);
    chara->sigCompleteMove.add(chara.get(), [this] { ++moves; });
    chara->sigGraphicSymbolStop.add(chara.get(),
                                    [this](const QString& action) { ended << action; });
  }
  ~CharaTest() override {
    chara->dispose();
    chara->removeFromParent();
  }

  // Loading finishes only while the driver runs, so the character is made after the loader reports
  // that it is complete.
  Ref<Chara> load(const QString& address) {
    auto loader = make<Loader>();
    loader->load(address);
    EXPECT_TRUE(driver.until([&] { return loader->isComplete(); }));
    return make<Chara>(loader);
  }
  // The class on the root element is part of the wrapper, so a caller passes only the metadata and
  // shapes that go inside.
  Ref<Chara> fromArt(const QByteArray& inside) {
    auto loader = make<Loader>();
    loader->loadBytes("<svg xmlns='http://www.w3.org/2000/svg' class='Clip'>" + inside + "</svg>");
    EXPECT_TRUE(driver.until([&] { return loader->isComplete(); }));
    return make<Chara>(loader);
  }
  // Steps one frame at a time, so that work put off to the next frame gets its turn, which a
  // single long run would not show as clearly.
  void frames(int count) {
    for (int i = 0; i < count; ++i) driver.run(1.0 / Stage::FrameRate);
  }

  Driver driver;
  Ref<Chara> chara;
  int moves = 0;
  QStringList ended;
};

TEST_F(CharaTest, KnowsEveryAction) {
  const QStringList all{"stop_front",
                        "stop_left",
                        "stop_right",
                        "stop_back",
                        "walk_left",
                        "walk_right",
                        "walk_front",
                        "walk_back",
                        "run_left",
                        "run_right",
                        "fastwalk_front",
                        "run_back",
                        "banzai",
                        "hatena",
                        "ojigi",
                        "bikkuri",
                        "shock",
                        "age",
                        "hee",
                        "atafuta",
                        "kyorokyoro",
                        "tameiki",
                        "dokidoki",
                        "kobushi",
                        "kiran",
                        "tehehe",
                        "cry",
                        "yorokobi",
                        "angry",
                        "sitting_front",
                        "sleep_up",
                        "tel_talk",
                        "shake_hip",
                        "houki",
                        "taiso1",
                        "special_siko",
                        "komaru",
                        "jumping",
                        "ukiuki",
                        "gogo",
                        "good_taste",
                        "babaan",
                        "sit_front",
                        "sit_left",
                        "sleep_end",
                        "after_sleep",
                        "tel_start",
                        "tel_end",
                        "stumble",
                        "after_stumble_look",
                        "after_stumble_cry",
                        "eat01",
                        "eat02",
                        "eat03",
                        "eat04",
                        "eat05",
                        "onsen",
                        "unhappy2",
                        "sleep_down",
                        "sleep_front",
                        "sleep_back"};
  EXPECT_FALSE(chara->isNewFormat);
  for (const QString& action : all) {
    // A missing label ends the test here, since the check of the first child below would then
    // describe the wrong action.
    ASSERT_TRUE(chara->mc->hasLabel(action)) << action.toStdString();
    chara->setAction(action);
    // What goes round does so in a clip of its own, and what plays once in the character's.
    bool goesRound = static_cast<bool>(chara->mc->childAt(0).as<Clip>());
    EXPECT_EQ(goesRound, !Chara::isGraphicSymbol(action)) << action.toStdString();
  }
}

// A finished action reports its name once and holds its last frame. Setting the same action again
// does nothing unless the second argument forces a restart, and an unknown name falls back to
// stop_front.
TEST_F(CharaTest, AnActionPlaysOnce) {
  chara->setAction("ojigi");
  EXPECT_TRUE(chara->isPlaying);
  EXPECT_TRUE(driver.until([&] { return !chara->isPlaying; }, 3));
  EXPECT_EQ(ended, QStringList{"ojigi"});
  int last = chara->mc->currentFrame();
  frames(5);
  EXPECT_EQ(chara->mc->currentFrame(), last);
  EXPECT_EQ(chara->mc->currentLabel(), "ojigi");

  chara->setAction("ojigi");
  EXPECT_FALSE(chara->isPlaying);
  chara->setAction("ojigi", true);
  EXPECT_TRUE(chara->isPlaying);
  frames(3);
  // One after the other within a frame: each is watched to its end.
  chara->setAction("yorokobi");
  chara->setAction("hee");
  // Cleared after both calls, so that only what ends from here on is counted: the replaced
  // yorokobi must not report an end later.
  ended.clear();
  EXPECT_TRUE(driver.until([&] { return !chara->isPlaying; }, 3));
  EXPECT_EQ(ended, QStringList{"hee"});

  chara->setAction("unknown");
  EXPECT_EQ(chara->currentAction, "stop_front");
}

TEST_F(CharaTest, ThePauseHoldsAnAction) {
  chara->setAction("ojigi");
  frames(3);
  driver.setActive(false);
  int frame = chara->mc->currentFrame();
  // A whole second passes while inactive, and the frame must not move. The check after
  // reactivation shows that the action goes on from there.
  driver.run(1);
  EXPECT_EQ(chara->mc->currentFrame(), frame);
  driver.setActive(true);
  frames(2);
  EXPECT_GT(chara->mc->currentFrame(), frame);
}

TEST_F(CharaTest, Walks) {
  // The way from 249 to 299 is 50 at about 100 a second. After 0.25 s it is near 274, and after
  // 0.65 s it has arrived and signalled once.
  chara->walkYoko(299);
  EXPECT_EQ(chara->currentAction, "walk_right");
  driver.run(0.25);
  EXPECT_NEAR(chara->x(), 274, 5);
  EXPECT_EQ(moves, 0);
  driver.run(0.4);
  EXPECT_EQ(chara->x(), 299);
  EXPECT_EQ(moves, 1);
  EXPECT_EQ(chara->currentAction, "stop_front");

  double scale = chara->scaleX();
  chara->changeWalkSpeed(0.33);
  // This name replaces stop_front at the end of the next move and is used up by it, so it has to
  // be set anew for each walk.
  chara->actionAfterCompleteMove = "ojigi";
  // From 335 to 311 is 24, which takes half a second: still walking after 0.4 s, done after 0.7 s.
  chara->runTate(311);  // 48 a second
  EXPECT_EQ(chara->currentAction, "run_back");
  driver.run(0.4);
  EXPECT_TRUE(chara->isWalking());
  driver.run(0.3);
  EXPECT_EQ(chara->y(), 311);
  EXPECT_EQ(chara->currentAction, "ojigi");
  EXPECT_TRUE(chara->actionAfterCompleteMove.isEmpty());
  EXPECT_LT(chara->scaleX(), scale);
  // The scale follows y, so moving up makes the character smaller. At y 311 this comes to 0.9632.
  EXPECT_NEAR(chara->scaleX(), 0.375 + 346 * 0.0017, 1e-9);

  chara->walkYoko(299);  // where it stands already
  // Setting it after the call still works, because even a walk of no length completes later and
  // not inside walkYoko.
  chara->actionAfterCompleteMove = "hee";
  driver.run(0.1);
  EXPECT_EQ(chara->currentAction, "hee");
}

TEST_F(CharaTest, AWalkThatIsInterruptedTellsNobody) {
  chara->walkYoko(300);
  frames(3);
  // A new action abandons the walk. The remaining way would need about half a second, so 1.5 s at
  // the same x proves that it stopped for good.
  chara->setAction("hee");
  double x = chara->x();
  driver.run(1.5);
  EXPECT_EQ(chara->x(), x);
  chara->walkYoko(0);
  chara->stopMove();
  frames(2);
  EXPECT_EQ(chara->currentAction, "stop_front");
  EXPECT_EQ(moves, 0);
}

TEST_F(CharaTest, AnActionOutlastsAWalkOfNoLength) {
  chara->setAction("hee");
  chara->walkYoko(chara->x());
  // The walk of no length still has its completion to come, which would put the character in
  // stop_front. Setting the action again, even the same one, must prevent that.
  chara->setAction("hee");
  frames(2);
  EXPECT_EQ(chara->currentAction, "hee");
}

// The first walk is over at once, yet its signal is still due. Cancelling drops that one signal,
// and a second cancel must not carry over to the next walk, so the walk of 8 gives the only count.
TEST_F(CharaTest, ALateSignalCanBeSwallowed) {
  chara->walkYoko(chara->x());
  EXPECT_FALSE(chara->isWalking());
  chara->cancelDispatchSigCompleteMove();
  chara->cancelDispatchSigCompleteMove();  // there is only one to come
  chara->walkYoko(chara->x() + 8);
  driver.run(0.5);
  EXPECT_EQ(moves, 1);
}

TEST_F(CharaTest, StaysAboveABanner) {
  FixedBanner::put({0, 540, 960, 100});
  chara->setY(300);
  chara->walkTate(360);
  driver.run(1);
  // The target 360 lies at 622.8 on the screen with the room's scale of 1.73, below the banner's
  // top edge at 540. The walk ends one pixel above that edge, at about 311.6.
  EXPECT_NEAR(chara->y(), 539 / 1.73, 1e-9);
  // The banner is set through static calls, so it is taken away again before other tests run.
  FixedBanner::remove();
}

TEST_F(CharaTest, NewClothesLackSomeActions) {
  const QByteArray clothes =
      "<metadata>\nstop_front loop 4\neat01 1\n body off\nwalk_left loop 4\n"
      "after_stumble_cry 1\n body off\n</metadata><g id='body'><rect width='9' height='9'/></g>";
  auto dressed = fromArt(clothes);
  EXPECT_TRUE(dressed->isNewFormat);
  EXPECT_EQ(dressed->mc->currentFrame(), 1);
  dressed->setAction("stop_front", true);
  dressed->nextAction();
  // Stepping goes from stop_front to walk_left and back, passing over the two labels that merely
  // switch the body off.
  EXPECT_EQ(dressed->currentAction, "walk_left");
  dressed->nextAction();
  EXPECT_EQ(dressed->currentAction, "stop_front");

  Ref<Clip> old = chara->mc, fresh = dressed->mc;
  EXPECT_EQ(chara->replaceClip(fresh, "walk_left"), old);
  EXPECT_TRUE(chara->isNewFormat);
  EXPECT_EQ(chara->currentAction, "walk_left");
  // replaceClip hands back the clip it took off. The donor gets that one, so that it no longer
  // holds the clip now worn by chara when it is disposed.
  dressed->mc = old;
  dressed->dispose();
}

TEST_F(CharaTest, APartyShowsInItsMood) {
  // This fixture is not a ScreenTest itself, so the services are started by hand.
  ScreenTest::startServices();
  EXPECT_EQ(chara->getSatsfiedActionName(), "yorokobi");
  // The text between percent signs is a placeholder, resolved to the name that
  // getSatsfiedActionName returns.
  chara->setAction("%satisfied%");
  EXPECT_EQ(chara->currentAction, "yorokobi");
  PartyHelper::PartyGuests guests;
  for (int satisfied : {0, 4, 9}) {
    guests.push_back(make<PartyGuest>());
    guests.back()->satisfied = satisfied;
  }
  for (auto [id, action] :
       {std::pair(0, "yorokobi"), {3, "komaru"}, {4, "jumping"}, {9, "yorokobi"}}) {
    EXPECT_EQ(Chara::satisfiedAction(id, guests), action);
  }
}

TEST_F(CharaTest, IsMovedInStraightLines) {
  auto mover = make<MoveObjectActor>();
  int done = 0;
  mover->sigCompleteMove.add(mover.get(), [&] { ++done; });
  Director::addActor(mover);
  // One move of 30 in a second plus two repeats make three legs, from 249 to 339, each with its
  // own signal. The distance of 0 leaves y alone, so a value set from outside stays.
  mover->startMoveTime(chara, 30, 0, 1, 2);
  driver.run(0.5);
  chara->setY(300);  // an axis without a distance is free
  frames(2);
  EXPECT_EQ(chara->y(), 300);
  driver.run(3);
  EXPECT_EQ(chara->x(), 339);
  EXPECT_EQ(done, 3);
  // Stopped before any frame has run, so the character must not jump toward the target.
  mover->startMovePoint(chara, 0, 0, 1);
  mover->stopMove();
  driver.run(1.5);
  EXPECT_EQ(chara->x(), 339);
  mover->dispose();
}

TEST_F(CharaTest, ShowsOneFeelingAtATime) {
  int children = chara->numChildren();
  for (unsigned id = 0; id <= EmotionEffect::ID_SILENT; ++id) {
    chara->addEmotion(id, 5);
    // A new mark takes the place of the former one: the count stays one above the start, and the
    // mark sits at index children.
    ASSERT_EQ(chara->numChildren(), children + 1);
    EXPECT_FALSE(chara->childAt(children)->contentBounds().isEmpty()) << id;
  }
  chara->addEmotion(EmotionEffect::ID_HUNGRY, 5);
  EXPECT_EQ(chara->childAt(children)->y(), -23.8);
  chara->removeEmotion();
  EXPECT_EQ(chara->numChildren(), children);
}

// The balloon hides a mark only while it is on the stage, which is why the first HATENA is visible
// although clearHeadFor was already called. Adding or removing the balloon changes the present
// mark at once, and a mark added meanwhile obeys the same rule, except one that lies on the face.
TEST_F(CharaTest, NoMarkLooksOutFromUnderABalloon) {
  auto shows = [&] { return chara->children().back()->visible(); };
  auto balloon = make<Container>();
  chara->clearHeadFor(*balloon);
  chara->addEmotion(EmotionEffect::ID_HATENA);
  EXPECT_TRUE(shows());
  Director::runningScene()->addChild(balloon);
  EXPECT_FALSE(shows());
  chara->addEmotion(EmotionEffect::ID_TARE_ASE);
  EXPECT_TRUE(shows()) << "on its face";
  chara->addEmotion(EmotionEffect::ID_HATENA);
  EXPECT_FALSE(shows());
  balloon->removeFromParent();
  EXPECT_TRUE(shows());
}

}  // namespace
