/*
 * Shows the item cells, windows and previews that screens share, on a page with nothing else on
 * it, and checks their texts, pictures and answers. Each test calls open() first, which starts a
 * player and pushes that page. Futures and signals write what they deliver into heard, with ear as
 * their owner, and taken() hands it over and empties it, so each check sees only what came since
 * the last. The order of taps matters, as many windows answer only when they have left or when a
 * scene above them has been popped.
 */
#include "model/Master.h"
#include "model/itemInfo/ItemInfoHatena.h"
#include "model/itemInfo/ItemInfoInternal.h"
#include "model/player/UserData.h"
#include "platform/art/Art.h"
#include "platform/display/Bitmap.h"
#include "platform/display/Pixels.h"
#include "scenes/select/CommonShowItemScene.h"
#include "support/Journey.h"
#include "support/Site.h"
#include "ui/editor/WishNumComponent.h"
#include "ui/guide/BeginnerNavi.h"
#include "ui/guide/NextGoalPanelButton.h"
#include "ui/image/LoaderWrapperPool.h"
#include "ui/image/UrlImage.h"
#include "ui/item/ConfirmUseItemWin.h"
#include "ui/item/GetGiftWindow.h"
#include "ui/item/GetItemWindow.h"
#include "ui/item/ItemDisplay.h"
#include "ui/item/ItemIconContainer.h"
#include "ui/item/ItemIconWithGuageButton.h"
#include "ui/item/SelectCaseWindow.h"
#include "ui/preview/DecoItemPreview.h"
#include "ui/preview/ItemPreview.h"
#include "ui/preview/MusicPreview.h"
#include "ui/preview/SeriresComponent.h"
#include "ui/window/ConfirmMaterialWindow.h"
#include "ui/window/GetMoneyWindow.h"
#include "ui/window/OutOfKMoneyWindow.h"
#include "ui/window/ShortOfKmoneyWin.h"
#include "zel/sound/XSoundManager.h"

namespace {

/// The cells and windows that all screens share, on an empty page.
struct ItemPartsJourney : Journey {
  void open(const QString& who, const QString& with = "{}") {
    startAs(who, {.with = with});
    struct List : Scene {
      // Without this the tab could cover the lower cells and turn up in the pictures.
      bool globalTabVisibleOnNarrowScreen() const override { return false; }
    };
    scene = push<List>();
    // The page is the scene's first child. A scene whose windows have all gone therefore counts
    // one child, not none.
    scene->addChild(Art::make("common.svg#page"));
    settle();
  }
  Ref<Item> item(const QString& name, int num = 1) {
    return Item::create(player.itemId(name), num);
  }
  // Gives null when the item is of another kind than T, so T has to fit the name.
  template <class T = ItemInfo>
  Ref<T> info(const QString& name) {
    return item(name)->itemInfo().as<T>();
  }
  // A place near the left edge, away from the windows' buttons; it serves to tap a window away.
  void tapStage() { tapAt({10, 300}); }
  void hear(const Future<bool>& answer) {
    answer.then(ear.get(), [this](bool yes) { heard << (yes ? "yes" : "no"); });
  }
  void hear(const Future<>& end) {
    end.then(ear.get(), [this] { heard << "done"; });
  }
  // Several answers are joined by a blank in the order they came, as in "yes no". An empty text
  // means that nothing has been answered yet.
  QString taken() { return std::exchange(heard, {}).join(" "); }

  Ref<Scene> scene;
  Ref<Object> ear = make<Object>();
  QStringList heard;
};

TEST_F(ItemPartsJourney, CellsShowCountsAndMarks) {
  open("novice", "{'items': 'いと×3'}");
  int count = 0;
  auto place = [&](auto cell) {
    // Seven to a row: the ninth cell has count 8 and goes to column 1 of row 1, at 146, 160.
    cell->setPosition(30 + 116 * (count % 7), 30 + 130 * (count / 7));
    ++count;
    return scene->addChild(cell);
  };
  // The item, then its text in a plain cell and in a button. The cell leaves out counts below two,
  // the button shows them too. 25000 is cut down to 2万 and not rounded up, and a stamp has no
  // count in either.
  const std::tuple<Ref<Item>, const char*, const char*> counts[] = {
      {item("あかいリボン", 0), "", "×0"},
      {item("はっぴ", 1), "", "×1"},
      {item("おにぎり", 2), "×2", "×2"},
      {Item::create(ItemInfoInternal::ID_TOLMI, 25000), "2万", "2万"},
      {Item::create(ItemInfoInternal::ID_HIDE_AD, 7), "7日", "7日"},
      {Item::create(ItemInfoInternal::ID_STAMP, 3), "", ""}};
  for (const auto& [shown, inCell, inButton] : counts) {
    EXPECT_EQ(textOf(place(ItemIcon::create(shown))), inCell);
    EXPECT_EQ(textOf(place(ItemIconButton::create(shown))), inButton);
  }
  auto marked =
      place(make<ItemIconButton>(info("まるめがね"), 100, ItemIconOptions{.equipped = true}));
  marked->icon()->setIsNew(true);
  marked->icon()->setIsOsusume(true);
  marked->icon()->setChecked(true);
  // The marks are set on the icon, so the button has to be told to work out its touch area again.
  marked->refreshTouchArea();
  EXPECT_EQ(textOf(marked), "おすすめ");
  EXPECT_EQ(marked->getTouchArea()->rect.size(), QSizeF(120, 120));
  auto wished = place(make<ItemIcon>(info("いと")));
  wished->setIsNew(true);
  wished->setIsWished(true);
  wished->attachBorderTextDeco();
  auto locked = place(make<ItemIconButton>(info("はっぴ")));
  locked->lock(5);
  EXPECT_EQ(textOf(locked), "LV5");
  // A locked button gives away nothing: it can't be tapped and has no item info.
  EXPECT_FALSE(canTap(locked) || locked->itemInfo());
  place(make<ItemIconButton>(info("はっぴ")))->soldOut();
  auto gauge = place(make<ItemIconWithGuageButton>(info("どんぐり")));
  gauge->refreshMeter(3, 10);
  EXPECT_EQ(textOf(gauge), "3  /  10");
  auto hidden = make<ItemInfoHatenaMaterial>();
  hidden->icon = "thread";
  auto silhouette = place(make<ItemIcon>(hidden)), dark = place(make<ItemIcon>(hidden));
  dark->darkenIcon();
  place(make<ItemIcon>(info("プレゼントのドーナツ")));
  place(make<ItemIcon>(info("ねこさんへの招待状")));
  // The player owns three of them. A need of 3 is met and gets the marked background, a need of 4
  // isn't and keeps the plain one.
  auto needed = $(make<ItemIconContainer>(std::vector{item("いと", 3), item("いと", 4)}))
                    .pos(30, 440)
                    .addTo(scene);
  EXPECT_TRUE(needed->childAt(0)->asContainer()->find("IconEquipedBg"));
  EXPECT_TRUE(needed->childAt(1)->asContainer()->find("IconBg"));
  $(make<ItemDisplay>(item("トルミ", 1500))).pos(200, 440).addTo(scene);
  $(make<ItemDisplay>(item("いと")))
      .pos(480, 440)
      .addTo(scene)
      ->replaceItem(Item::create(16001, 1));
  picture("cells");
  // Both cells began as silhouettes. Darkening puts its own colours in place of the silhouette's
  // and takes the filter away with them.
  EXPECT_EQ(silhouette->icon()->colors(), ColorMatrix::silhouette(0x524027));
  EXPECT_EQ(silhouette->icon()->filters().size(), 1u);
  EXPECT_EQ(dark->icon()->colors(), ColorMatrix::brightness(0.25));
  EXPECT_TRUE(dark->icon()->filters().empty());

  // A pool's icons: one for each cell, and they go on loading when their page is turned.
  auto pool = make<LoaderWrapperPool>();
  auto cell = [&] {
    auto hat = info("むぎわらぼうし");
    // The wrapper comes from the pool, so two cells of the same hat show whether an icon is
    // shared, kept or made anew.
    return make<ItemIcon>(hat, 100, ItemIconOptions{.wrapper = pool->iconOf(*hat)});
  };
  auto first = cell(), second = cell();
  auto picture = first->icon().as<LoaderWrapper>();
  // An icon can hang in only one cell at a time, so the second cell gets another while the first
  // is in use.
  EXPECT_NE(first->icon(), second->icon());
  scene->addChild(first)->removeFromParent();
  first->dispose();
  until([&] { return picture->isComplete(); });
  // The first cell was disposed before its picture had come. The loading went on, and the finished
  // icon is now free for the next cell.
  EXPECT_EQ(cell()->icon(), picture.get());
  standIn.fail(503, "/icon/");
  auto shell = info("かいがら");
  auto failed = pool->iconOf(*shell);
  until([&] { return failed->isError(); });
  standIn.behave();
  EXPECT_NE(pool->iconOf(*shell), failed) << "its page has come back";
  pool->dispose();
  // Until the pool is disposed it keeps the loaders alive; afterwards even a wrapper still held
  // here has none.
  EXPECT_FALSE(picture->loader());

  standIn.slow(25, "icon_clothes_lion");
  auto late = scene->addChild(make<ItemIcon>(info("らいおんのたてがみ")));
  late->sigCompleteLoad.add(ear.get(), [this] { heard << "loaded"; });
  // The picture takes 25 seconds. After 21 the cell has given up and shows the substitute; after
  // 31 the late answer is in, and it must not be reported as loaded.
  skip(21s);
  see("noPicture");
  skip(10s);
  settle();
  EXPECT_EQ(taken(), "");
}

TEST_F(ItemPartsJourney, AFrameShowsTheLastPictureAndKeepsGoodOnes) {
  open("novice");
  Site site;
  site.pages["/red.png"] = make<Pixels>(4, 4, 0xFFFF0000)->toPng();
  site.pages["/blue.png"] = make<Pixels>(4, 4, 0xFF0000FF)->toPng();
  // Drawn art under a name that promises a bitmap: the frame gets an answer, but not one it can
  // keep.
  site.pages["/art.png"] = "<svg><rect width='9' height='9'/></svg>";
  auto frame = scene->addChild(make<UrlImage>(site.address("/red.png"), 80, 60));
  for (int round = 0; round < 2; ++round) {
    // In the first round the red picture may still be on its way. It must not end up on top of the
    // blue one.
    frame->replace(site.address("/blue.png"));
    settle();
    EXPECT_EQ(frame->picture().as<Bitmap>()->pixels()->pixel(0, 0), 0xFF0000FF);
    // The picture has 4 by 4 pixels and is stretched to the size of the frame.
    EXPECT_EQ(frame->picture()->bounds(), QRectF(0, 0, 80, 60));
    frame->replace(site.address("/art.png"));
    settle();
    EXPECT_EQ(frame->numChildren(), 1);
  }
  // Two rounds, but only one request for the good picture, as it was kept. The other was asked for
  // in each round.
  EXPECT_EQ(site.asked.count("/blue.png"), 1);
  EXPECT_EQ(site.asked.count("/art.png"), 2);
}

TEST_F(ItemPartsJourney, RewardsSlideInAndLeaveOnATap) {
  open("novice");
  hear(GetItemWindow::show(scene, info("トルミ"), 1500, {.mailboxNote = true}));
  // Too early: the window is still sliding in, and this tap must not close it. It has to be there
  // after the 2 seconds.
  pass(0.2s);
  tapStage();
  pass(2s);
  see("トルミをゲット!");
  picture("money");
  tapStage();
  pass(0.4s);
  EXPECT_FALSE(shows("トルミをゲット!"));
  // Out of sight isn't the end. The answer comes only when the window has finished leaving,
  // between 0.4 and 0.7 seconds after the tap.
  EXPECT_EQ(taken(), "");
  pass(0.3s);
  EXPECT_EQ(taken(), "done");

  GetItemWindow::showMaterialDeco(scene, info("いと"),
                                  {.title = "5個 寄贈ボーナス", .donateMileNote = true});
  see("DECOいと");
  picture("deco");
  tapStage();
  GetItemWindow::showAtCompleteMaking(scene, info("はっぴ"));
  picture("made");
  tapStage();
  using Infos = GetGiftWindow::Infos;
  auto gifts = $(make<GetGiftWindow>(Infos{info("かいがら"), info("はっぴ")},
                                     Infos{info("いと"), info("さとう")},
                                     QStringList{"ももこ", "ながいながいなまえのともだち"}))
                   .pos(137, 107)
                   .addTo(scene);
  picture("souvenirs");
  gifts->removeFromParent();

  hear(GetMoneyWindow::show(scene, 123456, 12, 77));
  // The new balance isn't in the record when the window opens, only by the time the picture is
  // taken.
  EXPECT_NE(UserData::viewer()->mile, 77);
  picture("salary");
  EXPECT_EQ(UserData::viewer()->mile, 77);
  tapStage();
  settle();
  EXPECT_EQ(taken(), "done");
}

TEST_F(ItemPartsJourney, PreviewsShowThingsAndPlayMusic) {
  open("veteran");
  for (const char* name : {"森のかべ", "はっぴ", "ふかふかソファ"}) {
    auto preview = scene->addChild(make<ItemPreview>(info<ItemInfoEquipment>(name)));
    see("item");
    see(info(name)->explain);
    picture(info(name)->getFileNameWithoutExtension());
    tapStage();
    EXPECT_FALSE(preview->parent());
  }

  Ref<XSound> before = XSoundManager::currentBgm();
  auto cd = info<ItemInfoCd>("ぽむるのテーマ");
  // Closed at once, before its music has begun, a preview must leave the running tune alone. The
  // second one stays open, changes the tune and gives the old one back when tapped away.
  scene->addChild(make<MusicPreview>(cd))->close();
  settle();
  EXPECT_EQ(XSoundManager::currentBgm(), before);
  scene->addChild(make<MusicPreview>(cd));
  see("IconMusicPreview");
  EXPECT_NE(XSoundManager::currentBgm(), before);
  picture("music");
  tapStage();
  EXPECT_EQ(XSoundManager::currentBgm(), before);

  standIn.fail(500, "macaron_red");
  scene->addChild(make<DecoItemPreview>(Item::create(13000, 1)->itemInfo().as<ItemInfoDeco>()));
  see("読み込めませんでした");
  tap("btnSeries");
  reach<CommonShowItemScene>();
  // The mark holds as long as the series is on show and must be cleared when its scene goes,
  // whichever way it goes.
  EXPECT_TRUE(SeriresComponent::alreadyShowSerires());
  Director::replaceScene(make<Scene>());
  settle();
  EXPECT_FALSE(SeriresComponent::alreadyShowSerires());
}

TEST_F(ItemPartsJourney, QuestionsAboutItems) {
  open("novice", "{'items': '友情バッジ×0'}");
  hear(ConfirmUseItemWin::show(info("友情バッジ"), 1, scene));
  // None owned and one to be used makes -1, so the window offers the purchase in place of the use.
  EXPECT_EQ(textOf("tfAfter"), "-1個");
  EXPECT_FALSE(shows("btnUse"));
  picture("use");
  tap("btnPurchase");
  seeNo("btnPurchase");
  // Stands for the purchase: the number changes while the other scene is on top. Once back, the
  // waiting window must offer the use, and its answer is still open.
  UserData::viewer()->getOrCreateItem(*info("友情バッジ"))->num = 3;
  Director::popScene();
  tap("btnUse");
  EXPECT_EQ(taken(), "yes");

  // 25 numbers, 24 of them different, as 15001 comes twice. Equal ones share a cell, hence ×2 ×1
  // at the front, in order of first appearance. The windows show at most 20 and 10 cells.
  std::vector<int> ids{15001, 15000, 15001};
  for (int id = 15002; id < 15024; ++id) ids.push_back(id);
  hear(ConfirmDonateMaterialWindow::confirm(scene, ids));
  EXPECT_EQ(see<Container>("materials")->numChildren(), 20);
  EXPECT_TRUE(textOf("materials").startsWith("×2 ×1"));
  picture("donate");
  tap("btnDiscard");
  hear(ConfirmPresentRareMaterialWindow::confirm(scene, ids));
  EXPECT_EQ(see<Container>("materials")->numChildren(), 10);
  picture("rare");
  tap("btnCancel");
  EXPECT_EQ(taken(), "yes no");

  auto cases = $(make<SelectCaseWindow>(info<ItemInfoMaterial>("どんぐり")))
                   .centerX(854)
                   .centerY()
                   .addTo(scene);
  cases->sigSelectCase.add(
      ear.get(), [this](const Ref<ItemInfoCase>& chosen) { heard << QString::number(chosen->id); });
  see("case50005");
  picture("cases");
  // A case that can't be used only brings a message. Nothing is reported and the window stays open
  // for the next choice.
  tap("case50002");
  see("は使えません。");
  tap("OK");
  tap("case50001");
  EXPECT_EQ(taken(), "50001");

  hear(OutOfKMoneyWindow::show(scene, 300));
  picture("out");
  tap("btnBuy");
  seeNo("btnBuy");
  // The question isn't settled by going to buy; the answer waits until the player has come back
  // from there.
  EXPECT_EQ(taken(), "");
  Director::popScene();
  settle();
  EXPECT_EQ(taken(), "done");
  ShortOfKmoneyWin::show(300, scene);
  picture("short");
  tap("btnBuyKMoney");
  // Only the page is left, so all windows of this test have removed themselves.
  EXPECT_EQ(scene->numChildren(), 1);
}

TEST_F(ItemPartsJourney, AWishSurvivesAFailedCall) {
  open("veteran");
  auto edit = [&](int listed, int min) {
    scene->addChild(make<WishNumComponent>(item("いと", listed), min))
        ->sigComplete.add(ear.get(), [this](int num) { heard << QString::number(num); });
  };
  // Nothing is on the list yet and 1 is the least allowed, so minus changes nothing and plus leads
  // to 2.
  edit(0, 1);
  tap("btnMinus");
  tap("btnPlus");
  standIn.fail(500, "userData wish");
  tap("btnOk");
  see("通信に失敗しました");
  standIn.behave();
  // Two buttons bear this name now, and the second belongs to the message. The wish window beneath
  // must still be open with its 2, ready to send them again.
  tap(nth(1, "btnOk"));
  EXPECT_EQ(taken(), "");
  tap("btnOk");
  see("いとを2個、ほしいものに追加しました");
  edit(2, 0);
  picture("wish");
  tap("btnMinus");
  tap("btnMinus");
  // Down from 2 to 0, which is allowed this time. Zero means taking the item off the list, and
  // that is asked about first.
  tap("btnOk");
  tap("はい");
  see("いとをほしいものから削除しました");
  EXPECT_EQ(taken(), "2 0");
}

TEST_F(ItemPartsJourney, ABeginnerIsShownHisNextGoal) {
  open("novice");
  BeginnerNavi::show(scene);
  see("おうちでないしょくにあと3回行くと、");
  auto goal = $(make<NextGoalPanelButton>(Master::getCertInfoById(12))).pos(30, 300).addTo(scene);
  goal->sigPassedTime.add(ear.get(), [this] { heard << "passed"; });
  see("いと×10");
  picture("goals");
  goal->watch(1);
  // Asleep, the button must let its time run out without a word, though 5.5 seconds are far more
  // than enough. After waking it reports within 2.5.
  goal->sleep();
  seeNo("行くと、", 5.5s);
  EXPECT_EQ(taken(), "");
  goal->wakeup();
  pass(2.5s);
  EXPECT_EQ(taken(), "passed");

  // At work the goal is worded differently, and it goes away by itself just the same.
  UserData::viewer()->work.workInfoId = 1;
  BeginnerNavi::show(scene);
  see("を手にいれると、");
  seeNo("を手にいれると、");
  // At this level he no longer counts as a beginner, so show() puts up nothing.
  UserData::viewer()->level = 8;
  BeginnerNavi::show(scene);
  pass(1s);
  EXPECT_FALSE(shows("を手にいれると、"));
}

}  // namespace
