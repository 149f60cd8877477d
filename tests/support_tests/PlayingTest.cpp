/*
 * Turns the test support on itself: screens are built with boxes, buttons and loaded pictures, and
 * the checks must report just what was put there. What the fixture builds hangs on one sheet, so a
 * case can be cleared away before the next. Buttons note their words in what was heard, and
 * taken() hands that over and empties it. Failures that are meant to come are caught by gtest's
 * own macros, which look for a piece of the message.
 */
#include <gtest/gtest-spi.h>

#include "platform/clip/Loader.h"
#include "platform/display/Shape.h"
#include "platform/text/Text.h"
#include "platform/time/Clock.h"
#include "support/Screen.h"
#include "support/StandIn.h"
#include "ui/dialog/TamveloDialog.h"
#include "zel/display/TouchButton.h"

namespace {

struct PlayingTest : ScreenTest {
  Ref<Container> sheet = Director::runningScene()->addChild(make<Container>());

  // The ground is 200 by 60 and the words begin at 10, so a text 180 wide just fits between equal
  // margins.
  Ref<Container> box(const QString& words, TextStyle style = {}) {
    auto made = make<Container>();
    made->addChild(make<Shape>())->fill(0xFFF8E6).roundRect(0, 0, 200, 60, 24);
    made->addChild(make<Text>(words, style))->setPosition(10, 10);
    return made;
  }
  Ref<TouchButton> button(const QString& words, double x, double y) {
    auto made = make<TouchButton>(box(words));
    made->setName("btn");
    made->setPosition(x, y);
    made->sigTouch.add(ear.get(), [=, this] { heard << words; });
    return sheet->addChild(made);
  }
  void load(const QString& address) { sheet->addChild(make<Loader>())->load(address); }
};

TEST_F(PlayingTest, APictureShowsEachKindOfFlawAndNoOther) {
  StandIn standIn;
  const QString tooLong = "ながいながいながいながいながいなまえ";
  auto write = [&](QString words, TextStyle style = {}) {
    return [=, this] { sheet->addChild(box(words, style)); };
  };
  // The words start 10 below the top of the box, so a mask 20 high leaves them 10 units, and one
  // 50 wide leaves them 40.
  auto writeBehindMask = [&](double width, double height) {
    return [=, this] {
      auto mask = make<Shape>();
      mask->fill(0).rect(0, 0, width, height);
      auto masked = sheet->addChild(box("ぴったり"));
      masked->setPosition(300, 200);
      masked->setMask(mask);
    };
  };
  const struct {
    const char* flaw;
    std::function<void()> build;
  } cases[] = {
      {"", write("ぴったり")},
      {"", write(tooLong, {.width = 180, .shrink = true})},
      {"", [&] { button("はい", 0, 0); }},
      {"", [&] { load("/profile/aoi.png"); }},
      {"", writeBehindMask(200, 60)},
      {"CutText", writeBehindMask(50, 60)},
      {"CutText", writeBehindMask(200, 20)},
      {"CutText", write(tooLong, {.width = 180})},
      {"CutText", write("いち\nに")},
      {"CutText", write(tooLong + tooLong, {.width = 180, .shrink = true})},
      {"CutText", [&] { sheet->addChild(box("はみだしている"))->setX(850); }},
      {"SpillingText", write(tooLong)},
      {"SpillingText", write(tooLong, {.width = 180, .multiline = true})},
      {"MissingGlyph", write("あ\U0010FFF0")},
      {"OffScreen", [&] { button("は", 860, 0); }},
      {"StrayArea", [&] { button("はい", 0, 0)->setY(40); }},
      {"ErrorPicture", [&] { load("/nothing.gif"); }},
      {"MadeUp", [&] { load("/icon/nobody_draws_this.svg"); }},
      {"MadeUp", [&] { load("/icon/nobody_draws_this.png"); }},
  };
  for (const auto& one : cases) {
    sheet->removeAllChildren();
    one.build();
    settle();
    QStringList found;
    for (const Flaw& flaw : Flaw::onStage()) found << flaw.toString().section(':', 0, 0);
    // The kinds are joined with a blank, so a second flaw fails a case as surely as a missing one.
    EXPECT_EQ(found.join(' ').toStdString(), one.flaw) << "case " << &one - cases;
  }
  // The png of the last case is still on the sheet. The first exception fits its address and lets
  // it pass; the second doesn't, so the failure names it.
  picture("meant", {{Flaw::MadeUp, "icon/nobody"}});
  EXPECT_NONFATAL_FAILURE(picture("other", {{Flaw::MadeUp, "stamp"}}), "nobody_draws_this.png");
}

TEST_F(PlayingTest, ATapWaitsUntilAFingerGetsToWhatIsMeant) {
  button("いと", 0, 0);
  button("いとまき", 0, 100);
  button("さとう", 0, 200);
  tap("いと");
  tap(nth(1, "btn"));
  tap(beside("さとう", "btn"));
  EXPECT_EQ(taken(), "いと いとまき さとう");

  TamveloDialog::showAlert("", "じゃまをします");
  settle();
  // The dialog lies over the button. Such a tap records a failure and throws as well, hence the
  // two nested macros.
  EXPECT_NONFATAL_FAILURE(EXPECT_ANY_THROW(tap("さとう")), "no finger gets to it");
  tap("OK");
  tap("さとう");
  EXPECT_EQ(taken(), "さとう");
}

TEST_F(PlayingTest, AnErrorAtTheDoorFailsTheTestUnlessItIsMeant) {
  auto stumble = [this] {
    Clock::next(ear.get(), [] { throw std::runtime_error("a stone"); });
    pass(0.1s);
  };
  // Excuses one error: the first stumble passes, and the same error a second time fails.
  expectError("stone");
  stumble();
  EXPECT_NONFATAL_FAILURE(stumble(), "a stone");
}

}  // namespace
