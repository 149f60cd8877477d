/*
 * Plays the game through Driver, which gives the stage a screen, moves its time on and taps or
 * types as a player would, and then checks the stage, the picture or the text of a field.
 * GameWindow is measured beside it, on screens of several sizes and densities. Tests reach the
 * same Stage through its get, and dialogs and disposed fields are given settle or run before their
 * effect is looked at.
 */
#include <gtest/gtest.h>

#include <QGuiApplication>
#include <QInputMethodEvent>
#include <ctime>

#include "app/Floors.h"
#include "platform/driver/Driver.h"
#include "platform/stage/Stage.h"
#include "platform/text/TextInput.h"
#include "platform/time/Clock.h"
#include "platform/window/GameWindow.h"
#include "platform/window/NativeViews.h"
#include "ui/dialog/TamveloDialog.h"
#include "zel/core/Director.h"
#include "zel/core/ZelRootSprite.h"

namespace {

// Opens its question when it starts, so a test adds it to the stage and settles before it looks
// for the words.
class QuestionRoot : public ZelRootSprite {
  void start() override {
    Floors::connect();
    Director::run(make<Scene>());
    TamveloDialog::showQuestionDialog("", "引っ越してきました。よろしくね！");
  }
};

TEST(Driver, PlaysOnEveryScreen) {
  // The expected width is 640 times the screen's proportion, held between 960 and 1296: 1920 x
  // 1080 gives 1137.78, 1024 x 768 would give 853.33 and is raised, and 2340 x 1080 would give
  // 1386.67 and is cut.
  struct Case {
    QSize screen;
    double visibleWidth;
  } cases[] = {
      {{960, 640}, 960}, {{1024, 768}, 960}, {{2340, 1080}, 1296}, {{1920, 1080}, 1137.78}};
  Driver driver;
  for (const Case& shape : cases) {
    driver.resize(shape.screen);
    EXPECT_NEAR(Stage::get().screen().visible().width(), shape.visibleWidth, 0.01);
    auto game = Stage::get().addChild(make<QuestionRoot>());
    driver.settle();
    EXPECT_EQ(driver.picture().size(), shape.screen);
    EXPECT_TRUE(driver.shows("引っ越して"));
    driver.tap("はい");
    driver.settle();
    EXPECT_FALSE(driver.shows("引っ越して"));
    Stage::get().removeChild(game);
  }
}

TEST(GameWindow, KeepsItsShapeOnASmallScreen) {
  // Each row has the wanted size, the room and the size that opens. The rows agree with margins of
  // 16 across and 48 down, fractions dropped: 728 leaves 680 of height, and 680 * 1280 / 720 =
  // 1208.9 opens as 1208.
  const std::tuple<QSize, QSize, QSize> cases[] = {{{960, 640}, {1920, 1040}, {960, 640}},
                                                   {{960, 640}, {1024, 560}, {768, 512}},
                                                   {{1280, 720}, {1366, 728}, {1208, 680}},
                                                   {{1296, 640}, {960, 700}, {944, 466}}};
  for (const auto& [size, room, opens] : cases) {
    EXPECT_EQ(GameWindow::fitted(size, room), opens) << room.width() << " x " << room.height();
  }
}

/// A window on a screen whose pixels become finer, which tells it nothing.
class MovedWindow : public GameWindow {
 public:
  using GameWindow::GameWindow;
  double ratio = 1;

 protected:
  // Qt takes the ratio as a whole number or scaled up to keep its fraction; 1.25 would be just 1
  // in the first form.
  int metric(PaintDeviceMetric what) const override {
    if (what < PdmDevicePixelRatio) return GameWindow::metric(what);
    if (what == PdmDevicePixelRatio) return qRound(ratio);
    // Newer versions of Qt first ask in ways of their own.
    return what == PdmDevicePixelRatioScaled ? qRound(ratio * devicePixelRatioFScale()) : 0;
  }
};

TEST(GameWindow, FollowsTheScreenThatItIsOn) {
  Driver driver;
  MovedWindow window({960, 640});
  auto input = make<TextInput>();
  input->setViewPort({480, 320, 240, 40});
  window.show();
  window.present();
  window.ratio = 1.25;
  window.present();
  EXPECT_EQ(Stage::get().screen().pixels, QSize(1200, 800));
  // On a full screen the pixels stay, and the units become larger.
  window.ratio = 2.5;
  // 480 x 320 units at 2.5 are again 1200 x 800 pixels, but the stage's 960 units now span half as
  // many window units. The field must move from 480, 320 to 240, 160 and shrink to 120 x 20, which
  // puts its middle at 300, 170.
  window.resize(480, 320);
  EXPECT_TRUE(window.childAt(300, 170));
  input->dispose();
  driver.run(0.1);
}

TEST(GameWindow, APartThatIsShownAnewFitsTheRest) {
  Driver driver;
  Stage::get().addChild(make<QuestionRoot>());
  driver.settle();
  MovedWindow window({960, 640});
  window.ratio = 1.25;
  QImage whole = window.picture(), mended = whole;
  QRect part(301, 250, 77, 60);  // it begins amid a pixel
  // At 1.25 the part begins at pixel 376.25, 312.5, and its edges must still match the whole
  // picture.
  window.render(&mended, part.topLeft(), part);
  EXPECT_EQ(mended, whole);
}

TEST(Driver, InTheBackgroundNothingIsDrawn) {
  Driver driver;
  auto ear = make<Object>();
  int drawn = 0;
  Stage::get().sigDrawn.add(ear.get(), [&] { ++drawn; });
  driver.setActive(false);
  driver.run(1);
  EXPECT_EQ(drawn, 0);
  driver.setActive(true);
  driver.run(1);
  EXPECT_GT(drawn, 0);
}

TEST(Driver, AQuietMinuteTakesNoTime) {
  Driver driver;
  Stage::get().addChild(make<QuestionRoot>());
  int before = Stage::get().frame();
  std::clock_t began = std::clock();  // the processor's time, whatever else the machine does
  driver.run(60);
  EXPECT_LT(std::clock() - began, 5 * CLOCKS_PER_SEC);
  EXPECT_NEAR(Stage::get().frame() - before, 60 * Stage::FrameRate, 1);
}

TEST(Driver, TypesIntoNativeFields) {
  Driver driver;
  auto input = make<TextInput>();
  input->setViewPort({100, 100, 300, 40});
  input->setMaxChars(4);
  input->setRestrict("0-9");
  int changes = 0, submits = 0;
  input->sigChange.add(input.get(), [&] { ++changes; });
  input->sigSubmit.add(input.get(), [&] { ++submits; });
  EXPECT_THROW(driver.type("1"), std::runtime_error);
  input->assignFocus();
  driver.type("12ab345");
  driver.key(Qt::Key_Return);
  EXPECT_EQ(input->text(), "1234");
  EXPECT_EQ(submits, 1);
  driver.key(Qt::Key_Home);
  // At the front, 9 makes 91234, cut to 9123, and 8 makes 98123, cut to 9812: a full field loses
  // its end, not what was just typed.
  driver.type("9a8");  // the caret stays where the player types
  EXPECT_EQ(input->text(), "9812");
  NativeViews::hideAll();  // a message box opens
  EXPECT_FALSE(driver.canType());
  NativeViews::showAll();
  EXPECT_TRUE(driver.canType());
  input->dispose();
  driver.run(0.1);
  EXPECT_THROW(driver.type("1"), std::runtime_error);
}

TEST(Driver, AClickLeavesWhatIsBeingConvertedInItsPlace) {
  Driver driver;
  for (bool multiline : {false, true}) {
    auto input = make<TextInput>(multiline);
    input->setViewPort({100, 100, 300, 40});
    input->assignFocus();
    driver.type("むる");
    QInputMethodEvent converting("ぽ", {}), converted;
    converted.setCommitString("ぽ");
    QCoreApplication::sendEvent(QGuiApplication::focusObject(), &converting);
    // A drag without length is a click, here at the field's left edge. If it moved the caret there
    // before the commit, the text would become ぽむる.
    EXPECT_TRUE(driver.dragNative({101, 120}, {101, 120}));
    QCoreApplication::sendEvent(QGuiApplication::focusObject(), &converted);
    EXPECT_EQ(input->text(), "むるぽ");
    input->dispose();
    driver.run(0.1);
  }
}

}  // namespace
