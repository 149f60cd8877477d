/*
 * Shows the reward windows, hint windows, stamp pickers and level displays on an empty page,
 * without playing up to them. startOnPage() signs a sample player in and gives back the page,
 * which then carries the displays and owns many of the callbacks. Rewards are built from item
 * names, which are looked up through the signed-in player. A test opens a display, taps its way
 * out and checks what the closing changed: a flag, a chosen id, the music or a count of requests.
 */
#include "helper/party/GuestHelper.h"
#include "helper/reward/CertConditionUtil.h"
#include "model/Master.h"
#include "model/itemInfo/ItemInfoInternal.h"
#include "model/player/ClientStatus.h"
#include "model/player/FlagId.h"
#include "platform/art/Art.h"
#include "scenes/atelier/AtelierScene.h"
#include "scenes/common/WatchScheduleScene.h"
#include "scenes/party/GuestButton.h"
#include "scenes/party/GuestLevelView.h"
#include "scenes/room/RoomBgmLocator.h"
#include "service/MessageService.h"
#include "service/Services.h"
#include "service/social/UnreadStampMessagesHolder.h"
#include "support/Detour.h"
#include "support/Journey.h"
#include "task/ShowUnlockWorkTask.h"
#include "ui/level/AtelierLevelComponent.h"
#include "ui/level/LevelupEffect.h"
#include "ui/level/ShopLevelComponent.h"
#include "ui/reward/BonusItemDetailDisplay.h"
#include "ui/reward/HowToGetItemWindow.h"
#include "ui/reward/HowToUnlockWorkWindow.h"
#include "ui/stamp/SelectStampComponent.h"
#include "ui/stamp/StampHelper.h"
#include "ui/work/ScheduleWindow.h"
#include "ui/work/WorkButton.h"
#include "ui/work/WorkInfoDisplay.h"
#include "zel/sound/XSoundManager.h"
#include "zel/time/GameClock.h"

namespace {

const Detour toStampPicker("stamps", [] { StampHelper::choiceStamp(); });

struct RewardJourney : Journey {
  // The returned page serves as parent for displays and as owner for callbacks, so a test keeps it
  // when it needs either.
  Ref<Scene> startOnPage(const QString& name) {
    startAs(name);
    auto page = push<Scene>();
    page->addChild(Art::make("common.svg#page"));
    return page;
  }
  // Looks the id up through the player, so startOnPage() has to come first.
  Ref<Item> item(const QString& name, int num = 1) {
    return Item::create(player.itemId(name), num);
  }
};

TEST_F(RewardJourney, EachKindOfRewardHasItsView) {
  startOnPage("veteran");
  XSoundManager::playBgm(RoomBgmLocator::bgm());
  // A case names a text or part that must show and one that mustn't, which tells the views apart.
  // The order of the items matters: with the recipe first its name shows and the other item's
  // doesn't, while with the item first the recipe's name stays hidden.
  struct {
    const char* name;
    std::vector<Ref<Item>> items;
    const char *shown, *missing;
  } cases[] = {
      {"recipe first", {item("[レシピ]おかしの家"), item("ドーナツ")}, "おかしの家", "ドーナツ"},
      {"item and recipe",
       {item("ドーナツ", 3), item("[レシピ]おかしの家")},
       "さらに新しい",
       "おかしの家"},
      {"items",
       {item("トルミ", 500), item("いと", 3), item("[レシピ]おかしの家")},
       "おかしの家が製造可能になる",
       "btnShowItems"},
      {"job", {make<BonusItem>(Master::getWorkInfoById(8))}, "6時間", "btnShowItems"},
      {"wall", {item("森のかべ")}, "森のかべ", "okButton"},
      {"object", {item("ふかふかソファ")}, "ふかふかソファ", "okButton"},
      {"stamp", {item("スタンプ", 7)}, "とくべつなスタンプ", "btnOk"},
      {"material", {item("DECO")}, "DECOいと", "okButton"},
      {"cd", {item("こもれびワルツ")}, "IconMusicPreview", "loading_icon"},
      {"unknown", {Item::create(99999, 1)}, "ボーナス", "不明"},
  };
  for (const auto& c : cases) {
    SCOPED_TRACE(c.name);
    Director::topLayerSprite()->addChild(make<BonusItemDetailDisplay>(
        "ボーナス", c.items, BonusDetailOptions{.subData = item("いと")->itemInfo()}));
    see(c.shown);
    EXPECT_FALSE(shows(c.missing));
    picture(c.name);
    // Only the cd case may replace the room's music. Making one side a QString compares the
    // letters; two plain char pointers would compare addresses. Since the unknown case follows the
    // cd, it also proves that closing brings the room's music back.
    EXPECT_EQ(XSoundManager::currentBgm() == RoomBgmLocator::bgm(), c.name != QString("cd"));
    tap("closeBtn");
  }

  // A track that comes too late stays silent.
  standIn.slow(3, "okashi");
  bool closed = false;
  BonusItemDetailDisplay::show("ボーナス", item("おかしのマーチ")).then(&$message(), [&] {
    closed = true;
  });
  tap("closeBtn");
  // Longer than the delay of 3 set above, so the track has arrived by the time the music is
  // checked.
  pass(4s);
  EXPECT_TRUE(closed);
  EXPECT_EQ(XSoundManager::currentBgm(), RoomBgmLocator::bgm());
}

TEST_F(RewardJourney, ANewJobCanBeClosedWhileOtherButtonsAreOff) {
  auto page = startOnPage("veteran");
  // Switched off before the window opens. Its closeBtn has to work regardless, and the switch must
  // still be off afterwards.
  TouchManager::setEnableTouchArea(false);
  bool closed = false;
  make<ShowUnlockWorkTask>(13, Director::topLayerSprite())->start().then(page.get(), [&] {
    closed = true;
  });
  see(Master::getWorkInfoById(13)->name);
  picture("job");
  tap("closeBtn");
  until([&] { return closed; });
  EXPECT_FALSE(TouchManager::enableTouchArea());
}

TEST_F(RewardJourney, WindowsTellHowToGetAnItemOrAJob) {
  auto page = startOnPage("veteran");
  auto ask = [&](const QString& name) { HowToGetItemWindow::show(page, item(name)->itemInfo()); };
  // Waits for movement to end, then taps near the corner, beside the window. With windows stacked,
  // one call closes the topmost, so two may be needed.
  auto close = [&] {
    settle();
    tapAt({20, 20});
  };
  // Without the medal shop the window still has to open and list the other ways to get the item.
  standIn.fail(500, "getMedalShop");
  ask("シャンデリア");
  see("通常ショップで購入(ショップレベル9以上)");
  EXPECT_FALSE(shows("メダル"));
  close();
  standIn.behave();
  // Asking again after the failure fetches the shop anew; the failure isn't remembered.
  ask("シャンデリア");
  see("ベビぽむるのお城でメダル6枚で購入");
  close();

  ask("大きな古時計");
  see("なでなでのたつじんのごほうびで製造可能になる");
  // Two windows have opened since the shop could be reached, yet one request is counted: the
  // second window uses the list already fetched.
  EXPECT_EQ(standIn.seen("tamvelo/medalShop getMedalShop"), 1);
  tap("btnDetail");
  see("ぽむるを3000回なでる");
  picture("certificate");
  // The first call closes the certificate's details, the second the window beneath.
  close();
  close();

  ask("むぎわらぼうし");
  see("工房で製造できる（工房レベル2）");
  picture("item");
  // btnDetail depends on this flag. While it is cleared, a notice appears and the window stays;
  // once it is set again, the same button opens the atelier.
  UserData::viewer()->flags.set(FlagId::DECO_TUTORIAL_DONE_UNIVERSE_TALK, false);
  tap(nth(0, "btnDetail"));
  see("まだユニバース工房へ行くことはできません。");
  tap("OK");
  UserData::viewer()->flags.set(FlagId::DECO_TUTORIAL_DONE_UNIVERSE_TALK);
  tap(nth(0, "btnDetail"));
  reach<AtelierScene>();
  // The window must have waited on the page below while the atelier was in front.
  Director::popScene();
  see("むぎわらぼうしの入手方法");
  close();

  // The conditions of four certificates in one list, in the order of their ids, so that there is
  // something to page through with btnRight.
  std::vector<ConditionDisplayInfo> rows;
  for (int id : {9, 10, 11, 12}) {
    std::ranges::copy(CertConditionUtil::createConditionDisplayInfos(*Master::getCertInfoById(id)),
                      std::back_inserter(rows));
  }
  HowToUnlockWorkWindow::show(page, Master::getWorkInfoById(13), rows);
  see("みならいコンビニのバイトに10回 行く");
  picture("job");
  tap("btnInfo");
  see("btnClose");
  picture("page");
  tap("btnClose");
  tap("btnRight");
  tap("btnDetail");
  see("しずくの入手方法");
  close();
  // Closing the item's window must leave the job's window beneath it usable and on the same page.
  EXPECT_TRUE(canTap("btnDetail"));
  tap("btnLeft");
  see("みならいコンビニのバイトに10回 行く");
  close();
  seeNo("以下の条件");
}

TEST_F(RewardJourney, StampsArePickedAndSent) {
  auto page = startOnPage("veteran");
  // Starts at 0, which is neither the -1 of a closed picker nor an id picked below, so a callback
  // that didn't come would be noticed.
  int chosen = 0;
  auto choose = [&] { StampHelper::choiceStamp().then(page.get(), [&](int id) { chosen = id; }); };
  standIn.fail(404, "stamp/gomen");
  choose();
  picture("picker", {{Flaw::ErrorPicture}});
  tap(nth(1, "stamp"));
  picture("question", {{Flaw::ErrorPicture}});
  tap("btnCancel");
  // Touched by its place rather than by name, because this stamp isn't supposed to react: no
  // question with a btnSubmit may open.
  tapAt(placeOf(nth(4, "stamp")));
  EXPECT_FALSE(shows("btnSubmit"));
  tap("tabSpecial");
  // Whether the player owns special stamps decides which tab is remembered below: an empty special
  // tab is not kept, and the normal one is stored instead.
  bool hasSpecial = !shows("textNoSpecial");
  tap("closeBtn");
  EXPECT_EQ(chosen, -1);
  EXPECT_EQ(ClientStatus::instance().lastSelectedStampTab, hasSpecial ? "tabSpecial" : "tabNormal");
  choose();
  tap("tabNormal");
  tap(nth(2, "stamp"));
  tap("btnSubmit");
  // nth() counts from 0, so nth(2) is the third stamp, whose id is 3.
  EXPECT_EQ(chosen, 3);

  auto& holder = UnreadStampMessagesHolder::instance();
  standIn.behave();
  Messages unread;
  // Called twice in a row on purpose: the second call comes before the first is answered and must
  // share its request, hence the count of 1 below.
  holder.getMessages();
  holder.getMessages().then(page.get(), [&](const Messages& messages) { unread = messages; });
  until([&] { return !unread.empty(); });
  EXPECT_EQ(standIn.seen("tamvelo/message getStampMessages"), 1);
  int left = -1;
  UnreadStampMessagesHolder::sigRemoveMessage.add(page.get(), [&](int count) { left = count; });
  holder.readStamps({unread[0]});
  // Checked straight after the call, so the signal has to be sent from within readStamps(), with
  // the number of messages still unread.
  EXPECT_EQ(left, std::ssize(unread) - 1);
  EXPECT_TRUE(unread[0]->allReplyReaded());

  // chosen still holds 3 from the picker, so waiting for 1 below really waits for this component
  // to close.
  page->addChild(make<SelectStampComponent>(unread[0]))->sigClose.add(page.get(), [&](int id) {
    chosen = id;
  });
  standIn.fail(500, "sendStamp");
  tap(nth(0, "stamp"));
  tap("btnSubmit");
  until(Director::isShowingTamveloDialog);
  tap(beside("通信に失敗しました", "OK"));
  standIn.behave();
  // A failed sending leaves the question open with the stamp still chosen, so btnSubmit is enough
  // to try again.
  tap("btnSubmit");
  until([&] { return chosen == 1; });
  EXPECT_EQ(unread[0]->replies.back().stampId, 1);
}

TEST_F(RewardJourney, LevelsJobsAndGuestsHaveTheirSmallDisplays) {
  auto page = startOnPage("veteran");
  auto view = $(make<GuestLevelView>()).pos(20, 20).addTo(page);
  // The level components write into these fields of the guest view. The shop's and the atelier's
  // share them, which is why one has to finish before the other starts.
  LevelComponent::Parts parts{view->ctfLevel, view->ctfLevelMeter, view->meterLevel};

  // From level 0, where the table has no entry before, over two levels.
  const std::vector<int> ends{5, 10, 20, 40};
  Master::itemInfoManager()->shopLvlUpNeedNum = ends;
  auto change = make<ChangeValues>();
  change->shopLevel = {0, 2, 2};
  // Collecting ends[1], that is 10 items, reaches the end of the second step, so the level goes
  // from 0 to 2 in a single change.
  change->collectedItems = {0, ends[1], ends[1]};
  UserData::viewer()->applyChangeValues(change);
  bool played = false;
  auto shop = make<ShopLevelComponent>(*page, parts, page, LevelComponent::Start{0, 0, ends[0]});
  shop->addWithChangeValues(change).then(page.get(), [&] { played = true; });
  see("はじめてのアイテム!");
  // The future completes after this window is closed; without the tap, played would stay false.
  tap(beside("btnShowItems", "closeBtn"));
  until([&] { return played; });
  EXPECT_EQ(textOf("ctfLevel"), "2");
  // Level 2 begins at 10 items and ends at 20, so the meter starts again at 0 of 10 instead of
  // showing the total.
  EXPECT_EQ(textOf("ctfLevelMeter"), QString("0 / %1").arg(ends[2] - ends[1]));
  seeNo("はじめてのアイテム!");

  auto atelier =
      page->keep(make<AtelierLevelComponent>(*page, parts, LevelComponent::Start{0, 4, 100}));
  // Going from 4 to 6 brings one window for level 5 and one for level 6, each waiting for its
  // closeBtn. The +777 stays up until both are closed.
  atelier->addWithLevelupAnime(
      {.fromLevel = 4, .toLevel = 6, .fromValue = 0, .toValue = 5, .added = 777});
  see("+777");
  for (const char* level : {"5", "6"}) {
    see("btnShowItems");
    EXPECT_EQ(textOf("ctfLevel"), level);
    tap(beside("btnShowItems", "closeBtn"));
    seeNo("btnShowItems");
  }
  seeNo("+777");

  auto effect = $(LevelupEffect::createAtelier()).pos(427, 320).addTo(page);
  pass(1.5s);
  // The explanation comes late: not yet after 1.5 seconds, but there after 5.5.
  EXPECT_FALSE(shows("tfExplain"));
  pass(4s);
  see("tfExplain");
  picture("new level");
  effect->removeFromParent();

  Ref<WorkInfo> job = Master::getWorkInfoById(3);
  Durations times;
  // Six shifts of one hour each, the first in 2 hours and the last in 94. Six are enough to need a
  // second page in the schedule below.
  for (int hours : {2, 6, 22, 46, 70, 94}) {
    QDateTime start = GameClock::now().addSecs(hours * 3600);
    times.all.push_back({start, start.addSecs(3600)});
  }
  // This button and the info display are made before the job gets its durations, the button called
  // later afterwards. Setting the durations earlier would make the two cases alike.
  $(make<WorkButton>(job)).pos(20, 120).addTo(page)->setIsNew(true);
  $(WorkInfoDisplay::create(*job)).pos(140, 150).addTo(page);
  job->durations = times;
  Ref<WorkButton> later = $(make<WorkButton>(job)).pos(20, 240).addTo(page);
  later->setIsNew(true);
  auto guest = make<Guest>();
  GuestHelper::refreshLevelView(*view, *guest);
  for (int id : {0, 1, 2})
    $(make<party::GuestButton>(GuestInfo::getGuestById(id), id > 0))
        .pos(20 + 150 * id, 400)
        .addTo(page)
        ->setText("×3", 0xFFFF00);
  $(make<ScheduleWindow>("まえのバイト", Durations()))
      .pos(520, 240)
      .addTo(page)
      ->refresh(job->name, times);
  see("開始");
  see("？？？？？");
  // Both buttons were marked as new, but no second NEW may show.
  EXPECT_FALSE(shows(nth(1, "NEW")));
  picture("small displays");
  standIn.fail(404, "icon_work");
  // The new job brings no start time with it, so the old one has to vanish, even though the icon
  // can't be loaded.
  later->replaceItem(Master::getWorkInfoById(4));
  seeNo("開始");
  tap("btnMore");
  reach<WatchScheduleScene>();
  see("パンやさんのスケジュール");
  EXPECT_EQ(textOf("tfPage"), "1 / 2");
  picture("schedule");
  tap("cursorRight");
  EXPECT_EQ(textOf("tfDay1"), "6/15(日)");
}

}  // namespace
