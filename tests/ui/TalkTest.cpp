/*
 * Checks how talk text becomes balloons: how it is cut into pages and lines, how marks inside it
 * set off actions and waits, and how names are put in. A TalkView holds a balloon that types a
 * page letter by letter; a tap first completes the page and then turns it, and the view leaves its
 * parent after the last one. The fixture collects the actions in heard and reads the letters from
 * the text fields. The remaining tests check where balloons stand and how they close by
 * themselves.
 */
#include "helper/player/OwnerDataLocator.h"
#include "model/guest/Guest.h"
#include "script/TalkTextConverter.h"
#include "support/Screen.h"
#include "ui/talk/SpeakFukidashi.h"
#include "ui/talk/TalkView.h"
#include "zel/display/text/FTETextField.h"
#include "zel/screen/ScreenResolutionUtil.h"
#include "zel/ui/touch/TouchManager.h"
#include "zel/util/DisplayObjectContainerUtil.h"

namespace {

struct TalkTest : ScreenTest {
  struct Room : Container {
    Signal<double> sigSetX;
  };
  // The owner is set through a locator outside the fixture, so it is cleared here, or later tests
  // would fill in this one's names.
  ~TalkTest() override { OwnerDataLocator::set(nullptr); }

  template <class... Arguments>
  void open(Arguments... arguments) {
    view = Director::runningScene()->addChild(make<TalkView>(arguments...));
    view->sigSetAction.add(ear.get(), [this](const QString& action) { heard << action; });
  }
  void tapStage() { tapAt({30, 620}); }
  /// The lines that have letters, with "/" between them.
  static QString typed(const Container& balloon) {
    QStringList lines;
    for (auto& field : DisplayObjectContainerUtil::getAllChildrenRecursive<FTETextField>(balloon)) {
      if (!field->text().isEmpty()) lines << field->text();
    }
    return lines.join('/');
  }
  /// Taps through a whole talk.
  QStringList pagesOf(const QString& text) {
    QStringList pages;
    open(text, 200, 100);
    // Completes a page before reading it, so no time has to pass. The release signal then turns
    // the page, and after the last page the view has no parent, which ends the loop.
    while (view->parent()) {
      view->fukidashi()->completeShowText();
      pages << typed(*view);
      TouchManager::sigUp.dispatch();
    }
    view->dispose();
    return pages;
  }

  Ref<TalkView> view;
};

TEST_F(TalkTest, FallsIntoPagesAndLines) {
  // A line has 28 columns and a wide letter takes two. 14 wide letters fill it; after 27 narrow
  // ones a "b" still fits, but a wide letter would need column 29 and moves to the next line.
  // Marks between stars take no room, "/" breaks the line, "|" breaks the page, and a fifth line
  // starts a new page.
  QString full(14, u'あ'), narrow(27, u'a');
  const std::pair<QString, QStringList> cases[] = {
      {"", {""}},
      {"a||b|", {"a", "", "b"}},
      {"あ*い", {"あい"}},
      {narrow + "bc", {narrow + "b/c"}},
      {narrow + "あ", {narrow + "/あ"}},
      {full + "/い*x@1*う", {full + "/いう"}},
      {"あ/い/う/え/お", {"あ/い/う/え", "お"}},
      // A mark at column 27 hides the wide letter from the paging.
      {"あ/い/う/" + narrow + "*x*えお", {"あ/い/う/" + narrow, "えお"}},
      {narrow + "*x*あ/い/う/え|お", {narrow + "/あ/い/う", "え", "お"}},
  };
  for (const auto& [text, pages] : cases) EXPECT_EQ(pagesOf(text), pages) << text.toStdString();
}

TEST_F(TalkTest, NamesAreLettersAndNeverMarkup) {
  auto owner = make<UserData>();
  // The name holds every sign that has a meaning in talk text, and the other name looks like a
  // variable. Both must come out letter by letter, and the second must not be replaced again. They
  // still count for the width: 12 + 2 + 10 + 2 + 2 = 28 columns, so the line breaks after "こ".
  owner->userName = "a|*act@cry*/";
  owner->pomulName = "$user_name";
  OwnerDataLocator::set(owner);
  EXPECT_EQ(pagesOf("$user_nameと$pomul_name、こんにちは"),
            QStringList{"a|*act@cry*/と$user_name、こ/んにちは"});
  EXPECT_EQ(taken(), "");
  EXPECT_EQ(typed(*make<SpeakFukidashi>("*act@x*$user_name*", 1)), "a|*act@cry*/*");
  EXPECT_EQ(TalkTextConverter::convert("[$viewer_name]"), "[" + UserData::viewer()->userName + "]");
  // A variable without a line for this guest becomes a fixed sentence, and a single percent sign
  // is dropped.
  EXPECT_EQ(TalkTextConverter::expandGuestVariables("%a%、5%だ", *make<Guest>()),
            "セリフがありません、5だ");
}

TEST_F(TalkTest, TypesWaitsAndPages) {
  open(
      "*act@hello*おかえり！*wt@0.5*きょうは、どこへ行ってたの？/ぼく、ずっとまってたんだよ。"
      "|おなかすいた*act@cry*なあ*act@sit*",
      -30, 100);
  // Asked for -30, the balloon is held at 6. Its tail moves the missing 36 to the left, so it
  // still points at the speaker.
  EXPECT_EQ(view->fukidashi()->x(), 6);
  EXPECT_EQ(view->fukidashi()->tail()->x(), 193 - 36);
  // By now the greeting is typed and the wait of half a second holds back the rest.
  pass(0.6s);
  EXPECT_EQ(typed(*view), "おかえり！");
  EXPECT_EQ(taken(), "hello");
  see("talk_arrow");
  auto bubble = Director::runningScene()->addChild(make<SpeakFukidashi>("ただいま〜", 30));
  bubble->setPosition(520, 230);
  picture("balloons");
  tapStage();
  tapStage();
  EXPECT_EQ(typed(*view), "おなかすいたなあ");
  // The first tap turned the page and the second completed it. Completing passes over "cry" and
  // performs only the last action, so the figure ends in the right pose.
  EXPECT_EQ(taken(), "sit");
  TouchManager::sigUp.add(ear.get(), [this] { heard << "tap"; });
  tapStage();
  EXPECT_FALSE(view->parent());
  view->dispose();
  tapStage();
  EXPECT_EQ(taken(), "tap tap");
}

TEST_F(TalkTest, AnOpenWindowTakesMoreTextAndIsNotHurried) {
  open("あ/い/う/えええええ", 600, 100, true);
  // The balloon is 442 wide and its right edge may reach 848, so 600 becomes 406.
  EXPECT_EQ(view->fukidashi()->x(), 848 - 442);
  // The added text goes on in the fourth line, which is the last of the page, so what follows the
  // "/" opens a second page.
  view->addText("お/か", false, false);
  TouchManager::sigUp.dispatch();
  EXPECT_FALSE(view->fukidashi()->isComplete());
  pass(1s);
  EXPECT_EQ(typed(*view), "あ/い/う/えええええお");
  tapStage();
  pass(0.2s);
  tapStage();
  EXPECT_EQ(typed(*view), "か");
  EXPECT_TRUE(view->parent());
  EXPECT_FALSE(shows("talk_arrow"));
}

TEST_F(TalkTest, ABalloonAtTheEdgeStaysOnANarrowerScreen) {
  driver.resize({1296, 640});
  open("あ", 900, 100);
  double right = ScreenResolutionUtil::getMainScreenRect().right();
  // On the wider stage the limit is the visible right edge less 6. After the resize the open
  // balloon must move by itself, back to the limit of 848.
  EXPECT_EQ(view->fukidashi()->x() + 442, right - 6);
  driver.resize({960, 640});
  EXPECT_EQ(view->fukidashi()->x() + 442, 848);
}

TEST_F(TalkTest, TurnsItsPagesByItself) {
  open("あ|い", 200, 100, false, true, 1.);
  pass(0.3s);
  // In this mode a tap does not turn the page; the last argument gives each page its second.
  tapStage();
  EXPECT_EQ(typed(*view), "あ");
  pass(1s);
  EXPECT_EQ(typed(*view), "い");
  pass(1s);
  EXPECT_FALSE(view->parent());
}

TEST_F(TalkTest, ABubbleFollowsTheRoomAndStaysUntilItGetsALife) {
  auto room = make<Room>();
  room->setX(-20);
  auto bubble = Director::runningScene()->addChild(make<SpeakFukidashi>("あの", 0, 400));
  bubble->sigRemovedFromStage().add(ear.get(), [this] { heard << "gone"; });
  bubble->setRoomContainer(room);
  bubble->setRoomX(100);
  room->sigSetX.dispatch(30);
  // The bubble stands at its own place in the room plus the room's shift: 100 + 30.
  EXPECT_EQ(bubble->x(), 130);
  pass(3s);
  EXPECT_TRUE(bubble->unclose());
  // A life of 0 means no end, which is why the bubble is still there after 3 s. The 2 given here
  // starts the clock: it stands at 1.9 s and is gone at 2.1 s.
  bubble->addText("ね", 2);
  pass(1.9s);
  EXPECT_EQ(typed(*bubble), "あのね");
  EXPECT_EQ(taken(), "");
  pass(0.2s);
  EXPECT_EQ(taken(), "gone");
}

}  // namespace
