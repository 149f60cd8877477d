/*
 * Plays the atelier from finding a recipe to taking the result, with the making cancelled,
 * shortened, paid for or refused on the way. The journeys share helpers that open the scene, pick
 * a cell by the name of what it makes, start a making and tap through its result. A making runs on
 * the game's clock, so skip brings its end about at a chosen moment: under a dialog, another
 * screen, an ad or a slow answer. Item counts, Kマネー and the number of server calls then show that
 * nothing was made or paid for twice. Enter, start, take the result and close is the usual order,
 * since enter pushes a new scene each time.
 */
#include "helper/item/AtelierSignalHandler.h"
#include "model/Master.h"
#include "model/guest/PartyEventInfoLocator.h"
#include "model/guest/PartyManager.h"
#include "model/player/UserData.h"
#include "platform/ads/PracticeAds.h"
#include "scenes/atelier/AtelierScene.h"
#include "scenes/atelier/RecipeNeedItemsScene.h"
#include "scenes/common/ErrorScene.h"
#include "scenes/etc/about/AboutPomulScene.h"
#include "scenes/home/MyRoomScene.h"
#include "scenes/select/MakeItemScene.h"
#include "scenes/shop/vip/VipShopScene.h"
#include "support/Detour.h"
#include "support/Journey.h"
#include "zel/sound/XSoundManager.h"

namespace {

const Detour toAtelier("atelier", [] { Director::pushScene(classOf<AtelierScene>()); });

struct AtelierJourney : Journey {
  // With 0 the scene opens on its categories; with an id it gets that item's info under "recipe"
  // and opens there.
  Ref<AtelierScene> enter(int recipeId = 0) {
    ValueMap data;
    if (recipeId) data["recipe"] = Master::getItemInfoById(recipeId);
    push(make<AtelierScene>(), data);
    return reach<AtelierScene>();
  }
  static Ref<AtelierScene> atelier() { return Director::getScene<AtelierScene>(); }

  /// Null when the page lacks it.
  static Ref<ItemIconButton> cellOf(const QString& made) {
    // Hidden cells are passed over, as they may still carry the name of another page's item.
    for (const Ref<ItemIconButton>& cell : atelier()->buttons()) {
      if (cell->visible() && cell->itemInfo()->name == made) return cell;
    }
    return nullptr;
  }
  // The page may still be filling, so this waits for the cell and then looks it up afresh for the
  // tap.
  void choose(const QString& made) {
    until([&] { return bool(cellOf(made)); });
    tap(cellOf(made));
  }
  // The player must own the materials. It returns with the making under way and its buttons on
  // screen.
  void startMaking(int recipeId) {
    enter(recipeId);
    tap("btnMake");
    see("btnCompleteSoon");
  }
  /// Up to the categories, past whatever certificates come with it.
  void takeResult() { tapUntil("btnOsusume"); }
  // Counts since the start of the journey, so later checks include the earlier makings.
  int calls(const QString& name) { return standIn.seen("tamvelo/atelier " + name); }
};

TEST_F(AtelierJourney, ARecipeIsFoundMadeAndTaken) {
  // The table needs four of the first material and two of the second. With 4 and 1 he is one
  // short, which puts it under "あと少し".
  startAs("veteran",
          {.with = "{'items': 'まつのえだ×4 どんぐり×1 きりかぶテーブル×0', 'tolmi': 200}"});
  tap("btnShop");
  tap("btnAtelier");
  see("btnCharaItemBig");
  picture("categories");
  EXPECT_FALSE(shows("btnKikanGentei") || shows("btnMuseumBonus") || shows("btnMaking"));
  EXPECT_EQ(atelier()->sceneInfo(), "isMaking:false  modeHistory=CategoryListMode");

  tap("btnOsusume");
  tap("あと少し");
  see("材料が集まってる");
  EXPECT_FALSE(shows("btn5"));
  picture("a little more");
  choose("きりかぶテーブル");
  tap("btnMake");
  tap("OK");
  EXPECT_EQ(textOf("tfAlert"), "材料がたりません");
  EXPECT_FALSE(canTap("btn1") || shows("tfCompleteTime"));
  picture("panel");

  tap("materials");
  reach<RecipeNeedItemsScene>();
  // Owned over needed: the one with enough, 4/4, offers no way to get more, while 1/2 below does.
  see("4/4");
  EXPECT_FALSE(shows("btnHowToGet"));
  tap("1/2");
  picture("materials");
  tap("btnHowToGet");
  see("どんぐりの入手方法");
  see("のおみやげ");
  picture("how to get");
  tapAt({20, 20});
  tap("closeBtn");
  reach<AtelierScene>();
  settle();
  EXPECT_FALSE(canTap("btn1"));
  tapAt({380, 40});
  seeNo("infoPanel");
  tap("ほしいもの");
  see("発売日が古い");
  tap("closeBtn");
  see("btnAtelier");

  // The missing second one is added on the server, and the restart lets the game load it.
  player.change("{'items': 'どんぐり×2'}");
  restart();
  enter();
  tap("btnNormal");
  tap("テーブル");
  choose("きりかぶテーブル");
  see("6/11(水) 12:30完了");
  tap("btnMake");
  // Caught in mid-flight, while the close button must be locked.
  pass(1.4s);
  glimpse("materials fly");
  EXPECT_FALSE(canTap("closeBtn"));
  see("きりかぶテーブルの製造を開始しました");
  // Both costs are taken at the start: 200 fall to 0, and so do the four branches.
  EXPECT_EQ(textOf("ctfTolmi"), "0");
  EXPECT_EQ(player.count("まつのえだ"), 0);
  picture("making");

  tap("btnRecipeList");
  tap("btnNormal");
  tap("btnBatchWish");
  // The making ends while wishes are being ticked, and its message has to clear away the boxes,
  // the cursor and the cells.
  skip(30min);
  see("ができましたよ。");
  EXPECT_FALSE(shows("btnCheckAll") || shows("cursorLeft") || shows("cell0"));
  pass(2.85s);
  glimpse("it jumps out");
  pass(2s);
  picture("result");
  takeResult();
  EXPECT_EQ(player.count("きりかぶテーブル"), 1);
  // The meter counts upwards, so its text is right only once it has reached the player's
  // experience.
  until([&] {
    return textOf("ctfLevelMeter").startsWith(QString::number(player.number("atelierExp")));
  });
  EXPECT_EQ(textOf("ctfLevel"), "6");
  EXPECT_FALSE(shows("btnMaking") || Director::disableGlobalTab());
  EXPECT_TRUE(canTap("closeBtn"));
}

TEST_F(AtelierJourney, AMakingIsShortenedCancelledAndPaidFor) {
  startAs("veteran", {.with = "{'items': 'はぐるま×3 てつのねじ×3 まつのえだ×2 ちくおんき×0'}"});
  startMaking(16019);
  EXPECT_EQ(textOf("btnCompleteSoon"), "30Kマネー");
  tap("btnCancel");
  // A failed cancel must leave the making as it was, so that the second try can still give the
  // materials back.
  standIn.fail(500, "tamvelo/atelier cancelMakeItem");
  tap("はい");
  tap("OK");
  see("キャンセルに失敗しました 通信に失敗しました。");
  tap("OK");
  standIn.behave();
  tap("btnCancel");
  tap("はい");
  see("btnOsusume");
  EXPECT_EQ(player.count("はぐるま"), 3);
  tap("closeBtn");

  startMaking(16019);
  // An ad closed early earns nothing, and the server must not even be asked.
  PracticeAds::setOutcome(PracticeAds::Outcome::ClosedEarly);
  tap("btnShorten");
  see("動画広告の視聴に失敗しました。");
  EXPECT_EQ(calls("shortenMakeItem"), 0);
  PracticeAds::setOutcome(PracticeAds::Outcome::Reward);
  tap("btnShorten");
  see("90分、短縮しました。");
  tap("OK");
  // 90 minutes off leave just under three hours, so the whole takes four and a half. The price
  // falls with it, from 30 to 20.
  see("あと2時間59分");
  EXPECT_EQ(textOf("tfTime"), "6/11 13:30");
  EXPECT_FALSE(canTap("btnShorten"));
  picture("shortened");

  qint64 kmoney = UserData::viewer()->kmoney;
  tap("btnCompleteSoon");
  see("20Kマネーをつかって");
  EXPECT_FALSE(canTap("はい")) << "it comes up where a quick finger taps a second time";
  tap("はい");
  takeResult();
  EXPECT_EQ(UserData::viewer()->kmoney, kmoney - 20);
  EXPECT_EQ(player.count("ちくおんき"), 1);
}

TEST_F(AtelierJourney, NothingIsCompletedTwiceOrPaidForInVain) {
  standIn.fail(500, "getVipShop");  // so that it loads when he goes there
  startAs("veteran", {.with = "{'items': 'どんぐり×25 ふわふわの毛×2 いと×0'}"});
  standIn.behave();
  int kmoney = UserData::viewer()->kmoney, had = player.count("どんぐりの山");
  // Waits until the scene is really gone, or the next enter could find the old one.
  auto leave = [&] {
    takeResult();
    tap("closeBtn");
    until([] { return !atelier(); });
  };

  // The end comes while he is asked to pay, and is told twice.
  startMaking(16006);
  tap("btnCompleteSoon");
  skip(10min);
  see("ができましたよ。");
  // The same finished making is reported again by hand; the count of calls below must stay at 1.
  AtelierSignalHandler::handle(UserData::viewer()->makeItem);
  seeNo("はい");
  leave();
  EXPECT_EQ(calls("completeMakeItem"), 1);

  // Another screen comes between his yes and the call.
  startMaking(16006);
  tap("btnCompleteSoon");
  tap("はい");
  // The dialog has closed and the tabs are locked, but nothing has been sent yet. The new screen
  // must lift that lock and stop the payment, which the count of 0 further down confirms.
  until([] { return !Director::isShowingTamveloDialog() && Director::disableGlobalTab(); });
  push<AboutPomulScene>();
  pass(1s);
  EXPECT_FALSE(Director::disableGlobalTab());
  Director::popScene();
  see("btnCompleteSoon");
  // It ends under that screen.
  push<AboutPomulScene>();
  skip(10min);
  see("どんぐりの山の製造が完了しました");
  Director::popScene();
  leave();

  // A video takes all the time that was left.
  startMaking(16006);
  // The ad stays open until its own button is tapped, so the server shortens the making while the
  // ad still covers the screen. The 90 minutes exceed the ten this recipe takes.
  PracticeAds::setOutcome(PracticeAds::Outcome::ByHand);
  tap("btnShorten");
  until([&] { return calls("shortenMakeItem") == 1; });
  away(1s);  // behind the ad's own screen
  pass(1s);
  tap("btnCloseAd");
  see("90分、短縮しました。");
  tap("OK");
  leave();
  // Three makings ended, one each, although every end was disturbed.
  EXPECT_EQ(player.count("どんぐりの山"), had + 3);

  // The start itself makes it.
  enter(16033);
  see("btnMake");
  picture("direct recipe");
  tap("btnMake");
  see("ができましたよ。");
  EXPECT_FALSE(UserData::viewer()->isMaking()) << "the server knows of no such making";
  standIn.slow(6, "getVipShop");
  tap("btnAddKMoney");
  reach<VipShopScene>();
  // One second short of the shop's delay, so the shop is still loading. The result has to wait
  // until he is back in the atelier.
  pass(5s);
  EXPECT_FALSE(shows("できあがり!") || Director::disableGlobalTab());
  tap("closeBtn");
  see("できあがり!");
  leave();
  EXPECT_EQ(player.count("いと"), 1);
  // Only the three timed makings are completed by a call; the direct one needs none.
  EXPECT_EQ(calls("completeMakeItem"), 3);
  EXPECT_EQ(calls("completeMakeItemImmediately"), 0);
  EXPECT_EQ(UserData::viewer()->kmoney, kmoney);

  // The server has cancelled it, but its answer was lost.
  startMaking(16006);
  standIn.drop("tamvelo/atelier cancelMakeItem", 3);
  tap("btnCancel");
  tap("はい");
  see("製造をキャンセルしました");
  standIn.behave();
  see("btnOsusume");
  tap("closeBtn");

  enter(16006);
  standIn.fail(500, "tamvelo/atelier startMakeItem");
  tap("btnMake");
  reach<ErrorScene>();
  // Each making costs five: 25 less three times five is 10. The cancelled one gave its five back
  // and the failed start took none.
  EXPECT_EQ(player.count("どんぐり"), 10);
}

TEST_F(AtelierJourney, AFingerLeadsToTheFirstMakingAndALevel) {
  // He owns the five for the other recipe too, so its refusal comes from the tutorial and not from
  // missing materials.
  startAs("novice", {.with = "{'level': 9, 'flags': [1, 2, 7, 8, 30, 31, 32], 'atelierExp': 35,"
                             " 'items': 'いと×1 あかいしずく×1 どんぐり×5'}"});
  enter();
  see("rightFinger");
  picture("tutorial");
  tap("btnOsusume");
  tap("あと少し");
  see("leftFinger");
  picture("wrong tab");
  tap("btn1");
  choose("どんぐりの山");
  tap("btnMake");
  see("まずはマカロン(赤)をつくりましょう！");
  tap("OK");
  choose("マカロン(赤)");
  see("infoPanelFinger");
  EXPECT_FALSE(shows("rightFinger"));
  picture("first recipe");
  tap("btnMake");
  see("12:01に完成するので");
  tap("OK");
  // Cancelling must bring the finger back, as the first making is not done yet.
  tap("btnCancel");
  tap("はい");
  tap("btnOsusume");
  choose("マカロン(赤)");
  see("infoPanelFinger");
  tap("btnMake");
  tap("OK");
  EXPECT_FALSE(canTap("btnShorten") || shows("tfRestTime") || shows("text_please_makeitem"));
  tap("btnCompleteSoon");
  tap("いいえ");
  tap("closeBtn");

  // The minute runs out while he is elsewhere, so the result and the new level are shown on
  // entering.
  skip(1min);
  enter();
  tapUntil("btnShowItems");
  picture("new level");
  tap("btnShowItems");
  EXPECT_EQ(reach<MakeItemScene>()->datas().front().toObject<Item>()->itemInfoId, 16007);
  EXPECT_FALSE(shows("levelupWindow"));
  Director::popScene();
  // The scene has a closeBtn of its own, so the one next to the window's button is meant.
  tap(beside("btnShowItems", "closeBtn"));
  takeResult();
  EXPECT_EQ(textOf("ctfLevel"), "2");
  tap("btnLevel");
}

TEST_F(AtelierJourney, ListsByLevelAndSeasonAndWishesForSeveral) {
  // The wish list starts empty, so that the single id checked later can only come from the
  // ticking.
  startAs("veteran",
          {.with = "{'level': 60, 'atelierLevel': 10, 'wishItemIds': [], 'wishItemNum': []}",
           .date = "2025-10-15 12:00"});
  enter();
  see("btnMuseumBonus");
  EXPECT_FALSE(shows("btnCharaItemBig"));
  picture("all categories");

  tap("btnKikanGentei");
  tap("すべて");
  choose("ジャックのランタン");
  see("あと5個 製造できます");
  see("まで限定");
  picture("limited");
  tap("btnClose");
  tap("btnReturn");

  tap("btnLevel");
  // That a cell is missing says something only once the list is filled.
  until([] { return bool(cellOf("あまやどりのかべ")); });
  EXPECT_FALSE(cellOf("大きな古時計") || canTap("shortBtnArrowLeft"));
  // The arrow moves the row of level buttons, not the list: the same cell is still there
  // afterwards.
  tap("shortBtnArrowRight");
  EXPECT_TRUE(cellOf("あまやどりのかべ"));
  EXPECT_FALSE(shows("shortBtn4") || canTap("shortBtnArrowRight"));
  tap("shortBtn3");
  tap("btnBatchWish");
  // While ticking, a tap on a cell marks it and opens no panel.
  choose("マカロン(黄)");
  EXPECT_FALSE(shows("infoPanel") || shows("btnSort") || shows("btnReturn"));
  picture("ticking");
  tap("btnBatchAddWishlist");
  EXPECT_TRUE(see<TabButton>("shortBtn3")->isActive());
  EXPECT_EQ(textOf("shortBtn3"), "1");
  EXPECT_EQ(UserData::viewer()->wishItemIds, std::vector{player.itemId("マカロン(黄)")});
  picture("by level");
  choose("マカロン(青)");
  see("マカロンしょくにん");
  picture("certificate");

  tap("btnClose");
  tap("btnReturn");
  PartyEventInfoLocator::setTargetEventInfo(Master::partyManager()->getEventInfoById(0));
  tap("btnNormal");
  tap("テーブル");
  tap("cell0");
  picture("parameters");
}

TEST_F(AtelierJourney, APackIsOfferedAndTheEndOfAMakingSpoilsNothing) {
  startAs("veteran", {.with = "{'items': 'どんぐり×10', 'freeKmoney': 900, 'maxMaterialNum': 500}",
                      .date = "2025-12-10 12:00"});

  // It ends while a slow server cancels it.
  startMaking(16006);
  // Of the ten minutes 20 seconds are left, and the cancel takes 40. The end thus falls inside the
  // wait and must not complete the making. The 70 seconds below outlast the answer.
  skip(9min + 40s);
  standIn.slow(40, "atelier cancelMakeItem");
  tap("btnCancel");
  tap("はい");
  see("製造をキャンセルしました", 70s);
  EXPECT_EQ(calls("completeMakeItem"), 0);
  tap("closeBtn");

  // It ends under the pack's window, which still covers the buttons afterwards.
  startMaking(16006);
  picture("a pack beside the making");
  tap("btnMaterialPack");
  see("btnBuy");
  skip(10min);
  takeResult();
  settle();
  EXPECT_FALSE(canTap("btnOsusume") || canTap("btnMaterialPack") || canTap("closeBtn"));
  tap("btnClose");
  tap("btnOsusume");
  tap("btnReturn");

  see("btnMaterialPack");
  picture("a pack is offered");
  qint64 kmoney = player.number("kmoney");
  // The last character is the unit and has to go before the number can be read.
  int price = textOf("tfPrice").chopped(1).toInt();
  tap("btnMaterialPack");
  picture("the pack");
  tap("btnBuy");
  // The shown sum has thousands separators and may lag behind the purchase, so it is compared
  // without them until it fits.
  until([&] { return textOf("ctfKmoney").remove(',') == QString::number(kmoney - price); });
  seeNo("btnMaterialPack");
  tap("btnAddKMoney");
  reach<VipShopScene>();
  settle();
  Director::popScene();
  reach<AtelierScene>();
  settle();
  // The shop may have changed the music, and coming back must restore the atelier's.
  EXPECT_EQ(XSoundManager::currentBgm(), atelier()->bgm());
}

TEST_F(AtelierJourney, TooLittleKmoneyAndARefusalThatLeadsHomeOnce) {
  // Nine Kマネー are too few for the quick finish, and 99 is the most he may hold of what the second
  // recipe makes.
  startAs("veteran", {.with = "{'freeKmoney': 9, 'purchasedKmoney': 0, 'maxMaterialNum': 500,"
                              " 'items': 'どんぐり×5 ふわふわの毛×2 いと×99'}"});
  startMaking(16006);
  tap("btnCompleteSoon");
  tap("はい");
  see("Kマネーが足りません");
  // The making ends behind the window about the missing money, which is closed only after the
  // result is taken.
  skip(10min);
  takeResult();
  tap("とじる");
  tap("closeBtn");

  enter(16033);
  tap("btnMake");
  see("製造できません");
  see("いとは99個までしか所持できません。");
  tap("OK");
  reach<MyRoomScene>();
  // The refused start used up no material.
  EXPECT_EQ(player.count("ふわふわの毛"), 2);

  enter(16033);
  tap("btnMake");
  tap("OK");
  // The same refusal a second time leads to the error screen instead of home.
  reach<ErrorScene>();
}

TEST_F(AtelierJourney, ARecipeThatIsUsedUpOrOutOfSeasonIsRefusedInWords) {
  // The counter already stands at 1 for this recipe, so the first try is refused as used up. 15
  // minutes after 23:50 it is 0:05 on the 27th, and the same button, without entering again, is
  // refused as out of season.
  startAs("veteran", {.with = "{'items': 'まつのえだ×20 どんぐり×20',"
                              " 'makeItem': {'recipeCounter': {'16060': 1}}}",
                      .date = "2025-12-26 23:50"});
  enter(16060);
  for (const char* refusal : {"これ以上は製造できません。", "いまは使えません。"}) {
    tap("btnMake");
    see(refusal);
    tap("OK");
    skip(15min);
  }
}

}  // namespace
