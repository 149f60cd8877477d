/*
 * Plays one visit, a bear with too many rice balls, through a room, and holds a script loaded from
 * a text file and one built in code to the same expectations. Either source yields a Script, which
 * enterWith puts on stage. hearTheOffer then follows it up to the question and keeps the scene in
 * `room`, so accept and tapUntilRest can only come after it. A last test plays a short script
 * whose report to the server fails.
 */
#include <QImage>

#include "scenes/room/EmotionEffect.h"
#include "script/ScriptBuilder.h"
#include "script/ScriptLoader.h"
#include "support/Detour.h"
#include "support/Journey.h"
#include "support/ScriptedRoom.h"
#include "ui/GlobalTab.h"

namespace {

void enterWith(const Ref<Script>& script) {
  Director::replaceScene(make<ScriptedRoom::Loading>(std::vector{script}));
}

Ref<Script> visitFromFile() {
  auto script = Script::createBlankScript();
  ScriptLoader::load("/script/sample/visitor.tlk", false, script);
  return script;
}

Ref<Script> visitInCode() {
  // In talk, "|" parts the pages and "/" the lines. select pairs its answers with labels by
  // position, so もらう leads to "yes". The end() before that label keeps the refusal from running on
  // into the gift.
  constexpr int Bear = 1, RiceBall = 1;
  // clang-format off
  return ScriptBuilder::build()
      .setX(-160).walkYoko(180).waitMove()
      .addCharaRightSide("kuma", Bear, 370).setTarget(Bear).walkYoko(330).waitMove()
      .talk("こんにちは。/となりの森から来ました。|おにぎりを作りすぎちゃって。/ひとつ、もらってくれる？")
      .select("もらう,えんりょする", "yes,no")
      .label("no")
      .talk("そっか。また来るね。").walkRightSide().waitMove().end()
      .label("yes")
      .setTarget(0).viewEmotion(EmotionEffect::ID_HEART).action("yorokobi")
      .waitTime(1.5).delEmotion().talk("わあい、ありがとう！")
      .fadeOut(0.5, 40, 20, 60, 0.7).waitTime(1).talk("日がくれるまで、/いっしょに遊んだ。")
      .removeChara(Bear).action("stop_front").fadeIn(0.5).waitTime(0.5)
      .addItem(RiceBall, 1).getTolmi(10).updateValues().waitFuture()
      .showItemWindow(RiceBall, 1).end()
      .toScript();
  // clang-format on
}

const Detour toAVisit("visit of the bear", [] { enterWith(visitFromFile()); });

struct TalkJourney : Journey {
  Ref<ScriptedRoom> room;

  int wallBrightness() {
    // One pixel stands for the wall: on a picture of 960 x 640 it is the one at (480, 53).
    QImage screen = driver.picture();
    return qGray(screen.pixel(screen.width() / 2, screen.height() / 12));
  }
  void tapUntilRest() {
    until([&] {
      // Asked before each tap, so that no tap lands on a room already at rest.
      if (!room->rests()) tapAt({430, 40});
      pass(0.3s);
      return room->rests();
    });
  }

  void hearTheOffer(const Ref<Script>& script) {
    enterWith(script);
    reach<ScriptedRoom::Loading>();
    room = reach<ScriptedRoom>();
    until([&] { return room->pomul()->isWalking(); });
    EXPECT_LT(room->pomul()->x(), 0);
    EXPECT_FALSE(GlobalTab::instance().enable());
    see("となりの森から来ました。");
    EXPECT_EQ(room->pomul()->x(), 180);
    EXPECT_EQ(room->roomContainer()->getAdditionalChara(1)->x(), 330);
    picture("the first page");
    // The second page, behind the "|", must wait for a tap.
    EXPECT_FALSE(shows("おにぎりを"));
    tapUntil("もらう");
    EXPECT_FALSE(shows("こんにちは"));
    see("ひとつ、もらってくれる？");
    picture("the question");
  }

  void accept() {
    int riceBalls = player.count("おにぎり"), daylight = wallBrightness();
    qint64 tolmi = player.number("tolmi");
    tap("もらう");
    // Falls within the 1.5 seconds for which the script leaves the heart standing.
    pass(0.7s);
    EXPECT_TRUE(std::ranges::any_of(room->pomul()->children(), [](const Ref<Node>& child) {
      return bool(child.as<EmotionEffect>());
    }));
    glimpse("joy");
    tapUntil("いっしょに遊んだ。");
    picture("dusk");
    EXPECT_LT(wallBrightness(), daylight * 0.7);
    // The gift comes after this page in the script, so nothing may have been added yet.
    EXPECT_EQ(player.count("おにぎり"), riceBalls);
    tapUntil("おにぎり");
    picture("the present");
    // The item window opens before end(), so the bar is still locked, while the waitFuture before
    // it means that the gift is already recorded.
    EXPECT_FALSE(GlobalTab::instance().enable());
    EXPECT_EQ(player.count("おにぎり"), riceBalls + 1);
    EXPECT_EQ(player.number("tolmi"), tolmi + 10);
    EXPECT_EQ(UserData::viewer()->tolmi, tolmi + 10);
    tapUntilRest();
    EXPECT_NEAR(wallBrightness(), daylight, 2);
    EXPECT_TRUE(GlobalTab::instance().enable());
  }
};

TEST_F(TalkJourney, ARoomPlaysAScriptFromItsText) {
  startAs("veteran");
  hearTheOffer(visitFromFile());
  accept();

  // Counted anew, since accept has just added one.
  int riceBalls = player.count("おにぎり");
  hearTheOffer(visitFromFile());
  tap("えんりょする");
  see("そっか。また来るね。");
  tapUntilRest();
  EXPECT_EQ(player.count("おにぎり"), riceBalls);
  EXPECT_TRUE(room->roomContainer()->additionalChara.empty());
}

TEST_F(TalkJourney, AScriptBuiltInCodeDoesTheSame) {
  startAs("veteran");
  hearTheOffer(visitInCode());
  accept();
}

TEST_F(TalkJourney, AReportThatFailsIsToldAndTheRoomGoesOnWithoutTheGift) {
  startAs("veteran");
  qint64 tolmi = player.number("tolmi");
  enterWith(ScriptBuilder::build()
                .getTolmi(10)
                .addItem(1, 1)
                .updateValues()
                .waitFuture()
                .showItemWindow(1, 1)
                .end()
                .toScript());
  standIn.fail(500, "userData talk");
  room = reach<ScriptedRoom>();
  tap("OK");
  until([&] { return room->rests(); });
  EXPECT_EQ(UserData::viewer()->tolmi, tolmi);
  EXPECT_TRUE(GlobalTab::instance().enable());
}

}  // namespace
