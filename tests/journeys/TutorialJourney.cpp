/*
 * Leads a beginner from the hungry creature through food, bath, names, stroking, work and shopping
 * to the open town, and later through the airport, the atelier, decorating and the beginner board.
 * The tests follow the talks with hear and lookAt, let them finish with rest, and then compare the
 * record in `player` and the tabs from openTabs with the stage reached. Others break the talks
 * off, lose answers or start from a prepared record, to show that a talk goes on where it should
 * and gives its presents once. The last test needs no game and measures the texts themselves.
 */
#include <QRegularExpression>

#include "helper/player/TutorialStatus.h"
#include "model/itemInfo/equipment/ItemInfoClothes.h"
#include "platform/base/App.h"
#include "scenes/deco/AdvanceLayoutDecoItemScene.h"
#include "scenes/home/opening/OpeningScene.h"
#include "scenes/login_bonus/LoginBonusScene.h"
#include "scenes/shop/ShopTopScene.h"
#include "scenes/travel/gift/ChoiceGiftScene.h"
#include "scenes/visit/OtherUserRoomScene.h"
#include "script/scripts/tutorial/TutorialLines.h"
#include "service/UserDataService.h"
#include "support/Habits.h"
#include "ui/GlobalTab.h"
#include "ui/item/ItemIconButton.h"
#include "ui/talk/TalkText.h"
#include "util/TransitSceneUtil.h"

namespace {

struct TutorialJourney : Habits {
  /// Those of the bar's buttons that can be tapped.
  std::string openTabs() {
    // A button counts only if it is enabled and can also be tapped. The names come in the fixed
    // order of the list below, joined by blanks, as in "btnShop btnFriend btnEtc", and an empty
    // string means that nothing is open.
    GlobalTab& tab = GlobalTab::instance();
    QStringList open;
    for (const auto* button : {&tab.btnShop, &tab.btnFriend, &tab.btnNademawari, &tab.btnEtc}) {
      if ((*button)->isEnabled() && canTap(button->ref())) open << (*button)->name();
    }
    return open.join(' ').toStdString();
  }

  void buyClothesAndPutThemOn() {
    goShopping();
    // Chosen by type, so the test doesn't depend on what the shop has on offer. The name is noted
    // before the purchase, because the picker at home is searched by it.
    auto clothes =
        cellWhere([](auto& info) { return dynamic_cast<const ItemInfoClothes*>(&info); });
    QString bought = clothes->itemInfo()->name;
    tap(clothes);
    tap("btnBuy");
    see("を購入しました");
    tap("closeBtn");
    reach<ShopTopScene>();
    tap("btnHome");
    until(rests);
    see("もようがえをしてみよう");
    choose("btnItem");
    tap("tabClothes");
    pick(bought);
    tap("btnChange");
    // Returns without waiting for the talk that follows, so that the caller can follow it or break
    // it off.
    tap("はい");
  }
};

TEST_F(TutorialJourney, FromTheHungryCreatureToTheOpenTown) {
  startAs("new", {.loginCard = true});
  reach<OpeningScene>();
  lookAt("あるけない", "collapsed");
  rest();
  for (const char* mumble : {"ぐぅ〜", "ごはん……", "ぐぅ〜"}) see(mumble);
  glimpse("hungry");
  EXPECT_EQ(openTabs(), "");
  tapAt(Floor);
  picture("menu");
  EXPECT_FALSE(canTap("btnBath") || canTap("btnNaderu") || canTap("btnItem"));
  // Tapped by its place, since the button can't be tapped in its present state. That btnFood still
  // answers a second later proves the menu open; the tap on the floor after that closes it.
  tapAt(placeOf("btnBath"));  // which doesn't close the menu
  pass(1s);
  EXPECT_TRUE(canTap("btnFood"));
  tapAt(Floor);
  until(rests);
  useFirst("btnFood");
  lookAt("きみからだよ", "smell");
  hear("あったかくて");
  EXPECT_FALSE(home().as<OpeningScene>());

  useFirst("btnBath");
  giveName("もち");
  hear("もち！");
  EXPECT_FALSE(GlobalTab::instance().enable());
  // The first name was the creature's, this one is the player's. It contains "|", which parts
  // pages in a script, and must still be spoken exactly as typed.
  giveName("a|b*c");
  hear("a|b*c！");
  rest();
  EXPECT_EQ(player.text("pomulName"), "もち");
  EXPECT_EQ(player.number("level"), 1);
  EXPECT_FALSE(shows("おふろは、どこ"));  // said as the picker opened

  pass(6s);  // he takes his time, and one tap is still enough
  tapAt(Floor);
  tap("btnNaderu");
  lookAt("ハッピーが たまる", "level");
  hear("ふしぎな音楽");
  see("EffectFuFuFu");
  pass(1s);
  glimpse("laugh");
  lookAt("ボクは クラゲ", "jellyfish");
  EXPECT_TRUE(home()->roomContainer()->getAdditionalChara(TutorialLines::Jellyfish));
  lookAt("きめた！", "resolve");
  rest();
  EXPECT_EQ(openTabs(), "");

  goToWork("konbini");
  lookAt("おきゅうりょうを もらおう", "work");
  EXPECT_FALSE(home()->header->visible()) << "it would look out from behind the sheet";
  // Taken after the wages and before the present, so that the difference is the present alone:
  // 3000.
  qint64 paid = player.number("tolmi");
  lookAt("トルミが いっぱい", "present");
  EXPECT_FALSE(home()->header->visible()) << "the talks would cover it";
  EXPECT_EQ(player.number("tolmi"), paid + 3000);
  rest();
  EXPECT_EQ(openTabs(), "btnShop");

  buyClothesAndPutThemOn();
  lookAt("ふたつ おまけ", "threes");
  lookAt("チュートリアル クリア", "complete");
  EXPECT_TRUE(player.hasFlag(FlagId::COMPLETE_OPENING_TUTORIAL));
  // The login card was due from the start but has to wait until the tutorial is complete.
  talkUntil([] { return bool(Director::runningScene().as<LoginBonusScene>()); });
  see("ようこそ、ぽむるの町へ！");
  EXPECT_FALSE(shows("をたたえ")) << "the certificates wait until he is home";
  hear("をたたえ");
  EXPECT_TRUE(home());
  rest();
  EXPECT_EQ(openTabs(), "btnShop btnFriend btnEtc");
  picture("home");
}

TEST_F(TutorialJourney, ANameThatTheServerRefusesIsAskedForAgain) {
  startAs("new", {.with = "{'hungry': 100}"});
  useFirst("btnBath");
  // The refusal shows only after the restart: one name is asked for then, the creature's, and the
  // player's はな is not asked for again.
  giveName("大ばか丸");  // which has a bad word in its middle
  giveName("はな");
  rest();
  restart();
  giveName("まる");
  rest();
  EXPECT_EQ(player.text("pomulName"), "まる");
}

TEST_F(TutorialJourney, LostAnswersHoldNoBeginnerUp) {
  startAs("new");
  hear("あるけない");
  rest();
  standIn.drop("userData eat");
  standIn.drop("userData bath");
  useFirst("btnFood");
  hear("あったかくて");
  useFirst("btnBath");
  giveName("もち");
  giveName("まめ");
}

TEST_F(TutorialJourney, ALostAnswerIsToldOnce) {
  startAs("new", {.with = "{'hungry': 100}"});
  standIn.drop("userData bath", 3);
  useFirst("btnBath");
  giveName("もち");
  giveName("まめ");
  // Stops at either outcome, so that a repeated question fails the check below instead of leaving
  // the test waiting for a rest that doesn't come.
  talkUntil([this] { return rests() || canTap("stfName"); });
  EXPECT_FALSE(canTap("stfName")) << "he is asked for the names again";
}

TEST_F(TutorialJourney, ALevelThatComesWithALateRecordIsCelebratedBeforeTheTalk) {
  startAs("new", {.with = "{'hungry': 100, 'clean': 100, 'exp': 99, 'userName': 'はな',"
                          " 'pomulName': 'もち'}"});
  // With 99 points the stroke brings the next level, but no answer tells the game so. It learns of
  // it from a later record, and the celebration must then come before the talk that belongs to the
  // level.
  standIn.drop("userData");
  choose("btnNaderu");
  rest();
  standIn.behave();
  see("レベルアップ");
  EXPECT_FALSE(shows("ハッピーが たまる"));
  see("ハッピーが たまる");
}

TEST_F(TutorialJourney, BrokenOffAnywhereItGoesOnAndGivesNothingTwice) {
  // The default argument is evaluated at each call, so hear and restart are given the line of the
  // caller and not this one.
  auto breakOffAt = [this](const char* words, Line line = Line::current()) {
    hear(words, line);
    restart(line);
  };
  standIn.fail(404, "/item/wall/white");
  launchAs("new");
  passTitle();
  standIn.behave();
  breakOffAt("たべるものを");
  hear("あるけない");
  rest();
  restart();
  // The talk was heard to its end before this restart, so it may not begin again, and the room has
  // to be at rest within two seconds.
  until(rests, 2s);
  useFirst("btnFood");
  breakOffAt("へんなにおい");
  hear("生きかえったよ");
  breakOffAt("おじゃましまーす");
  hear("あったかくて");
  useFirst("btnBath");
  giveName("もち");
  breakOffAt("きみの名前も");
  // もち was given before the break, but the talk stopped at the second question, so both names are
  // asked for again.
  giveName("まめ");
  giveName("はな");
  choose("btnNaderu");
  breakOffAt("ボクは クラゲ");
  hear("ボクは クラゲ");
  goToWork("konbini");

  // The present comes, though its answer gets lost; and once, though another device asks again.
  hear("初しごとの");
  qint64 paid = player.number("tolmi");
  standIn.drop("userData talk", 3);
  hear("トルミが いっぱい");
  standIn.behave();
  EXPECT_EQ(player.number("tolmi"), paid + 3000);
  // An amount that shows a second present at once: the other device plays the talk again, and 2999
  // must stay 2999 instead of growing to 5999.
  player.change("{'tolmi': 2999}");
  restartElsewhere();
  hear("トルミが いっぱい");
  rest();
  EXPECT_EQ(player.number("tolmi"), 2999);

  buyClothesAndPutThemOn();
  breakOffAt("ふたつ おまけ");
  hear("チュートリアル クリア");
  // After the last talk a restart has nothing left to tell.
  restart();
  rest();
  EXPECT_EQ(openTabs(), "btnShop btnFriend btnEtc");
}

TEST_F(TutorialJourney, WhoHasNamedHisCreatureOnAnotherDeviceDoesntMeetItAgain) {
  startAs("new", {.with = "{'level': 3, 'userName': 'はな', 'pomulName': 'もち'}"});
  hear("ボクは クラゲ");
  EXPECT_FALSE(home().as<OpeningScene>());
}

TEST_F(TutorialJourney, TheAirportTheAtelierAndTheLotteryAreIntroduced) {
  // Stages are reached by writing the record and restarting, so that each introduction is met
  // without playing the way to it.
  auto comeHomeWith = [this](const char* changes) {
    player.change(changes);
    restart();
  };
  startAs("novice", {.with = "{'level': 9, 'tolmi': 0, 'mile': 0, 'items': 'いと×0'}"});
  lookAt("1億トルミ", "airport");
  hear("めずらしい");
  // The miles come with the end of the talk: still 0 while it runs, 30 once the room is at rest.
  EXPECT_EQ(player.number("mile"), 0);
  rest();
  EXPECT_EQ(player.number("mile"), 30);

  comeHomeWith("{'flags': [1, 2, 7, 8, 30, 31]}");
  lookAt("ツボに入れて", "atelier");
  EXPECT_EQ(home()->roomContainer()->additionalChara.size(), 2u);
  rest();
  EXPECT_EQ(player.count("いと"), 2);
  EXPECT_EQ(player.count("あかいしずく"), 1);
  EXPECT_EQ(player.number("tolmi"), 1000);

  comeHomeWith("{'level': 200, 'flags': [1, 2, 7, 8, 30, 31, 32, 33, 34, 35]}");
  hear("いいセンス");
  lookAt("こんなへやも", "example");
  lookAt("デコのチュートリアル", "deco");
  lookAt("はじめさんと", "fake");
  EXPECT_TRUE(player.hasFlag(FlagId::DECO_TUTORIAL_DONE_EXPLAIN_END));
  hear("btnRight");
  // Turns pages until the closing button can be tapped, whatever their number. settle runs before
  // each check, so that a page still moving isn't judged.
  for (settle(); !canTap("btnClose"); settle()) tap("btnRight");
  tap("btnClose");
  rest();
  EXPECT_TRUE(player.hasFlag(FlagId::SOZAI_SHOP_TUTORIAL_DONE));
}

TEST_F(TutorialJourney, FromTheNinthLevelToTheFirstDecoration) {
  // Whatever he needs on the way fits into a full bag.
  startAs("novice", {.with = "{'level': 8, 'exp': 99, 'tolmi': 0, 'items': 'いと×0 どんぐり×30'}"});
  choose("btnNaderu");
  hear("1億トルミ");
  rest();

  tap("btnShop");
  see("finger");
  tap("btnAirport");
  tap("クラゲ海岸");
  tap("btnGoByMile");
  tap("btnSelect");
  tap("btnSkip");
  see("すぐに帰ってくるから");
  skip(10min);
  reach<ChoiceGiftScene>();
  tapUntil("finger");
  for (const char* slot : {"btnOwn1", "btnMember1", "btnMember2"}) giveSouvenir(slot);
  tap("btnComplete");
  hear("ツボに入れて");
  rest();

  // Used twice: the first making is cancelled, and the tutorial must then lead him through the
  // same steps again.
  auto begin = [this] {
    tap("btnAtelier");
    tap("btnOsusume");
    tap("cell0");
    tap("btnMake");
    see("に完成するので");
    tap("OK");
  };
  tap("btnShop");
  begin();
  tap("btnCancel");
  tap("はい");
  see("キャンセルしました");
  tap("closeBtn");
  see("finger");  // leads him there again
  begin();
  skip(1min);
  tapUntil("btnOsusume");
  tap("closeBtn");
  tap("btnHome");

  choose("btnDeco");
  // Waits up to a minute, since the introduction to decorating may talk first.
  reach<AdvanceLayoutDecoItemScene>(60s);
  // Also used twice. After btnRemove the tutorial has to go back to its first instruction, which
  // is why this begins by waiting for まずは倉庫から.
  auto takeOut = [this] {
    see("まずは倉庫から");
    settle();
    tapAt(Floor);
    tap("btnAdd");
    tap("tabSmallObj");
    tap("cell0");
    tap("btnChange");
  };
  takeOut();
  tapUntil("位置を確定させるんだよ");
  settle();
  tapAt(Floor);
  tap("btnRemove");
  takeOut();
  tap("btnKettei");
  see("「完了ボタン」");
  settle();
  tapAt(Floor);
  tap("btnComplete");
  see("いいセンス");
  hear("デコのチュートリアル");
  rest();
  EXPECT_TRUE(player.hasFlag(FlagId::DECO_TUTORIAL_DONE_EXPLAIN_END));
  picture("decorated");
}

TEST_F(TutorialJourney, TheBoardOpensOverTheWorkplaceAndGoesWithIt) {
  startAs("novice");
  player.change("{'work': {'workInfoId': 1, 'endDate': '+30m'}}");
  restart();
  see("ちゃんと帰ってくるから");  // a computer has no notices
  talkUntil([this] { return canTap("btnBegginer"); });
  tap("btnBegginer");
  tap("OK");
  picture("workplace");
  tap("closeButton");
  seeNo("BeginnerBoardView");
  tap("btnBegginer");
  tap("bonusButton");
  settle();
  tapAt(Floor);
  seeNo("チャレンジのごほうび");
  tap("bonusButton");
  settle();
  // The work ends after 30 minutes, with the board and its rewards still open. Both must go with
  // the workplace and not hang over the room.
  skip(31min);
  reach<MyRoomScene>();
  pass(1s);
  EXPECT_FALSE(shows("BeginnerBoardView") || shows("チャレンジのごほうび"));
  rest();
  EXPECT_EQ(openTabs(), "btnShop btnFriend btnEtc");
}

TEST_F(TutorialJourney, TheTownsCreatureOpensTheStrokeRound) {
  startAs("novice", {.with = "{'items': 'しょうじ×3'}"});
  // The owner arrives later, and only then does the scene change, so the visit has to be awaited
  // with reach.
  $userData().getOther(UserData::ID_TEKIPOMUL).then(app(), [](const Ref<UserData>& owner) {
    TransitSceneUtil::transitOtherUserRoomScene(owner);
  });
  reach<OtherUserRoomScene>();
  lookAt("見ない顔てき", "greeting");
  rest();
  tapUntil("btnNaderu");
  tap("btnNaderu");
  hear("ずうずうしいなあ");
  rest();
  EXPECT_EQ(openTabs(), "btnShop btnFriend btnEtc");
  tapUntil("btnNaderu");
  // Not each of these steps need appear, so a button is tapped only if it shows once the screen
  // has settled. btnPresent stands twice because it may be needed again after the choice of the
  // thing.
  for (const char* button : {"btnPresent", "btnNormal", "cell0", "btnPresent", "btnSend"}) {
    settle();
    if (shows(button)) tap(button);
  }
  settle();
  if (shows("同意する")) tap("同意する");
  lookAt("右の このボタン", "round");
  EXPECT_TRUE(shows("TutorialFingerRight"));
  // The bar is locked while the button is being explained, and the stroke round joins it once the
  // talk is over.
  EXPECT_EQ(openTabs(), "");
  rest();
  EXPECT_EQ(openTabs(), "btnShop btnFriend btnNademawari btnEtc");
}

TEST_F(TutorialJourney, TheBoardIsStampedExplainedAndFilled) {
  auto stamps = [] {
    std::vector<double> rows;
    // The stamps are siblings of the sheet, hence the way over its parent. With no board open the
    // list is empty, which the test uses below to see that it has closed.
    if (Ref<Node> sheet = Director::topLayerSprite()->find("BeginnerBoardView")) {
      for (const Ref<Node>& part : sheet->parent()->children()) {
        if (part->name() == "BeginnerStamp") rows.push_back(part->y());
      }
    }
    return rows;
  };
  startAs("novice", {.with = "{'flags': [1, 2, 7, 8, 13, 16]}", .challenges = true});
  until([&] { return stamps().size() == 2; });
  EXPECT_EQ(stamps(), (std::vector{309., 157.}));
  until(rests);
  EXPECT_TRUE(player.hasFlag(FlagId::BEGINNER_CHALLENGE_STAMPED6));

  tap("btnBegginer");
  see("ビギナーチャレンジとは？");
  tap("OK");
  picture("board");
  tap("challenge7");
  see("200友情ポイントを使って");
  tap("OK");
  tap("bonusButton");
  picture("rewards");
  tapAt(Floor);
  tap("closeButton");
  until(rests);
  EXPECT_TRUE(stamps().empty());

  // The last one brings its certificate and the great one.
  player.change(
      "{'flags': [1, 2, 7, 8, 11, 12, 13, 14, 15, 16, 17, 19, 23, 26], 'friendPoint': 200,"
      " 'fatigue': 60}");
  restart();
  // The challenge still to be done asks for 200 friendship points to be spent. The record holds
  // just that many, and some fatigue to spend them on.
  choose("ButtonHealFatigue");
  tap("はい");
  hear("ビギナーチャレンジ 全クリア！");
  tap("OK");
  hear("ビギナーそつぎょう");
  rest();
  EXPECT_FALSE(shows("btnBegginer"));
}

TEST(TutorialLinesTest, EveryPageFitsItsWindowAndEveryBalloonItsLine) {
  for (const auto& passage : TutorialLines::all()) {
    for (const TutorialLines::Row& row : passage) {
      QString words = row.words;
      // A placeholder such as $name is replaced by a word of eight wide characters, 16 columns, so
      // that the lines are measured with a long name in them.
      words.replace(QRegularExpression("\\$[a-z_]+"), "いちばんながいな");
      // A row of answers is parted by commas, and each answer is measured as a line of its own.
      QStringList lines = words.split(row.speaker == TutorialLines::Answer ? ',' : '/');
      EXPECT_LE(lines.size(), row.balloonLife > 0 ? 1 : TalkText::LINES) << qPrintable(words);
      for (const QString& text : lines) {
        // A wide character takes two columns and one below 256 takes one: "もちa" gives 2 * 3 - 1 =
        // 5. A balloon thus holds 18 wide characters in its single line of 36 columns.
        auto columns = 2 * text.size() -
                       std::ranges::count_if(text, [](QChar c) { return c.unicode() < 256; });
        EXPECT_LE(columns, row.balloonLife > 0 ? 36 : TalkText::COLUMNS) << qPrintable(text);
      }
    }
  }
}

}  // namespace
