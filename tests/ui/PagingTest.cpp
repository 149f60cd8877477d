/*
 * Drives paged lists and a pick-one screen by tapping them like a player and reading what is then
 * on the screen. A helper sits between a UIList and a page source: the source hands over plain
 * numbers, the helper makes labelled records of them, and its two buttons move from page to page.
 * One source has its data at once; the other hands out futures that the test completes or fails
 * when it wants, so late, failed and doubled answers can be put in an exact order. The picker
 * tests push a scene and read its result through a callback.
 */
#include "platform/art/Art.h"
#include "scenes/common/SelectTextItemScene.h"
#include "support/Layouts.h"
#include "ui/list/AbstractPaginationHelper.h"
#include "ui/list/AsyncedPaginationData.h"
#include "ui/list/SyncedPaginationData.h"
#include "util/LumComponentUtil.h"
#include "zel/display/LoadingIconWithDark.h"

namespace {

// Counts up from the first number, so numbers(4, 3) gives 4, 5, 6. A count of 0 gives an empty
// vector, which is how the empty list is made.
std::vector<int> numbers(int from, int count) {
  std::vector<int> all(count);
  std::iota(all.begin(), all.end(), from);
  return all;
}

// With 25 numbers to a page, 51 numbers make pages of 25, 25 and 1, and so the "/ 3" of the page
// label.
struct LocalPages : SyncedPaginationData {
  explicit LocalPages(int count) : all(numbers(1, count)) {}
  ValueList createAllData() override { return {all.begin(), all.end()}; }
  int lengthPerPage() const override { return 25; }
  std::vector<int> all;
};

/// The test is the server, and answers when it likes.
struct ServerPages : AsyncedPaginationData {
  // A request adds a completer at the end, so the index in asked is the order of the requests.
  // Reading asked.at(n) therefore also checks that request n was really made, since at() throws
  // when it is not there.
  Future<ValueList> fetchData() override { return parseResult(asked.emplace_back().future()); }
  int lengthPerPage() const override { return 3; }
  std::vector<Completer<std::vector<int>>> asked;
};

struct Letters : AbstractPaginationHelper {
  using AbstractPaginationHelper::AbstractPaginationHelper;
  // The numbers become records here, and onSelected gets such a record back, so it can read the
  // label that the row shows.
  ValueList createListData(const ValueList& datas) override {
    ValueList records;
    for (const Value& data : datas) {
      records.push_back(ValueMap{{"label", QString("てがみ%1号").arg(data.toInt())}});
    }
    return records;
  }
  void onSelected(int, const Value& data) override { chosen = data["label"].toText(); }
  void procAfterComplete() override { ++completed; }
  QString chosen;
  int completed = 0;
};

struct ToolkitPaging : LayoutTest {
  // The list has to be in place before the helper is made around it, and the pager before
  // initializePageElement gets its buttons and page text. The bar starts at 564, right below the
  // list's height of 564.
  void open(const Ref<PaginationData>& source) {
    auto list = create<UIList>(R"(<list gapV="24" background="#D2F4FF,#FFFFFF" colour="#CCCCCC">
        <horizontal><label id="label"><font color="#663333" size="32"/></label></horizontal></list>)",
                               960, 564);
    auto bar = Art::make("common.svg#bareBar");
    bar->setY(564);
    auto pager = bar->addChild(Art::make("common.svg#pager", {460, 64})).as<Container>();
    pager->setPosition(250, 6);
    Director::runningScene()->addChild(bar);
    back = pager->find<TmButton>("btnLeft");
    on = pager->find<TmButton>("btnRight");
    letters = screen->keep(make<Letters>(list, source));
    letters->initializePageElement(back, on, pager->find<Text>("tfPage"));
  }
  Ref<Letters> letters;
  Ref<TmButton> back, on;
};

TEST_F(ToolkitPaging, GoesOnAndBackThroughLocalPages) {
  open(make<LocalPages>(51));
  // Pages count from 0 while the label counts from 1: page 1 is shown as "2 / 3". The 400 is the
  // scroll position to start from, checked once the list has had time to lay itself out.
  letters->show(1, 400);
  see("2 / 3");
  pass(100ms);
  EXPECT_EQ(letters->uiList->scrollPositionY(), 400);
  EXPECT_EQ(letters->completed, 1);
  picture("second");
  tap(on);
  see("3 / 3");
  // The last page holds number 51 alone, because 2 * 25 = 50 numbers come before it.
  tap("てがみ51号");
  EXPECT_EQ(letters->chosen, "てがみ51号");
  EXPECT_EQ(LumComponentUtil::getSelectedLabel(*letters->uiList), "てがみ51号");
  EXPECT_FALSE(on->isEnabled());
  tap(back);
  tap(back);
  see("1 / 3");
  // The scroll position given to show() belonged to that one call; paging back to the first page
  // starts at the top.
  EXPECT_EQ(letters->uiList->scrollPositionY(), 0);
  EXPECT_TRUE(on->isEnabled() && !back->isEnabled());
}

TEST_F(ToolkitPaging, AnEmptyListStaysOnItsFirstPage) {
  open(make<LocalPages>(0));
  letters->show();
  see("これ以上、データはありません");
  EXPECT_EQ(letters->paginationData->currentPage(), 0);
  EXPECT_FALSE(on->isEnabled() || LoadingIconWithDark::isShowing());
}

TEST_F(ToolkitPaging, LosesNoPageOfTheServer) {
  auto server = make<ServerPages>();
  open(server);
  letters->show();
  EXPECT_EQ(textOf("tfPage"), "1通 〜");
  // A network error is told in general words and its own "refused" is not shown, while the plain
  // error further down is shown with its text, "down".
  server->asked[0].completeError(Error(Error::Kind::Network, "refused"));
  see("データ取得に失敗しました。 通信に失敗しました。");
  tap("OK");
  // Nothing was loaded yet, so going on asks for the first page again instead of skipping to the
  // second.
  tap(on);
  server->asked.at(1).complete(numbers(1, 3));
  see("1通 〜 3通");

  tap(on);
  server->asked.at(2).completeError(Error("down"));
  see("データ取得に失敗しました。 down");
  tap("OK");
  EXPECT_EQ(textOf("tfPage"), "1通 〜 3通");

  // The page comes when the player has given up,
  tap(on);
  skip(21s);
  tap("OK");
  // The late answer is kept but not shown. The next tap brings up 4 to 6 without a new request,
  // which is why 7 to 9 are answered at index 4 and not 5.
  server->asked.at(3).complete(numbers(4, 3));
  EXPECT_FALSE(shows("てがみ4号"));
  tap(on);
  see("てがみ4号");
  // or while he tries again.
  tap(on);
  skip(21s);
  tap("OK");
  tap(on);
  server->asked.at(4).complete(numbers(7, 3));
  see("てがみ7号");
  EXPECT_EQ(textOf("tfPage"), "7通 〜 9通");

  tap(on);
  server->asked.at(5).complete(std::vector<int>());
  see("これ以上、データはありません");
  tap("OK");
  EXPECT_FALSE(on->isEnabled());
  tap(back);
  see("4通 〜 6通");
  // Six requests cover two failures, three pages and the empty end. Going back to 4 to 6 used the
  // page already held and asked for nothing.
  EXPECT_EQ(server->asked.size(), 6u);
}

TEST_F(ToolkitPaging, KeepsAPageOnceThatWasAskedForTwice) {
  auto server = make<ServerPages>();
  open(server);
  letters->show();
  server->asked[0].complete(numbers(1, 3));
  for (int wait = 0; wait < 2; ++wait) {
    tap(on);
    skip(21s);
    tap("OK");
  }
  tap(on);
  // Two requests for the same page are answered, the later one first. Were both answers kept, the
  // next page would show 4 to 6 again instead of 7.
  server->asked.at(2).complete(numbers(4, 3));
  server->asked.at(1).complete(numbers(4, 3));
  see("てがみ4号");
  tap(on);
  server->asked.at(3).complete(numbers(7, 3));
  see("てがみ7号");
}

TEST_F(ToolkitPaging, FreesTheScreenWhenItIsDisposedOfWhileItWaits) {
  auto server = make<ServerPages>();
  open(server);
  letters->show();
  EXPECT_TRUE(LoadingIconWithDark::isShowing());
  // Disposing has to take away the loading icon and the layout although the request is still open.
  // The answer that comes afterwards must not fill the list.
  letters->dispose();
  EXPECT_FALSE(LoadingIconWithDark::isShowing() || UI::root());
  server->asked[0].complete(numbers(1, 3));
  EXPECT_EQ(letters->uiList->length(), 0);
}

struct ToolkitPicker : ScreenTest {
  ValueList items{ValueMap{{"label", "指定なし"}, {"sub", ""}, {"value", 0}},
                  ValueMap{{"label", "毎日"}, {"sub", "1日1回はなでます"}, {"value", 1}},
                  ValueMap{{"label", "ときどき"}, {"sub", "週に2、3回くらい"}, {"value", 2}}};
  // Leaving without a choice gives a null item, written down as "none" so that it can be told from
  // silence.
  PopCallback note{
      ear.get(), [this](const Value& item) { heard << (item ? item["label"].toText() : "none"); }};
};

TEST_F(ToolkitPicker, GivesBackOneChoiceHoweverOftenItIsTapped) {
  Ref<Scene> below = push<Scene>();
  SelectTextItemScene::push("なでる頻度", items, note);
  see("なでる頻度");
  picture("choices");
  // Both places are looked up before the first press, because the second press comes while the
  // picker is already on its way out. It lands on the return button and must not add a "none"
  // behind the choice.
  QPointF first = placeOf("毎日"), second = placeOf("btnReturn");
  driver.press(first);
  pass(20ms);
  driver.release();
  driver.press(second);
  driver.release();
  pass(2s);
  EXPECT_EQ(taken(), "毎日");
  EXPECT_EQ(Director::runningScene(), below);
  EXPECT_FALSE(UI::root() || TouchManager::enableMouseEvent());
}

TEST_F(ToolkitPicker, IsShownAgainFromTheTop) {
  auto picker = make<SelectTextItemScene>();
  // Twenty rows make the list long enough to be scrolled to 300.
  items.resize(20, items.front());
  for (int round = 0; round < 3; ++round) {
    // The last round throws the layouts away first, so the same picker must also come up when its
    // old view is gone.
    if (round == 2) UI::clear();
    picker->refresh("なでる頻度", items);
    Director::pushScene(picker, {}, note);
    reach<SelectTextItemScene>();
    auto list = UI::findViewById<UIList>("list");
    EXPECT_EQ(list->scrollPositionY(), 0);
    // Leaves the list scrolled down, so that the 0 expected in the next round proves that the
    // position was reset.
    list->setScrollPositionY(300);
    tap("btnReturn");
    pass(1.1s);
  }
  EXPECT_EQ(taken(), "none none none");
  picker->finalizeWhenUnused();
}

}  // namespace
