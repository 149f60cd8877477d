/*
 * Checks that questions and the busy screen hold back touches while they are up and put everything
 * back afterwards. On the desktop a question is drawn on the stage, and on Android it is a
 * QMessageBox. ask() opens one and settles, the test answers it, and taken() settles again and
 * hands over the answers. stageTaps counts the presses that got past whatever is open.
 */
#include <gtest/gtest.h>

#include <QApplication>
#include <QMessageBox>
#include <QPushButton>

#include "platform/driver/Driver.h"
#include "platform/stage/Stage.h"
#include "platform/window/NativeViews.h"
#include "zel/core/Dialog.h"
#include "zel/core/Director.h"
#include "zel/core/ZelRootSprite.h"
#include "zel/display/LoadingIconWithDark.h"
#include "zel/native/NativeUi.h"
#include "zel/ui/touch/ScreenTouchArea.h"
#include "zel/ui/touch/TouchManager.h"

namespace {

class DialogRoot : public ZelRootSprite {
  void start() override { Director::run(make<Scene>()); }
};

struct DialogTest : testing::Test {
  // The system decides which kind of dialog opens, so it has to be known when the driver is built.
  explicit DialogTest(const QString& system = "Desktop")
      : driver({.screen = {960, 640}, .device = {.system = system}}) {
    Stage::get().addChild(make<DialogRoot>());
    TouchManager::sigDown.add(ear.get(), [this] { ++stageTaps; });
  }
  void ask(const QString& message = "アプリを終了しますか？") {
    NativeUi::showQuestionDialog("確認", message, "終了する", "キャンセル")
        .then(ear.get(), [this](bool yes) { answers << (yes ? "yes" : "no"); });
    driver.settle();
  }
  QString taken() {
    driver.settle();
    return std::exchange(answers, {}).join(" ");
  }

  Driver driver;
  Ref<Object> ear = make<Object>();
  QStringList answers;
  int stageTaps = 0;
};

TEST_F(DialogTest, AsksAndKeepsTouchesFromAllElse) {
  TouchManager::setEnableTouchArea(false);
  ask();
  // The dialog needs pointer events for its own buttons. It switches them on for as long as it is
  // open, and they must be off again after the answer.
  EXPECT_TRUE(TouchManager::enableMouseEvent());
  driver.tap(QPointF(20, 20));
  EXPECT_EQ(stageTaps, 0);
  EXPECT_EQ(taken(), "");
  // The drawn dialog has its own label here, while the device's box shows the text that was
  // passed.
  driver.tap("ＯＫ");
  EXPECT_EQ(taken(), "yes");
  EXPECT_FALSE(TouchManager::enableMouseEvent());
  ask();
  // Another window closes meanwhile and puts the switch back.
  TouchManager::setEnableMouseEvent(false);
  driver.run(0.1);
  driver.tap("キャンセル");
  EXPECT_EQ(taken(), "no");
  EXPECT_FALSE(TouchManager::enableMouseEvent());
  EXPECT_FALSE(driver.find("btnCancel"));
  driver.tap(QPointF(20, 20));
  EXPECT_EQ(stageTaps, 1);

  // While one is open, native fields don't cover it.
  ask();
  EXPECT_TRUE(NativeViews::areHidden());
  // Taken away without an answer, the dialog still has to bring back the native fields and the
  // switch.
  Director::dialogLayerSprite()->removeAllChildren();
  EXPECT_FALSE(NativeViews::areHidden() || TouchManager::enableMouseEvent());

  // What is held when it comes doesn't act behind it.
  TouchManager::setEnableTouchArea(true);
  auto area = make<TouchArea>(QRectF(0, 0, 100, 100));
  area->sigUp.add(ear.get(), [this] { answers << "up"; });
  TouchManager::addArea(area);
  // The press goes to the area, so stageTaps stays 1. The question opens before the finger is
  // lifted, and the area must not hear of the release.
  driver.press({20, 20});
  ask();
  driver.release();
  EXPECT_EQ(taken(), "");
  EXPECT_EQ(stageTaps, 1);

  Dialog::closeAll();
  EXPECT_EQ(taken(), "no");
  ask();
  // With false the question goes without an answer, whereas the plain call answers "no".
  Dialog::closeAll(false);
  EXPECT_EQ(taken(), "");
}

TEST_F(DialogTest, ALongMessageLeavesTheButtonsOnTheScreen) {
  for (int length : {1, 8, 40, 400}) {
    // The longest message is 9 × 400 = 3600 characters, and the button must still end above the
    // stage's lower edge at 640.
    ask(QString("長いお知らせです。").repeated(length));
    QRectF button = driver.get("btnOk")->boundsIn(Stage::get());
    EXPECT_LT(button.bottom(), 640) << length;
    driver.tap("ＯＫ");
    EXPECT_EQ(taken(), "yes") << length;
  }
}

struct PhoneDialogTest : DialogTest {
  PhoneDialogTest() : DialogTest("Linux 5.4") {}

  void close(int index) {
    auto* box = qobject_cast<QMessageBox*>(QApplication::activeModalWidget());
    ASSERT_TRUE(box);
    // Below 0 the box is dismissed without a button, which has to count as "no".
    if (index < 0) return box->reject();
    for (QAbstractButton* button : box->buttons()) {
      if (button->text() == (index == 0 ? "終了する" : "キャンセル")) return button->click();
    }
    FAIL() << "no such button";
  }
};

TEST_F(PhoneDialogTest, AsksWithTheDevicesOwnBox) {
  for (auto [index, answer] : {std::pair(0, "yes"), {1, "no"}, {-1, "no"}}) {
    ask();
    close(index);
    EXPECT_EQ(taken(), answer) << index;
  }
}

TEST_F(DialogTest, TheBusyScreenGoesWhenAllWaitsAreOver) {
  using Busy = LoadingIconWithDark;
  // Nothing is open yet. If this were counted, the first hide() after the two calls of show()
  // would already end the wait.
  Busy::hide();
  // Set before the screen is up, this has no effect: it opens with 0.4.
  Busy::setDarkAlpha(0.9);
  Busy::show(10);
  Busy::show(90);
  auto dark = Director::systemTopLayer()->children().end()[-2];  // behind the icon
  EXPECT_EQ(dark->alpha(), 0.4);
  Busy::setDarkAlpha(0.1);
  EXPECT_EQ(dark->alpha(), 0.1);
  Busy::hide();
  EXPECT_TRUE(Busy::isShowing());
  driver.tap(QPointF(20, 20));
  EXPECT_EQ(stageTaps, 0);
  Busy::hide();
  EXPECT_FALSE(Busy::isShowing() || TouchManager::hasArea(ScreenTouchArea::instance()));

  // One that must not end early stays, and comforts whoever waits. It holds up no other's end.
  const QString comfort = "まだお返事を待っています";
  Busy::show(10);
  Busy::hold();
  driver.run(19);
  EXPECT_FALSE(driver.shows(comfort));
  // 79 seconds in all, far past the limit of 10. The hold keeps it up, and letGo() ends it at once
  // because the limit is over.
  driver.run(60);
  EXPECT_TRUE(driver.shows(comfort));
  Busy::letGo();
  EXPECT_FALSE(driver.shows(comfort) || Busy::isShowing());

  // The first wait sets the limit, in the time of frames.
  Busy::show(10);
  Busy::show(90);
  driver.setActive(false);
  // Time spent inactive doesn't count: after these 60 seconds there are still 10 to go, so it is
  // up after 9 more and gone after 11.
  driver.run(60);
  driver.setActive(true);
  driver.run(9);
  EXPECT_TRUE(Busy::isShowing());
  driver.run(2);
  EXPECT_FALSE(Busy::isShowing());
  Busy::hide();
  Busy::show();
  Busy::show();
  // With true it ends both waits in one call.
  Busy::hide(true);
  EXPECT_FALSE(Busy::isShowing());
  driver.tap(QPointF(20, 20));
  EXPECT_EQ(stageTaps, 1);
}

}  // namespace
