/*
 * Puts the game's small windows, counters, icons and clips on one page and checks what they show,
 * where they stand and when they go. The fixture keeps the running scene, and the tests add parts
 * to it, let time pass in fixed steps and compare texts, child names, positions or frames. Results
 * of callbacks are gathered as words in heard and read with taken(). The touch lock, the banner
 * and the current event are reached from outside the scene, so the tests that change them also
 * check or restore them.
 */
#include "model/guest/PartyEventInfoLocator.h"
#include "model/player/UserData.h"
#include "scenes/shop/MedalCastleBaby.h"
#include "script/EatSpecial.h"
#include "support/FixedBanner.h"
#include "support/Screen.h"
#include "ui/component/TolmiCachedTextField.h"
#include "ui/editor/EditNumComponent.h"
#include "ui/gain/AddValue.h"
#include "ui/gain/GainClip.h"
#include "ui/guide/KurageExplain.h"
#include "ui/image/ProfileIcon.h"
#include "ui/parameter/ItemParameterDisplaySet.h"
#include "ui/status/Badge.h"
#include "ui/status/FavoComponentCreator.h"
#include "ui/status/FindabilityComponent.h"
#include "ui/status/StampNumComponent.h"
#include "ui/talk/SelectView.h"
#include "ui/window/BonusWindow.h"
#include "ui/window/GetAddSalaryWindow.h"
#include "ui/window/ShortOfFriendPointWin.h"

namespace {

struct SmallDisplayTest : ScreenTest {
  SmallDisplayTest() { scene->addChild(Art::make("common.svg#page")); }
  // Turns a row of icons into text that can be compared: the names are joined with spaces and each
  // "Icon" is cut out, so "HeartIcon" and "HalfHeartIcon" become "Heart HalfHeart".
  static QString namesIn(const Container& row) {
    QStringList names;
    for (const auto& child : row.children()) names << child->name();
    return names.join(' ').remove("Icon").trimmed();
  }
  Ref<Scene> scene = Director::runningScene();
};

TEST_F(SmallDisplayTest, TheGuideSpeaksALineForEachTap) {
  KurageExplain::simpleShow(
      scene, {"ここは工房だよ。\nそざいをあつめて、いろんなアイテムをつくろう！", "またね"})
      .then(ear.get(), [this] { heard << "done"; });
  EXPECT_FALSE(TouchManager::enableTouchArea());
  // The first tap finishes the line that is still being written, the second goes on to the next
  // line and the third closes the guide.
  tapAt({600, 300});
  see("ここは工房だよ");
  picture("guide");
  tapAt({600, 300});
  see("またね");
  tapAt({600, 300});
  // The callback waits for the guide to leave: it has not come 0.7 s after the last tap, but has
  // by 0.9 s.
  pass(0.7s);
  EXPECT_EQ(taken(), "");
  pass(0.2s);
  EXPECT_EQ(taken(), "done");
  EXPECT_TRUE(TouchManager::enableTouchArea());

  KurageExplain::simpleShow(scene, {"あ"});
  // The scene goes away while the guide still holds the touch lock. Without the release checked
  // below, nothing could be tapped in the next scene.
  Director::replaceScene(make<Scene>());
  pass(0.2s);
  EXPECT_TRUE(TouchManager::enableTouchArea());
}

TEST_F(SmallDisplayTest, TheNumberEditorKeepsToItsBoundsAndStaysAfterOk) {
  // This answer lies under the editor and shows whether the editor keeps taps from what is behind
  // it.
  auto below = scene->addChild(make<SelectView>(std::vector<SelectItem>{{"a", "はい"}}));
  auto editor = scene->addChild(make<EditNumComponent>());
  // Starts at 50, outside the bounds 1 and 2. OK reports the number as it stands, so 50 comes
  // first; only a step brings it into the bounds. Plus gives 2, and two steps down give 1 and then
  // 1 again.
  editor->initialize(50, 1, 2, "プレゼントの制限",
                     "このレベルより低い人からのプレゼントを受け取りません");
  editor->sigComplete.add(ear.get(), [this](int num) { heard << QString::number(num); });
  picture("editor");
  for (const char* button : {"btnOk", "btnPlus", "btnOk", "btnMinus", "btnMinus", "btnOk"})
    tap(button);
  EXPECT_EQ(taken(), "50 2 1");
  // Three OKs have not closed the editor, so the answer below is still covered. Cancel is what
  // uncovers it.
  EXPECT_FALSE(canTap("はい"));
  tap("btnCancel");
  EXPECT_TRUE(canTap("はい"));
}

TEST_F(SmallDisplayTest, AnswersStandAboveTheBanner) {
  auto view = scene->addChild(make<SelectView>(
      std::vector<SelectItem>{{"a", "いっしょにあそぶ"}, {"b", "ごはんにする"}, {"c", "ねる"}}));
  view->sigSelect.add(ear.get(), [this](const SelectItem& item) { heard << item.label; });
  EXPECT_EQ(view->childAt(1)->toStage({}), QPointF(440, 470));
  // The banner takes the lowest 100 of the 640 units while the answers are already on the stage,
  // so the view must lay itself out again by itself.
  FixedBanner::put({0, 540, 960, 100});
  EXPECT_EQ(view->childAt(2)->toStage({}), QPointF(22, 454));
  tap("ねる");
  EXPECT_EQ(taken(), "c");
  FixedBanner::remove();

  // And the parts that views are made of.
  scene->addChild(Art::make("common.svg#titleBar", {854, 76}))
      ->asContainer()
      ->find<Text>("tfTitle")
      ->setText("おみせ");
  $(Art::make("common.svg#pager"))
      .pos(30, 100)
      .addTo(scene)
      ->find<Text>("tfPage")
      ->setText("1 / 12");
  auto tolmi = $(Art::make("common.svg#moneyHeader"))
                   .pos(400, 110)
                   .addTo(scene)
                   ->find<TolmiCachedTextField>("ctfTolmi");
  $(Art::make("common.svg#infoPanel", {260, 240})).pos(30, 190).addTo(scene);
  // Amount, letter size and y. Eight digits keep size 24, nine get 20 and ten get 16, and y moves
  // down by 1.5 for every 4 taken off, which keeps the smaller letters in line. The order matters:
  // the 5 comes after nine digits and stays at 20, so a short amount does not bring back 24.
  const std::tuple<int, double, double> sizes[] = {
      {99'999'999, 24, 0}, {1'000'000'000, 16, 3}, {100'000'000, 20, 1.5}, {5, 20, 1.5}};
  for (auto [amount, size, y] : sizes) {
    tolmi->setValue(amount);
    EXPECT_EQ(std::pair(tolmi->getSize(), tolmi->y()), std::pair(size, y)) << amount;
  }
  picture("common");
  EXPECT_TRUE(canTap("btnClose") && canTap("btnRight"));
}

TEST_F(SmallDisplayTest, WindowsStackAndCloseOnce) {
  BonusWindow::show(scene, 30).then(ear.get(), [this] { heard << "bonus"; });
  picture("bonus");
  ShortOfFriendPointWin::show(100, scene);
  picture("friend points");
  // Two windows are open, so the name btnOk is found twice. Index 1 belongs to the upper window;
  // closing it must not set off the bonus callback, which comes with the plain tap after it.
  tap(nth(1, "btnOk"));
  EXPECT_EQ(taken(), "");
  tap("btnOk");
  EXPECT_EQ(taken(), "bonus");
  AlreadyGetBonusWindow::show(scene);
  picture("already");
  tap("btnOk");
  GetAddSalaryWindow::show(scene, 600);
  picture("extra pay");
  scene->addChild(Art::make("deco/complete_tutorial.svg"))->setPosition(107, 100);
  picture("lesson");
}

TEST_F(SmallDisplayTest, GainsRiseAndGo) {
  auto tolmi = $(make<AddTolmiValue>(30)).pos(60, 300).addTo(scene);
  $(make<AddKmoneyValue>(5)).pos(260, 300).addTo(scene);
  $(make<AddMileValue>(2)).pos(460, 300).addTo(scene);
  $(make<AddFriendPointValue>(10)).pos(660, 300).addTo(scene);
  auto clean = $(make<AddCleanValue>(30)).pos(60, 420).addTo(scene);
  $(make<AddHungryValue>(40)).pos(260, 420).addTo(scene);
  auto happy = $(GainClip::createHappy(7)).pos(460, 400).addTo(scene);
  $(GainClip::createExp(12)).pos(660, 400).addTo(scene);
  pass(1s);
  EXPECT_EQ(textOf(tolmi), "+30");
  // The number starts at 300 and has risen by about 28 after one second; the tolerance allows for
  // a frame more or less.
  EXPECT_NEAR(tolmi->y(), 300 - 28, 1.5);
  picture("gains");
  pass(0.4s);
  // The gains do not live equally long: 1.4 s after the start the clean value has left its parent,
  // while the tolmi value is there until some time before 2.4 s.
  EXPECT_TRUE(tolmi->parent() && !clean->parent());
  pass(1s);
  EXPECT_FALSE(tolmi->parent());
  EXPECT_EQ(happy->currentFrame(), 18);
}

TEST_F(SmallDisplayTest, HeartsMagnifiersAndTags) {
  // There are five places whatever the value. They fill from the left in halves, and once five
  // plain hearts are full, strong ones replace them from the left again, as 15000 shows with its
  // first half. 90000 ends at five strong hearts and adds no sixth.
  const std::pair<int, const char*> hearts[] = {
      {0, "BlankHeart BlankHeart BlankHeart BlankHeart BlankHeart"},
      {1499, "HalfHeart BlankHeart BlankHeart BlankHeart BlankHeart"},
      {3000, "Heart HalfHeart BlankHeart BlankHeart BlankHeart"},
      {15000, "HalfStrongHeart Heart Heart Heart Heart"},
      {90000, "StrongHeart StrongHeart StrongHeart StrongHeart StrongHeart"}};
  int y = 0;
  for (auto [favo, shown] : hearts) {
    auto other = make<UserData>();
    other->relationship = make<Relationship>();
    other->relationship->favo = favo;
    EXPECT_EQ(namesIn(*$(FavoComponentCreator::create(other)).pos(30, y += 40).addTo(scene)),
              shown);
  }
  // The same weight gives fewer glasses at a party: 6 / 2 = 3 without one, but 5 / 5 = 1 and 27.5
  // / 5 = 5.5 with one. A weight of 0 still shows half a glass.
  const std::tuple<double, bool, const char*> glasses[] = {
      {0, false, "HalfLupe"},
      {6, false, "Lupe Lupe Lupe"},
      {5, true, "Lupe"},
      {27.5, true, "Lupe Lupe Lupe Lupe Lupe HalfLupe"}};
  for (auto [weight, isParty, shown] : glasses) {
    EXPECT_EQ(
        namesIn(*$(make<FindabilityComponent>(weight, isParty)).pos(30, y += 50).addTo(scene)),
        shown);
  }
  EXPECT_EQ($(Badge::create(12)).pos(220, 40).addTo(scene)->value(), 12);
  auto message = make<Message>();
  message->replies.resize(3);
  // The position is an index: of three replies the last is number 2, so position 1 leaves one
  // unread. At position 2 the unread part disappears, and the component that is already shown must
  // follow the change.
  message->setReadPosition(1);
  auto stamps = $(make<StampNumComponent>(message)).pos(400, 200).addTo(scene);
  EXPECT_EQ(textOf(stamps), "3 未読 1");
  message->setReadPosition(2);
  EXPECT_EQ(textOf(stamps), "3");
  auto nobody = $(make<ProfileIcon>(UserData::ID_KURAGEPOMUL)).pos(220, 100).addTo(scene);
  nobody->replace("");
  auto jellyfish = $(make<ProfileIcon>(UserData::ID_KURAGEPOMUL)).pos(220, 200).addTo(scene);

  auto panel = $(make<Container>()).pos(380, 40).addTo(scene);
  ItemParameterDisplaySet tags(*panel, 0, 0, 2);
  tags.setKeyAndValues({{"クール", 40}});
  EXPECT_EQ(panel->numChildren() + tags.currentNum(), 0);
  auto event = make<PartyEventInfo>();
  event->param = "クール";
  // With an event set, only tags of its parameter appear, the highest value first: 40 before 10,
  // while the 90 of another parameter is left out. Before that, the same kind of tag showed
  // nothing.
  PartyEventInfoLocator::setTargetEventInfo(event);
  tags.setKeyAndValues({{"クール", 10}, {"和風", 90}, {"クール", 40, 3}});
  EXPECT_EQ(textOf(panel), "クール 40 +3 クール 10");
  // The event is shared beyond this test, so it is taken back before the next checks.
  PartyEventInfoLocator::setTargetEventInfo(nullptr);
  // The index also serves as the bonus, so the first tag has bonus 0 and shows no "+". Indexes 0
  // and 1 overwrite the two tags from before, and index 2 adds one.
  for (int i = 0; const char* key : {"キュート", "お部屋ポイント", "ブリリアント", "和風"}) {
    tags.setOrAdd(i, key, 55, i);
    ++i;
  }
  EXPECT_EQ(textOf(panel), "キュート 55 お部屋 55 +1 ブリリアント 55 +2");
  EXPECT_EQ(ItemParameter::getUnlockParameterByLevel(9), "アンティーク");
  EXPECT_EQ(ItemParameter::getUnlockParameterByLevel(1), "");
  picture("status");
  EXPECT_TRUE(jellyfish->picture() && !nobody->picture());
}

TEST_F(SmallDisplayTest, TheBabyCheersSevenTimesEachTime) {
  auto baby = $(MedalCastleBaby::create()).pos(200, 400).scale(2).addTo(scene);
  for (int purchase = 0; purchase < 2; ++purchase) {
    pass(1s);
    EXPECT_EQ(baby->currentFrame(), 5);
    baby->gotoAndPlay("yorokobi");
    int began = Stage::get().frame();
    until([&] { return baby->currentLabel() == "normal"; });
    // Seven cheers of 17 frames make 119 frames. The second round shows that the count starts
    // afresh and is not used up by the first.
    EXPECT_NEAR(Stage::get().frame() - began, 7 * 17, 1);
  }
  baby->gotoAndStop(10);
  auto meal = $(Art::make<EatSpecial>("etc/eat_special.svg")).pos(560, 400).scale(2).addTo(scene);
  Ref<Node> sweet = Art::make("common.svg#sparkle");
  // The part is handed over once and used for both helpings. initClip has to take it off the stage
  // again, or the check after 0.5 s would fail the second time.
  meal->setParts({sweet});
  for (int helping = 0; helping < 2; ++helping) {
    meal->initClip();
    pass(0.5s);
    EXPECT_FALSE(sweet->isOnStage());
    pass(4.1s);
    EXPECT_TRUE(sweet->isOnStage());
  }
  picture("clips");
}

}  // namespace
