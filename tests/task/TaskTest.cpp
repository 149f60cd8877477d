/*
 * Runs the tasks that the game queues up, such as waits, alerts, pictures that slide in, a board
 * and a photo, on a test screen. A task's future delivers a value, which the executor passes to
 * the next task as its input. Signals, results and failures are noted as words, so one comparison
 * with taken(), which also empties the notes, checks both what happened and in what order. Touch
 * areas have a global switch, and several tests look whether a task leaves it as it was.
 */
#include "helper/system/ReinitializeHelper.h"
#include "model/player/ClientStatus.h"
#include "platform/art/Art.h"
#include "platform/display/Bitmap.h"
#include "platform/display/Pixels.h"
#include "scenes/home/board/BeginnerBoard.h"
#include "support/FixedBanner.h"
#include "support/Screen.h"
#include "support/StandIn.h"
#include "support/World.h"
#include "task/FutureFunctionTask.h"
#include "task/FutureTaskExecutor.h"
#include "task/ScreenShotTask.h"
#include "task/ShowAlertMultiDialogTask.h"
#include "task/ShowBeginnerBoardTask.h"
#include "task/ShowDisplayObjectTask.h"
#include "task/ShowDisplayObjectWithTouchTask.h"
#include "task/ShowGetRecipeTask.h"
#include "task/ShowLoaderTask.h"
#include "task/WaitTimeTask.h"
#include "zel/display/LoadingIconWithDark.h"
#include "zel/util/ShapeFactory.h"

namespace {

/// Gives back its input with its name behind it.
class EchoTask : public FutureTask {
 public:
  explicit EchoTask(QString name) : name_(std::move(name)) {}

 protected:
  void run(const Value& input) override { complete((input ? input.toText() : "") + name_); }

 private:
  QString name_;
};

struct TaskTest : ScreenTest {
  void hear(const Future<Value>& run) {
    run.then(
        ear.get(), [this](const Value& result) { heard << (result ? result.toText() : "null"); },
        [this] { heard << "failed"; });
  }
  void hearSteps(SlidingTask& task) {
    task.sigCompleteShow.add(ear.get(), [this] { heard << "shown"; });
    task.sigTapped.add(ear.get(), [this] { heard << "tapped"; });
    task.sigEnd.add(ear.get(), [this] { heard << "end"; });
  }
  static Ref<FutureTask> failing(const QString& name = {}) {
    return make<FutureFunctionTask>([] { return Futures::error(Error("no")); }, name);
  }
  static Ref<Shape> card() { return ShapeFactory::createRect(0xFF0000, 200, 100); }
  static Ref<Scene> scene() { return Director::runningScene(); }
};

TEST_F(TaskTest, TheExecutorHandsResultsOnAndGetsOverFailures) {
  hear(FutureTaskExecutor::executeTasks(make<TaskList>()));
  hear(FutureTaskExecutor::executeTasks({make<EchoTask>("a"), make<EchoTask>("b")}));
  EXPECT_EQ(taken(), "null ab");

  // A failure is told in an alert, and the list goes on when that is closed. The next task then
  // gets no input, hence "c" and not "ac".
  hear(FutureTaskExecutor::executeTasks(
      {make<EchoTask>("a"), failing("購入"), make<EchoTask>("c")}));
  see("購入に失敗しました");
  EXPECT_EQ(taken(), "");
  tap("OK");
  EXPECT_EQ(taken(), "c");

  hear(FutureTaskExecutor::executeTask(failing()));
  see("不明なエラーが発生しました");
  tap("OK");
  EXPECT_EQ(taken(), "null");
}

TEST_F(TaskTest, TheExecutorEatsTheCallersListWhileItGrows) {
  auto list = make<TaskList>();
  list->push(make<ShowAlertMultiDialogTask>(QStringList{"ひとつめ", "ふたつめ"}));
  auto executor = make<FutureTaskExecutor>();
  // Takes the tasks out of the caller's own list, not a copy, so what is pushed during the run is
  // still carried out and gives the final result.
  hear(executor->execute(list));
  EXPECT_TRUE(list->isEmpty());
  list->push(make<FutureFunctionTask>([] { return Futures::success(QString("late")); }));
  EXPECT_FALSE(shows("ふたつめ"));
  tap("OK");
  see("ふたつめ");
  tap("OK");
  settle();
  EXPECT_EQ(taken(), "late");

  list->push(make<WaitTimeTask>(1));
  list->push(make<EchoTask>("never"));
  hear(executor->execute(list));
  // Stopping doesn't cut the running wait short: it ends between 0.9 and 1.1 seconds, the run then
  // delivers null, and the next task stays in the list.
  executor->stopAllTask();
  pass(0.9s);
  EXPECT_EQ(taken(), "");
  pass(0.2s);
  EXPECT_EQ(taken(), "null");
  EXPECT_FALSE(list->isEmpty());
}

TEST_F(TaskTest, WhatACoveredScreenBeginsEndsWithThatOne) {
  // The timer belongs to the lower scene and fires after 1 s, while the second one is in front.
  // The wait of 3 s thus ends at about 4 s, some 2 s after the pop.
  Clock::after(scene().get(), 1, [this] {
    hear(make<WaitTimeTask>(3)->start());
    top()->addChild(card())->setName("card");
  });
  push<Scene>();
  pass(2s);
  Director::popScene();
  pass(2s);
  EXPECT_EQ(taken(), "null");
  // Though the card was added while the scene was covered, it hangs on that scene: it outlives the
  // pop and goes when the scene is replaced.
  EXPECT_TRUE(driver.find("card"));
  Director::replaceScene(make<Scene>());
  pass(0.1s);
  EXPECT_FALSE(driver.find("card"));
}

TEST_F(TaskTest, APictureSlidesInWaitsForATapAndLeaves) {
  // Both states are tried, because the task has to put the switch back as it found it, not simply
  // turn it on.
  for (bool buttonsWork : {true, false}) {
    TouchManager::setEnableTouchArea(buttonsWork);
    auto picture = card();
    auto task = make<ShowDisplayObjectTask>(picture, scene(), true);
    task->offsetX = 10;
    task->offsetY = -20;
    hearSteps(*task);
    hear(task->start());
    EXPECT_EQ(picture->y(), -100);
    EXPECT_FALSE(TouchManager::enableTouchArea());
    tapAt({10, 10});  // too early
    pass(2s);
    // Centred on 960 by 640, then moved by the offsets: (960 - 200) / 2 + 10 is 390, and (640 -
    // 100) / 2 - 20 is 250.
    EXPECT_EQ(picture->bounds().topLeft(), QPointF(390, 250));
    EXPECT_EQ(taken(), "shown");

    tapAt({10, 10});
    // The picture is already leaving, so this tap adds no second "tapped".
    tapAt({10, 10});
    settle();
    EXPECT_EQ(taken(), "tapped null end");
    EXPECT_EQ(scene()->numChildren(), 0);
    EXPECT_EQ(TouchManager::enableTouchArea(), buttonsWork);
  }
}

TEST_F(TaskTest, ButtonsOfWhatIsShownDoNotSendItAway) {
  auto window = make<Container>();
  auto button = window->addChild(make<TouchButton>(card()));
  button->sigTouch.add(ear.get(), [this] { heard << "button"; });
  hear(make<ShowDisplayObjectWithTouchTask>(window, scene())->start());
  settle();
  tapAt({480, 320});
  settle();
  EXPECT_EQ(taken(), "button");
  tapAt({10, 10});
  settle();
  EXPECT_EQ(taken(), "null");
  EXPECT_EQ(scene()->numChildren(), 0);
}

TEST_F(TaskTest, ATaskEndsWithItsScreenAndGivesTouchBack) {
  hear(FutureTaskExecutor::executeTasks(
      {make<ShowDisplayObjectTask>(card(), scene()), make<EchoTask>("next")}));
  settle();
  Director::replaceScene(make<Scene>());
  settle();
  EXPECT_TRUE(TouchManager::enableTouchArea());
  tapAt({10, 10});
  settle();
  // A run whose screen is gone reports neither a result nor a failure, and its next task isn't
  // begun.
  EXPECT_EQ(taken(), "");
}

TEST_F(TaskTest, AFetchedPictureRestsWhereItIsTold) {
  StandIn server;
  Ref<Loader> picture;
  auto show = [&](std::optional<int> x, std::optional<int> y) {
    auto task = make<ShowLoaderTask>("/ui/banner/any", scene(), true, 0.5, x, y);
    task->offsetX = 7;
    task->offsetY = 9;
    task->sigCompleteLoad.add(ear.get(), [&](const Ref<Loader>& loaded) { picture = loaded; });
    hearSteps(*task);
    task->start();
    EXPECT_TRUE(LoadingIconWithDark::isShowing());
    until([&] { return taken() == "shown"; });
    EXPECT_FALSE(LoadingIconWithDark::isShowing());
  };
  show(126, 68);
  // A given x still gets its offset, 126 + 7, whereas a given y is taken as it is. Without a y the
  // picture is centred and the offset of 9 counts.
  EXPECT_EQ(QPointF(picture->x(), picture->y()), QPointF(133, 68));
  tapAt({10, 10});
  settle();
  EXPECT_EQ(taken(), "tapped end");
  EXPECT_FALSE(picture->content());

  show({}, {});
  EXPECT_DOUBLE_EQ(picture->y(), (640 - picture->height()) / 2 + 9);
}

TEST_F(TaskTest, APictureThatCannotBeHadIsTriedTwiceAndThenTold) {
  StandIn server;
  server.fail(404);
  hear(FutureTaskExecutor::executeTask(make<ShowLoaderTask>("/cert/none.svg", scene())));
  see("画像の取得に失敗しました");
  EXPECT_EQ(server.seen("/cdn/cert/none.svg"), 2);
  EXPECT_EQ(server.seen("/bucket/cert/none.svg"), 0);
  EXPECT_FALSE(LoadingIconWithDark::isShowing());
  tap("OK");
  EXPECT_EQ(taken(), "null");
  EXPECT_EQ(scene()->numChildren(), 0);
}

TEST_F(TaskTest, RecipesLeaveTheButtonsAsTheyWere) {
  hear(make<ShowGetRecipeTask>(std::vector<Ref<Item>>(), top())->start());
  EXPECT_EQ(taken(), "null");
  for (bool buttonsWork : {true, false}) {
    TouchManager::setEnableTouchArea(buttonsWork);
    hear(make<ShowGetRecipeTask>(std::vector{Item::create(16001, 1)}, top(), "ごほうび")->start());
    see("ごほうび");
    tap("closeBtn");
    EXPECT_EQ(taken(), "null");
    EXPECT_EQ(TouchManager::enableTouchArea(), buttonsWork);
  }
}

TEST_F(TaskTest, TheBeginnersBoardIsExplainedOnce) {
  for (bool first : {true, false}) {
    auto task = make<ShowBeginnerBoardTask>(scene());
    hear(task->start());
    settle();
    EXPECT_EQ(task->board->y(), 0);
    EXPECT_EQ(shows("ビギナーチャレンジとは？"), first);
    // The explanation comes up in the first round. That it was shown is remembered beyond the
    // task, since the second round makes a new one.
    if (first) tap("OK");
    task->board->sigClose.dispatch();
    settle();
    EXPECT_EQ(taken(), "null");
    EXPECT_FALSE(task->board);
  }
}

TEST_F(TaskTest, APhotoShowsTheGameWithoutBannersAndToasts) {
  scene()->addChild(card());
  for (const Ref<Container>& layer : {Director::selfAdLayer(), Director::systemTopLayer()}) {
    layer->addChild(ShapeFactory::createRect(0x00FF00, 50, 50));
  }
  Director::setOffset(0, 60);
  auto task = make<ScreenShotTask>(scene(), "へや");
  task->beforeCaptureFunc = [this] { heard << "before"; };
  task->afterCaptureFunc = [this] { heard << "after"; };
  ScreenShotTask::sigBeforeCapture.add(ear.get(), [this] { heard << "hide"; });
  ScreenShotTask::sigAfterCapture.add(ear.get(), [this] { heard << "show"; });
  task->start();
  // The task's own functions enclose the static signals, and the whole order is complete as soon
  // as start() returns.
  EXPECT_EQ(taken(), "before hide show after");

  auto preview = see<Bitmap>("preview");
  int left = (preview->pixels()->width() - 854) / 2;
  // The card is 100 high at the top of the scene. With the offset of 60 it would cover 60 to 160,
  // so a red row 10 and a row 120 that isn't red show that the photo leaves the offset out.
  EXPECT_EQ(preview->pixels()->pixel(left + 10, 10), 0xFFFF0000);
  EXPECT_NE(preview->pixels()->pixel(left + 10, 120), 0xFFFF0000);
  EXPECT_FALSE(shows("btnContest"));

  // A banner that comes later takes its room once.
  QRectF before = preview->bounds();
  double buttons = see("btnSave")->y();
  // The same banner is put twice, yet the buttons rise by 50 once, not by 100.
  for (int i = 0; i < 2; ++i) FixedBanner::put({0, 0, 640, 100});
  EXPECT_NEAR(preview->height(), 380, 0.01);
  EXPECT_NEAR(preview->y(), 86, 0.01);
  EXPECT_NEAR(preview->bounds().center().x(), before.center().x(), 0.01);
  EXPECT_EQ(see("btnSave")->y(), buttons - 50);
}

}  // namespace
