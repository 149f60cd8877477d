/*
 * Checks the message boxes, toasts and loading mark that lie above the game, and how they share
 * the screen and the touches with it. A box takes over the touch switches while it is open, notes
 * what the game sets meanwhile and applies that when the last box has gone. Toasts stack upwards
 * from the bottom and leave when their own time is up. The loading mark counts its users.
 * Simulated time drives it all, and answers are collected as words in order.
 */
#include "platform/stage/Stage.h"
#include "platform/window/NativeViews.h"
#include "support/FixedBanner.h"
#include "support/Screen.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/toast/Toast.h"
#include "ui/toast/ToastSprite.h"
#include "util/waiting/LoadingIcon.h"
#include "zel/ui/touch/TouchManager.h"
#include "zel/util/Notice.h"

namespace {

struct MessageTest : ScreenTest {
  void ask(const QString& question) {
    TamveloDialog::showQuestionDialog("", question).then(ear.get(), [this, question](bool yes) {
      heard << question + (yes ? ":yes" : ":no");
    });
    driver.settle();
  }
  // One digit each for mouse events, the stage signal and touch areas, so "100" is the state under
  // a box.
  static QString switches() {
    return QString::number(TouchManager::enableMouseEvent()) +
           QString::number(TouchManager::enableStageTouchSignal) +
           QString::number(TouchManager::enableTouchArea());
  }
  std::vector<double> toasts() {
    std::vector<double> places;
    for (const auto& node : Director::systemTopLayer()->children()) {
      if (node.as<ToastSprite>()) places.push_back(node->y());
    }
    return places;
  }
};

TEST_F(MessageTest, ABoxTakesAllTouchesAndGivesThemBack) {
  TouchManager::setEnableMouseEvent(true);
  TouchManager::setEnableTouchArea(false);
  ask("A");
  EXPECT_EQ(switches(), "100");
  EXPECT_TRUE(Director::isShowingTamveloDialog() && NativeViews::areHidden());
  // The game behind goes on and changes its mind, also while there are two.
  TouchManager::setEnableTouchArea(true);
  driver.run(0.1);
  EXPECT_EQ(switches(), "100");
  ask("B");
  TouchManager::setEnableMouseEvent(false);
  driver.run(0.1);
  EXPECT_EQ(switches(), "100");
  driver.tap("いいえ");
  driver.settle();
  // B is answered, but A is still open and keeps hold of the touches.
  EXPECT_EQ(taken() + switches(), "B:no100");
  // A tap beside the box neither closes it nor reaches the game.
  driver.tap(QPointF(20, 20));
  driver.tap("はい");
  driver.settle();
  // Not the state before the boxes, but what the game asked for since: the mouse was turned off
  // and the touch areas on.
  EXPECT_EQ(taken() + switches(), "A:yes011");
  EXPECT_FALSE(Director::isShowingTamveloDialog() || NativeViews::areHidden());

  // A row of a list that is held when a box comes isn't tapped.
  TouchManager::setEnableMouseEvent(true);
  bool isTap = true;
  Stage::get().sigPointerUp().add(&Stage::get(), [&](PointerEvent& up) { isTap = !up.cancelled; });
  driver.press({20, 20});
  ask("C");
  // Checked before the release, so the opening box itself must have cancelled the press.
  EXPECT_FALSE(isTap);
  driver.release();
  TouchManager::setEnableMouseEvent(false);
  // The handler writes to a local variable and belongs to the stage, which lives longer than this
  // test.
  Stage::get().sigPointerUp().removeAll();
  // Boxes that are removed without an answer have to give the touches back too.
  Director::dialogLayerSprite()->removeAllChildren();
  EXPECT_EQ(switches(), "011");
}

TEST_F(MessageTest, AMessageIsOnTheScreenOnce) {
  const auto boxes = [] { return Director::dialogLayerSprite()->numChildren(); };
  for (const char* who : {"a", "b"}) {
    TamveloDialog::showAlert("", "通信に失敗しました").then(ear.get(), [=, this] { heard << who; });
  }
  // The second request joins the box that is already there, and one tap on OK later answers both
  // callers.
  EXPECT_EQ(boxes(), 1);
  TamveloDialog::showAlert("", "通信に失敗しました", {.ofScene = true});
  TamveloDialog::showAlert("", "売り切れです", {.ofScene = true});
  // A message that belongs to the scene gets a box of its own, even with the same words, because
  // it has to go with the scene while the other stays.
  EXPECT_EQ(boxes(), 3);
  Director::replaceScene(make<Scene>());
  driver.settle();
  EXPECT_EQ(boxes(), 1);
  driver.tap("OK");
  driver.settle();
  EXPECT_EQ(taken(), "a b");
  TamveloDialog::showAlert("", "通信に失敗しました");
  // Once its box is closed, the same message may come up again.
  EXPECT_EQ(boxes(), 1);
}

TEST_F(MessageTest, TheDarkFollowsAWindowThatIsMadeWider) {
  ask("ひろげますか？");
  driver.resize({1280, 640});
  EXPECT_GE(Director::dialogLayerSprite()->boundsIn(Stage::get()).width(), 1280);
}

TEST_F(MessageTest, EveryTextLeavesTheButtonOnTheScreen) {
  for (const char* title : {"", "お知らせ"}) {
    // The longest text has 400 times 7 characters, and the paper must still fit the screen with
    // its button within reach.
    for (int length : {1, 30, 400}) {
      TamveloDialog::showAlert(title, QString("長いお知らせ。").repeated(length),
                               {.alertText = "注意", .wide = length == 30});
      driver.settle();
      QRectF paper = driver.get("bg")->boundsIn(Stage::get());
      EXPECT_TRUE(QRectF(0, 0, 960, 640).contains(paper)) << title << length;
      EXPECT_TRUE(paper.contains(driver.get("tfAlert")->boundsIn(Stage::get()))) << title << length;
      driver.tap("OK");
      driver.settle();
      EXPECT_FALSE(Director::isShowingTamveloDialog());
    }
  }
}

TEST_F(MessageTest, ALongTextComesInPages) {
  QStringList lines;
  for (int i = 1; i <= 20; ++i) lines << QStringLiteral("第%1行。").arg(i);
  TamveloDialog::showAllMessage("規約", lines.join('\n')).then(ear.get(), [this] {
    heard << "read";
  });
  // Nine lines go on a page, so 20 lines make pages starting at 1, 10 and 19. Only the OK of the
  // last page answers the caller.
  for (const char* first : {"第1行。", "第10行。", "第19行。"}) {
    driver.settle();
    EXPECT_TRUE(driver.shows(first)) << first;
    EXPECT_EQ(taken(), "");
    driver.tap("OK");
  }
  driver.settle();
  EXPECT_EQ(taken(), "read");
}

TEST_F(MessageTest, NoLineOfALongTextBeginsWithAFullStop) {
  TamveloDialog::showAllMessage("規約", QString("あ").repeated(20) + "す。」つぎ");
  driver.settle();
  // The line breaks before す and not after it, so that the closing marks keep a character in front
  // of them.
  EXPECT_TRUE(driver.shows("あ\nす。」つぎ"));
}

TEST_F(MessageTest, NoticesStackUpAndGoByThemselves) {
  using Places = std::vector<double>;
  Toast::show("コピーしました", 1.3);
  Notice::toast("変更しました。", 3);
  Toast::show("保存しました", 2);
  driver.run(1.2);
  // The oldest is on top and places are 54 apart. The banner below lifts all three by its height
  // of 100 at once.
  EXPECT_EQ(toasts(), Places({478, 532, 586}));
  FixedBanner::put({0, 540, 960, 100});
  EXPECT_EQ(toasts(), Places({378, 432, 486}));
  FixedBanner::remove();
  driver.run(0.3);
  EXPECT_EQ(toasts(), Places({532, 586}));
  driver.setActive(false);  // their time stands still
  driver.run(60);
  driver.setActive(true);
  EXPECT_EQ(toasts(), Places({532, 586}));
  driver.run(0.7);
  // 2.2 seconds of active time have passed, so the toast of 2 seconds is gone, and the one of 3
  // seconds has moved down into the lowest place.
  EXPECT_EQ(toasts(), Places({586}));
  Toast::show(QString("とても長いお知らせです。").repeated(8), 100);
  // The new toast is the lower one, and its several lines make it start higher than a toast of one
  // line would.
  EXPECT_LT(toasts()[1], 586 - 20);
  Toast::allClear();
  EXPECT_EQ(toasts(), Places());
}

TEST_F(MessageTest, TheLoadingMarkGoesWithTheLastLoad) {
  LoadingIcon::show();
  LoadingIcon::show(420, 270);
  LoadingIcon::hide();
  EXPECT_TRUE(LoadingIcon::isShown());
  driver.tap(QPointF(828, 596));
  LoadingIcon::hide();
  EXPECT_FALSE(LoadingIcon::isShown());
  // One hide too many must not count, or the next show() would only make up for it and leave the
  // mark hidden.
  LoadingIcon::hide();
  LoadingIcon::show();
  EXPECT_TRUE(LoadingIcon::isShown());
}

}  // namespace
