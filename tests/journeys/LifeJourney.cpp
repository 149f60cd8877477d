/*
 * Plays one long game from the first start to day 30, with a fixture that holds the habits and a
 * single test that puts them in order. What to tap is mostly decided from the client's own user
 * data, while the expectations set the screen and the client against the server's record. Habits
 * usually close by waiting until the room, or the scene of work or travel, is free, so that the
 * next one starts from a known place. Purse, bag, flags and the list of placed decorations carry
 * over from evening to evening, so moving a step changes what later ones can afford or find.
 */
#include <QJsonArray>

#include "model/itemInfo/ItemInfoBath.h"
#include "model/itemInfo/ItemInfoFood.h"
#include "model/itemInfo/ItemInfoRecipe.h"
#include "model/itemInfo/equipment/ItemInfoClothes.h"
#include "model/itemInfo/equipment/ItemInfoDeco.h"
#include "model/player/FlagId.h"
#include "model/player/UserData.h"
#include "model/shop/Shop.h"
#include "scenes/deco/AdvanceLayoutDecoItemScene.h"
#include "scenes/home/MyRoomScene.h"
#include "scenes/login_bonus/LoginBonusScene.h"
#include "scenes/shop/ShopScene.h"
#include "scenes/shop/ShopTopScene.h"
#include "scenes/shop/vip/VipShopScene.h"
#include "scenes/travel/gift/ChoiceGiftScene.h"
#include "scenes/travel/outing/TravelScene.h"
#include "scenes/visit/OtherUserRoomScene.h"
#include "scenes/work/WorkingScene.h"
#include "service/UserDataService.h"
#include "support/Habits.h"
#include "support/World.h"
#include "ui/GlobalTab.h"
#include "ui/item/ItemIconButton.h"

namespace {

// The check goes by the dynamic type, so a subclass of Kind passes as well. An instance such as
// isA<ItemInfoClothes> can be handed to buy as its test.
template <class Kind>
bool isA(const ItemInfo& info) {
  return dynamic_cast<const Kind*>(&info);
}

/// はな and her もち, from the first start on. She acts by taps alone, and decides by what the game
/// shows her; so this is also where the stand-in's numbers are judged. The test prints her diary.
struct LifeJourney : Habits {
  // This is day 1, so day n falls on FirstDay plus n - 1: day 8 is June 13.
  static inline const QDate FirstDay{2025, 6, 6};
  // The two card numbers are what stampsOn looks for as the first entry of a sheet.
  static constexpr int LastDay = 30, WelcomeCard = 1, DailyCard = 2;

  /// What she leaves in her purse.
  int reserve = 0;
  // Names of what put has set up, kept through the whole journey so that a later refurnishing
  // chooses other pieces.
  QStringList placed;

  // The viewer is fetched at every use, so no reference is held across a restart; there has to be
  // one by then.
  static const UserData& she() { return *UserData::viewer(); }
  // Local time, to match the hours that the test writes as plain QTime values.
  static QDateTime now() { return GameClock::now().toLocalTime(); }
  int numberOf(const char* list) { return player.field(list).toArray().size(); }
  // A sheet is an array with the card first and its stamps second: for [[1, 7], [2, 3]] card 2
  // gives 3. A card without a sheet counts as 0.
  int stampsOn(int card) {
    for (const QJsonValue& sheet : player.field("loginStamps").toArray()) {
      if (sheet[0] == card) return sheet[1].toInt();
    }
    return 0;
  }

  // Her small ways.

  /// Until she may do as she likes again, in a room or while the creature is away. She skips
  /// what can be skipped.
  void takeItIn(Line line = Line::current()) {
    // The condition acts, too: at each look it taps the skip button if there is one. Being free
    // must hold twice, 0.2 seconds apart, or the short gap between two dialogs would pass for the
    // end.
    auto isOver = [this] {
      if (driver.find("btnSkip") && canTap("btnSkip")) tapAt(placeOf("btnSkip"));
      return isFree() && (pass(0.2s), isFree());
    };
    talkUntil(isOver, line);
  }
  // Work and travel scenes count beside a resting room. The home button must be within reach,
  // which rules out a dialog on top, and no talk arrow may be waiting for a tap.
  bool isFree() {
    Ref<Scene> scene = Director::runningScene();
    return (rests() || scene.as<WorkingScene>() || scene.as<TravelScene>()) &&
           canTap(GlobalTab::instance().btnHome.ref()) && !shows("talk_arrow");
  }
  /// The buttons of a room fade, and a tap brings them back.
  void tapInRoom(const char* button) {
    if (!canTap(button)) tapAt(Floor);
    tap(button);
  }
  /// Past what the guide has to say.
  void readUntil(const char* button) {
    // The comma lets the screen settle before every look at the button. After twenty taps the loop
    // ends without a failure of its own, and the caller goes on as if the button were there.
    for (int taps = 0; settle(), taps < 20 && !canTap(button); ++taps) tapAt(Floor);
  }
  void tapPastGuide(const char* button) {
    readUntil(button);
    tap(button);
  }
  void goHome() {
    tap(GlobalTab::instance().btnHome.ref());
    takeItIn();
  }

  // Care.

  /// The best of what she has and the creature will take now.
  template <class Kind>
  void give(const char* button, bool (UserDataService::*isTaken)(const Ref<Kind>&) const) {
    choose(button);
    Ref<Kind> best;
    for (const auto& cell : reach<SelectItemBaseScene>()->buttons()) {
      Ref<Kind> one = cell->visible() ? cell->itemInfo().as<Kind>() : nullptr;
      // isTaken is the service's rule for what the creature accepts at this moment, passed as a
      // member pointer so that food and baths share one method. Of items with equal experience the
      // first stays the best.
      if (one && ($userData().*isTaken)(one) && (!best || one->addExp > best->addExp)) best = one;
    }
    // Something acceptable must be in the bag, or there is no best to name; buyProvisions is what
    // keeps it stocked.
    pick(best->name);
    tap("btnChange");
    takeItIn();
  }
  // Asked again before each step of care, because the step before may have led away from home or
  // into the decoration tutorial.
  bool wantsCare() { return home() && !she().isInDecoTutorial(); }
  // Strokes first, then feeds and bathes until each gauge is above 65, then talks. At 65 one more
  // helping is given, at 66 none. Apart from wantsCare turning false, only a rising gauge ends the
  // loops, so give has to raise it.
  void care() {
    if (wantsCare() && she().isStrokeable()) {
      choose("btnNaderu");
      takeItIn();
    }
    while (wantsCare() && she().hungry <= 65) give("btnFood", &UserDataService::isEnableEat);
    while (wantsCare() && she().clean <= 65) give("btnBath", &UserDataService::isEnableBath);
    if (wantsCare() && she().isAvailableTalk()) {
      choose("btnTalk");
      takeItIn();
    }
  }

  // Work.

  void sendToWork(const char* job) {
    goToWork(job);
    // With friend badges enabled, one more selection stands between the job and the departure.
    if (she().isEnableFriendBadge()) tap("btnSelect");
    takeItIn();
    // No waiting here: takeItIn also accepts a room at rest, so this makes sure that it ended at
    // work.
    reach<WorkingScene>(0s);
  }
  /// She is at the door when it comes back.
  void waitForPay() {
    qint64 before = player.number("tolmi");
    // secsTo drops fractions, so the extra second carries the clock past the end: with 59.4
    // seconds left it gives 59, and 60 are skipped.
    skip(Seconds(GameClock::now().secsTo(she().work.endDate) + 1));
    talkUntil([] { return bool(home()); });
    takeItIn();
    // The purse was read after any shopping, so only income from here on can satisfy this.
    EXPECT_GT(player.number("tolmi"), before);
  }

  // The town.

  /// Those on the shelves that she wants and can pay for, up to so many. Gives back their names.
  QStringList buy(const ItemTest& isWanted, int most = 15) {
    QStringList bought;
    for (const auto& cell : reach<ShopScene>()->buttons()) {
      Ref<ItemInfo> info = cell->visible() ? cell->itemInfo() : nullptr;
      if (!info || !isWanted(*info) || bought.size() == most) continue;
      // The price comes from the shelf's entry, and left is what the purse must hold after the
      // purchase.
      qint64 left = she().tolmi - elementAs<ShopItem>(cell->itemData)->priceTolmi;
      // Something too dear is passed over, and cheaper things further on still get their turn.
      // With 1000 in the purse and a reserve of 300, a price of 700 is paid and one of 701 is not.
      if (left < reserve) continue;
      tap(cell);
      tap("btnBuy");
      see(info->name + "を購入しました");
      // The next cell can be tapped only when the purchase's dialogs are gone, which the shuffle
      // button shows by being within reach again.
      talkUntil([this] { return settle(), canTap("btnShuffle") && !shows("talk_arrow"); });
      EXPECT_EQ(textOf("ctfTolmi").toInt(), left) << info->name;
      bought << info->name;
    }
    return bought;
  }
  void buyProvisions() {
    buy([](auto& info) { return isA<ItemInfoFood>(info) || isA<ItemInfoBath>(info); });
  }
  QStringList buyNovelties(int most = 15) {
    // isGot is asked cell by cell between the purchases, not once for the whole shelf.
    return buy([](auto& info) { return !she().isGot(info); }, most);
  }
  void leaveShop() {
    tap("closeBtn");
    goHome();
  }
  void wear(const char* tab, const QString& item) {
    choose("btnItem");
    // Once decoration items are enabled, the bag first asks which sort is meant, and the clothes
    // are behind btnNormal.
    if (she().enableDecoItem()) tap("btnNormal");
    tap(tab);
    pick(item);
    tap("btnChange");
    tap("はい");
    takeItIn();
  }

  // This ends on the road. The caller either skips the time of the trip or leaves the souvenirs to
  // the next comesBackOn.
  void setOut(const char* place) {
    goTo("btnAirport");
    tap(place);
    tap("btnGoByMile");
    tap("btnSelect");
    tap("btnSkip");
    reach<TravelScene>();
  }
  void chooseSouvenirs() {
    reach<ChoiceGiftScene>();
    // The slots can be filled only after the talk about the trip is over.
    talkUntil([this] { return canTap("btnOwn1") && !shows("talk_arrow"); });
    for (const char* slot : {"btnOwn1", "btnMember1", "btnMember2"}) giveSouvenir(slot);
    tap("btnComplete");
  }

  /// She keeps its first page, on which the plain things are.
  void tidyBag() {
    choose("btnItem");
    tap("btnMaterial");
    reach<SelectItemBaseScene>();
    tapPastGuide("btnMatometeSuteru");
    tap("cursorRight");
    // The cells are fetched after the page has turned, so those marked are on the second page, and
    // empty ones are left out.
    for (const auto& cell : reach<SelectItemBaseScene>()->buttons()) {
      if (cell->visible() && cell->itemInfo()) tap(cell);
    }
    tap("btnSuteruAll");
    for (settle(); canTap("btnDiscard"); settle()) tap("btnDiscard");  // twice for what is rare
    takeItIn();
    // Exactly one page must remain, so this suits only a bag that holds more than a page.
    EXPECT_EQ(she().materialNum, SelectItemBaseScene::BUTTON_NUM);
  }

  void emptyMailbox() {
    takeItIn();
    tapInRoom("btnMail");
    settle();
    if (!shows("text_no_message")) {
      tap("btnAllReceive");
      tap("btnCheckAll");
      tap("btnOk");
      seeNo("btnCheckAll");
    }
    takeItIn();
    // Asks the server itself for up to 50 unread letters, so the check doesn't lean on what the
    // screen shows.
    bool isEmpty = player.call("tamvelo/message getMessages", "[null, 50]").toArray().isEmpty();
    // Letters may stay behind only when the bag is nearly full: with a limit of 50, from 41
    // materials on.
    EXPECT_TRUE(isEmpty || she().materialNum > she().maxMaterialNum - 10) << "only materials stay";
  }

  // Her diary.

  /// The header of the room, the game's record and the server's must tell the same.
  void writeDiary(const QString& heading) {
    // The header's numbers are read from the open menu; the tap on the floor at the end puts it
    // away again.
    openMenu();
    settle();
    QJsonObject server = player.record();
    EXPECT_EQ(textOf("tfLevel").toInt(), server["level"].toInt()) << heading;
    EXPECT_EQ(textOf("ctfTolmi").toInt(), server["tolmi"].toInt()) << heading;
    // The client's data goes through the same JSON form as the record, so one list of names serves
    // both sides.
    QJsonObject game = Json::write(UserData::viewer()).toObject();
    QString line = now().toString("MM-dd hh:mm ") + heading + ":";
    for (const char* name :
         {"level", "exp", "tolmi", "freeKmoney", "mile", "medal", "friendPoint", "kingPoint",
          "talkPoint", "shopLevel", "collectedItems", "travelLevel", "atelierLevel"}) {
      EXPECT_EQ(game[name].toInt(), server[name].toInt()) << name << ", " << heading;
      line += QString(" %1 %2").arg(name).arg(server[name].toInt());
    }
    // Each entry is a pair of item number and count. The check runs from the server to the client,
    // so an item that only the client knows would not show up here.
    for (const QJsonValue& item : server["items"].toObject()) {
      EXPECT_EQ(she().countItem(item[0].toInt()), item[1].toInt()) << item[0].toInt();
    }
    std::cout << line << " certs " << server["certs"].toArray().size() << std::endl;
    tapAt(Floor);
    takeItIn();
  }

  // The first evening.

  void meetsTheCreature() {
    // The opening tutorial sets this order, and naming comes in the middle: first the creature's
    // name, then her own.
    useFirst("btnFood");
    useFirst("btnBath");
    giveName("もち");
    giveName("はな");
    choose("btnNaderu");
    goToWork("konbini");
    hear("トルミが いっぱい");
    rest();
    goShopping();
    // One garment is enough, but there must be one, since the tutorial goes on with wearing it.
    QStringList clothes = buy(isA<ItemInfoClothes>, 1);
    leaveShop();
    wear("tabClothes", clothes.at(0));
    EXPECT_TRUE(player.hasFlag(FlagId::COMPLETE_OPENING_TUTORIAL));
    picture("dressed");
  }

  // Provisions come before novelties, so food and baths have the first claim on the money; the
  // reserve is still 0 this evening.
  void spendsHerFirstPay() {
    goShopping();
    buyProvisions();
    picture("first shopping");
    buyNovelties();
    leaveShop();
    emptyMailbox();
  }

  void looksAroundWhileItWorks() {
    sendToWork("konbini");
    picture("at work");
    tap("btnFriend");
    tap("btnPomulFriend");
    tap("てきぽむる");
    choose("btnNaderu");
    choose("btnPresent");
    tap("tabClothes");
    pick();
    tap("btnPresent");
    tap("btnSend");
    hear("右の このボタン");
    takeItIn();

    tap("btnFriend");
    tap("btnSearchUser");
    tap("btnLevel");
    tap("ひなた");
    choose("btnFriendRequest");
    write("messageText", "なかよくしてね");
    tap("btnSend");
    // The first message she sends asks for her consent; the one she leaves on a later day goes
    // through without it.
    tap("同意する");
    takeItIn();
    picture("a visit");
    goHome();
    // The job may have ended during the visits. Then its pay is already in the purse, and
    // waitForPay would look in vain for more.
    if (!home()) waitForPay();
  }

  void growsUntilTheAirportOpens() {
    // care stands in the condition, so it runs before every round and once more before the loop
    // ends.
    for (int round = 0; care(), !she().enableAtelier(); ++round) {
      // The journey starts at 19:00 on the game's clock, which gives the airport one hour to open.
      if (now().time() > QTime(20, 0)) fail("An hour has gone by, and the airport is still closed");
      sendToWork("konbini");
      waitForPay();
      // Only the third round has a trip to the shop, with a shuffle for fresh goods, so that care
      // doesn't run out of provisions.
      if (round == 2) {
        emptyMailbox();
        goShopping();
        tap("btnShuffle");
        tap("はい");
        see("商品を入荷中…");
        seeNo("商品を入荷中…");
        buyProvisions();
        buyNovelties();
        leaveShop();
      }
    }
  }

  void fliesMakesAndDecorates() {
    setOut("クラゲ海岸");
    picture("first outing");
    // The first outing is short enough to be over after a minute.
    skip(1min);
    chooseSouvenirs();
    hear("ツボに入れて");
    takeItIn();

    goTo("btnAtelier");
    makeAMacaroon();
    EXPECT_EQ(player.count("マカロン(赤)"), 1);
    tap("closeBtn");
    goHome();

    choose("btnDeco");
    reach<AdvanceLayoutDecoItemScene>(60s);
    // The same tab twice gives two different pieces, because put leaves out names it has used.
    put("tabSmallObj", {250, 500});
    put("tabSmallObj", {720, 490});
    finishDecorating();
    EXPECT_TRUE(player.hasFlag(FlagId::DECO_TUTORIAL_DONE_EXPLAIN_END));
  }
  /// One of a kind that doesn't stand in the room yet.
  void put(const char* tab, QPointF place) {
    tapPastGuide("btnAdd");
    tap(tab);
    settle();
    auto cell = cellWhere([this](auto& info) { return !placed.contains(info.name); });
    // With nothing new in the list the decoration is simply left out, so a poor bag doesn't stop
    // the journey.
    if (!cell) return tap("closeBtn");
    placed << cell->itemInfo()->name;
    tap(cell);
    tap("btnChange");
    reach<AdvanceLayoutDecoItemScene>();
    // The place is tapped only once btnKettei is within reach, and btnKettei then fixes the piece
    // there; the other way round it would stay where it first appeared.
    readUntil("btnKettei");
    tapAt(place);
    tapPastGuide("btnKettei");
  }
  void finishDecorating() {
    tapPastGuide("btnComplete");
    takeItIn();
  }

  // The days after.

  /// The game has been in the background since, and begins with its title.
  void comesBackOn(int day) {
    // The target is 20:00 of that day, which for day 8 is June 13 at 20:00. Days must be given in
    // rising order, as the time away has to be positive.
    away(Seconds(now().secsTo(QDateTime(FirstDay.addDays(day - 1), QTime(20, 0)))));
    see("btnStartApp");
    // On this day the title is tapped by hand so that the login card can be pictured; passTitle
    // would go past it.
    if (day == 8) {
      tap("btnStartApp");
      reach<LoginBonusScene>();
      talkUntil([this] { return canTap("btnOk"); });
      picture("login card");
    }
    passTitle();
    // A trip begun at the last good night still has its souvenirs to choose before the room
    // appears.
    if (she().isTraveling()) chooseSouvenirs();
    takeItIn();
  }

  void goesStroking(int times) {
    for (int rooms = 0; rooms < times; ++rooms) {
      tap("btnNademawari");
      hear("てへへ〜");
      takeItIn();
    }
    goHome();
  }

  /// She takes what is finished, and begins any small thing for which she has all that it needs.
  void looksInAtTheAtelier() {
    goTo("btnAtelier");
    talkUntil([this] { return settle(), canTap("btnOsusume"); });
    tap("btnDecoSozai");
    settle();
    auto cells = reach<SelectItemBaseScene>()->buttons();
    auto cell = std::ranges::find_if(cells, [](const Ref<ItemIconButton>& one) {
      auto entry = one->visible() ? elementAs<Item>(one->itemData) : nullptr;
      auto recipe = entry ? entry->itemInfo().as<ItemInfoRecipe>() : nullptr;
      // Ingredients, money and atelier level are separate conditions. The reserve plays no part
      // here, so a recipe may take the whole purse.
      return recipe && she().isMakable(*recipe) && recipe->needTolmi <= she().tolmi &&
             recipe->unlockLevel <= she().atelierLevel;
    });
    if (cell != cells.end()) {
      tap(*cell);
      tap("btnMake");
      see("の製造を開始しました");
      settle();
    }
    // How many windows are open depends on whether something was begun, so they are closed until
    // the street of shops is reached.
    while (!Director::runningScene().as<ShopTopScene>()) {
      tap("closeBtn");
      settle();
    }
    goHome();
  }

  /// In the list that is open, the dearest that she may use; or null.
  Ref<ItemIconButton> finest() {
    settle();
    Ref<ItemIconButton> best;
    for (const auto& cell : reach<SelectItemBaseScene>()->buttons()) {
      auto one = cell->visible() ? cell->itemInfo().as<ItemInfoEquipment>() : nullptr;
      // Pieces without a price in tolmi don't compete. At level 10 a piece for 500 that needs
      // level 12 loses to one for 300 that needs level 10.
      if (!one || one->needLv > she().level || one->priceTolmi == 0) continue;
      if (!best || one->priceTolmi > best->itemInfo()->priceTolmi) best = cell;
    }
    return best;
  }
  void refurnishes(std::initializer_list<std::pair<const char*, QPointF>> decorations) {
    choose("btnDeco");
    reach<AdvanceLayoutDecoItemScene>(60s);
    for (auto [tab, place] : {std::pair("tabWall", ""),
                              {"tabFloor", ""},
                              {"tabTable", "btnTable"},
                              {"tabObj", "btnObject"}}) {
      tapPastGuide("btnKagu");
      tap(tab);
      Ref<ItemIconButton> cell = finest();
      if (cell) tap(cell);
      // If nothing suits, the list is closed and the furniture stays as it is.
      tap(cell ? "btnChange" : "closeBtn");
      // Both buttons are optional, since not every choice leads to them; each is looked for after
      // the screen has settled.
      for (const char* button : {place, "btnOk"}) {
        settle();
        if (*button && canTap(button)) tap(button);
      }
    }
    for (auto [tab, place] : decorations) put(tab, place);
    finishDecorating();
  }

  void leavesAMessageAndAWish() {
    tap("btnFriend");
    tap("btnDengonn");
    tap("btnAll");
    write("messageText", "あそびにきてね");
    tap("btnEdit");
    see("伝言メッセージを入力しました。");
    tap("OK");
    talkUntil([this] { return settle(), canTap("btnDengonn"); });
    goHome();
    choose("btnItem");
    tap("btnMaterial");
    pick();
    tap("btnAddWishlist");
    tap("btnOk");
    settle();
    takeItIn();
  }

  /// With the K-money that everybody has at first.
  void buysCloth() {
    goTo("btnVipShop");
    reach<VipShopScene>();
    pick("もめんのぬの");
    tap("30Kマネー");
    // The wait ends only at zero, so she must come with exactly the 30 that the cloth costs, and
    // nothing before may touch her K-money.
    until([this] { return she().kmoney == 0; });
    talkUntil([this] { return settle(), canTap("btnVipShop"); });
    goHome();
  }

  void spendsHerMedals() {
    goTo("btnCastle");
    pick("ししまい");
    tap("btnBuy");
    see("ししまいを購入しました");
    talkUntil([this] { return settle(), canTap("btnCastle"); });
    goHome();
    wear("tabClothes", "ししまい");
  }

  void graduates() {
    choose("ButtonHealFatigue");
    tap("はい");
    takeItIn();
    emptyMailbox();
    // sendToWork can't be used here, because the badge has to be spent in the list of jobs before
    // one is chosen.
    choose("btnWork");
    tap("btnUseBadge");
    tap("btnUse");
    see("友情バッチを使用しました");
    tap("work_donguri");
    tap("btnGoWork");
    tap("btnSelect");
    takeItIn();
    picture("with friends");
    waitForPay();
    EXPECT_FALSE(shows("btnBegginer"));
  }

  /// Her round of every evening. It ends with the creature at home.
  void looksIn(int day) {
    comesBackOn(day);
    // The bag is cleared before the mailbox, so that the letters' materials find room. With a
    // limit of 50 that happens from 48 on.
    if (she().materialNum > she().maxMaterialNum - 3) tidyBag();
    emptyMailbox();
    care();
    // The remainder picks the job: day 2 yubin, day 4 panya, day 5 naishoku, day 7 donguri.
    sendToWork(std::array{"panya", "naishoku", "yubin", "donguri"}[day % 4]);
    goShopping();
    buyProvisions();
    buyNovelties(6);
    if (day == LastDay) picture("last shopping");
    leaveShop();
    if (day <= 6) goesStroking(4);
    // Shopping and stroking come while the creature is away; the care that follows needs it back.
    waitForPay();
    care();
    if (day == 2) buysCloth();
    looksInAtTheAtelier();
  }
  void saysGoodNight(int day) {
    if (she().isMaterialNumFull()) tidyBag();
    writeDiary("day " + QString::number(day));
    // The diary must be written first, as it needs the room. Of the days played, 3, 6, 15 and 18
    // end with an outing, so the next visit opens with souvenirs.
    day % 3 == 0 ? setOut("どんぐりの森") : sendToWork("hoshi");
  }
};

TEST_F(LifeJourney, AnEveningAndAMonth) {
  startAs("new", {.date = FirstDay.toString(Qt::ISODate) + " 19:00",
                  .loginCard = true,
                  .welcome = true,
                  .ads = true,
                  .challenges = true});

  // An hour takes her from a stranger at the door to a room of her own making.
  meetsTheCreature();
  spendsHerFirstPay();
  looksAroundWhileItWorks();
  writeDiary("the first minutes");
  growsUntilTheAirportOpens();
  fliesMakesAndDecorates();
  writeDiary("the first evening");
  picture("first evening");
  EXPECT_GE(player.number("shopLevel"), 2);
  EXPECT_GE(numberOf("certs"), 8);
  EXPECT_GE(player.number("tolmi"), 1000);
  EXPECT_TRUE(player.field("friendIds").toArray().contains("hinata"));
  sendToWork("tosho");

  // For a week she comes every evening, and each brings something new.
  reserve = 300;
  // The special events stand between looksIn, which ends with the creature at home, and
  // saysGoodNight, which sends it away again.
  for (int day = 2; day <= 8; ++day) {
    looksIn(day);
    if (day == 2) leavesAMessageAndAWish();
    if (day == 4) spendsHerMedals();
    if (day == 7) graduates();
    if (day == 8) {
      refurnishes({{"tabOverWall", {300, 170}}, {"tabCeiling", {560, 80}}});
      picture("first week");
    }
    saysGoodNight(day);
  }
  // One stamp for each return from day 2 to day 8.
  EXPECT_EQ(stampsOn(WelcomeCard), 7);

  // Then as her days allow.
  for (int day : {10, 13, 15, 18, 20, 22, 26}) {
    looksIn(day);
    saysGoodNight(day);
  }
  looksIn(LastDay);
  // The returns on days 10, 13, 15, 18, 20, 22, 26 and 30 make eight, and the eighth sets the
  // first stamp of a new round.
  EXPECT_EQ(stampsOn(DailyCard), 1) << "after seven days, whichever they were, it has begun anew";
  refurnishes({{"tabOverWall", {640, 190}}, {"tabSmallObj", {110, 540}}});
  picture("a month");
  writeDiary("a month");
  EXPECT_GE(player.number("level"), 20);
  EXPECT_GE(player.number("atelierLevel"), 2);
  EXPECT_GE(player.number("travelLevel"), 2);
  EXPECT_GE(player.number("shopLevel"), 5);

  // All of it is there when the game starts anew, and much is still to come.
  QJsonValue room = Json::write(she().decoLayout);
  restart();
  takeItIn();
  // The layout was turned into JSON before the restart, so this compares a copy with what was
  // loaded anew.
  EXPECT_EQ(Json::write(she().decoLayout), room);
  EXPECT_FALSE(she().isMaxShopLevel());
  tapInRoom("btnCert");
  picture("certificates");
  tap("closeBtn");
  goTo("btnPartyPlace");
  see("レベル60以上にならないと");
}

}  // namespace
