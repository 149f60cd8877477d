#include "helper/wish/WishHelper.h"
#include "model/Master.h"
#include "model/itemInfo/ItemInfoCase.h"
#include "model/player/UserData.h"
#include "support/Journey.h"
#include "task/ShowGetGiftWindowTask.h"
#include "task/ShowSelectCaseTask.h"
#include "zel/util/ShapeFactory.h"

namespace {

struct WishJourney : Journey {
  Ref<ItemInfo> item(const QString& name) { return Master::getItemInfoById(player.itemId(name)); }

  /// A screen with nothing but the three buttons.
  Ref<WishHelper> open(const Ref<ItemInfo>& info) {
    auto scene = push<Scene>();
    // The buttons are 100 wide and begin at 20, 140 and 260, so gaps of 20 keep a tap from hitting
    // two.
    auto button = [&](const char* name, double x) {
      auto made = make<TmButton>();
      made->setName(name);
      made->setPosition(x, 20);
      made->addChild(ShapeFactory::createRect(0xFF9900, 100, 60));
      return scene->addChild(made);
    };
    // The scene keeps the helper, which has to last beyond this function as the tests tap its
    // buttons later.
    auto helper = scene->keep(
        make<WishHelper>(info, button("add", 20), button("remove", 140), button("edit", 260)));
    helper->refreshVisibleButton(info);
    return helper;
  }
  bool wishes(const Ref<ItemInfo>& info) {
    // Asks the server's record and not the viewer's, so a change made on the client alone doesn't
    // count.
    return player.field("wishItemIds").toArray().contains(info->id);
  }

  Ref<Object> ear = make<Object>();
};

TEST_F(WishJourney, AThingGetsOntoTheListAndOffAgain) {
  startAs("veteran", {.with = "{'items': 'こたつ×0'}"});
  open(item("むぎわらぼうし"));
  EXPECT_FALSE(see<TmButton>("add")->isEnabled());

  auto table = item("こたつ");
  auto helper = open(table);
  for (auto [button, toast] : {std::pair("add", "こたつをほしいものに追加しました"),
                               std::pair("remove", "こたつをほしいものから削除しました")}) {
    bool before = wishes(table);
    // Each round fails first, then succeeds with the same button, which must have stayed usable
    // after the error.
    standIn.fail(500, "userData");
    tap(button);
    tap("OK");
    standIn.behave();
    tap(button);
    see(toast);
    // Adding turns false into true, and removing turns it back.
    EXPECT_NE(wishes(table), before);
    EXPECT_FALSE(canTap(button));
    // After a success the button is dead until this refresh, which brings up the one for the next
    // round.
    helper->refreshVisibleButton(table);
  }

  skip(1min);
  settle();  // the record has come again
  // Forty entries with the same id are enough, as the limit goes by the length of the list. They
  // are put in after the record has come again, which would otherwise overwrite them.
  UserData::viewer()->wishItemIds.assign(40, 1);
  tap("add");
  see("既にほしいものリストには40種");
}

TEST_F(WishJourney, MaterialsAreWishedForByNumberFromLevelNine) {
  startAs("veteran");
  auto thread = item("いと");
  auto helper = open(thread);
  UserData::viewer()->level = 8;
  tap("add");
  see("レベル9以上にならないと");
  tap("OK");

  UserData::viewer()->level = 9;
  tap("add");
  tap("btnCancel");
  tap("add");
  tap("btnOk");
  until([&] { return wishes(thread) && !shows("btnOk"); });

  int changedTo = -1;
  helper->sigChangeNum.add(ear.get(), [&](const auto&, const auto&, int num) { changedTo = num; });
  helper->refreshVisibleButton(thread);
  tap("edit");
  tap("btnPlus");
  tap("btnOk");
  // The number starts at 1, the amount wished for above, and one tap on plus makes it 2.
  until([&] { return changedTo == 2; });
}

struct ItemTaskJourney : WishJourney {};

TEST_F(ItemTaskJourney, SouvenirsAndCasesWaitForThePlayer) {
  startAs("veteran");
  auto scene = push<Scene>();
  Value result;
  auto note = [&](const Value& value) { result = value; };

  auto gifts = make<ShowGetGiftWindowTask>(scene, std::vector{item("いと"), item("さとう")},
                                           std::vector{item("どんぐり"), item("かいがら")},
                                           QStringList{"ぽてと", "もなか"});
  gifts->start().then(ear.get(), note);
  tapAt({10, 10});  // too early
  picture("souvenirs");
  EXPECT_EQ(gifts->win->y(), 107);
  tapAt({10, 10});
  // The promise yields null, which differs from the initial value that says nothing has come yet.
  until([&] { return result.isNull(); });

  auto choose = [&](const Target& button) {
    // Reset before each choice, so that the wait below ends on a new answer, be it a case or the
    // null of a closed window.
    result = {};
    make<ShowSelectCaseTask>(scene, item("いと").as<ItemInfoMaterial>())
        ->start()
        .then(ear.get(), note);
    picture("cases");
    tap(button);
    until([&] { return !result.isNothing(); });
    EXPECT_EQ(scene->numChildren(), 0);
    return result.toObject<ItemInfoCase>();
  };
  EXPECT_EQ(choose("btnClose"), nullptr);
  EXPECT_EQ(choose("case50001"), ItemInfoCase::DEFAULT_CASE());
}

}  // namespace
