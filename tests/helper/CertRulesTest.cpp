/*
 * Checks the rules around reward certificates: their category and order, the texts for rewards and
 * for what is left to do, the conditions that lead to them, the ways to get an item, and the gains
 * of a bonus tier. The tests build master data and a player in memory and compare what the helpers
 * return. The helpers read the global master data and viewer, so changing either in the middle of
 * a test alters the next answer.
 */
#include <gtest/gtest.h>

#include "helper/party/GuestHelper.h"
#include "helper/reward/AchiveCertSignal.h"
#include "helper/reward/CertConditionUtil.h"
#include "helper/reward/CertHelper.h"
#include "helper/reward/CertUtil.h"
#include "scenes/kingbonus/KingBonusUtil.h"
#include "support/World.h"
#include "ui/reward/BonusItemDetailDisplay.h"
#include "ui/reward/HowToUnlockWorkWindow.h"
#include "ui/reward/WaysToItem.h"
#include "ui/work/WorkButton.h"

namespace {

struct CertRulesTest : testing::Test, World {
  CertRulesTest() {
    // Recipe 16001 makes item 99 and needs atelier level 3, one more than the player has below;
    // 16002 makes item 100 and names no level. Several tests lean on that gap.
    items(
        "{'99':{'type':'ItemInfoFood','name':'パン'}, '100':{'type':'ItemInfoFood','name':'あめ','unlockShopLevel':2},"
        "'16001':{'type':'ItemInfoRecipe','name':'パン','makeItemId':99,'unlockLevel':3},"
        "'16002':{'type':'ItemInfoRecipe','name':'あめ','makeItemId':100}}");
    table<WorkInfoManager>("{'workInfoList':[{'id':1,'name':'くさむしり'}]}");
    player("{'level':9,'atelierLevel':2,'tolmi':100,'items':{}}");
    UserData::viewer()->getOrCreateItem(99)->num = 5;
  }

  static Ref<CertInfo> cert(const QString& goal, int days = 365, int id = 1) {
    auto cert = make<CertInfo>();
    cert->id = id;
    // The goal is spliced in behind "Condition", and the caller closes the quote himself.
    // "Level','needLevel':50" becomes {'type':'ConditionLevel','needLevel':50}, and a lone "'"
    // gives the bare type Condition.
    cert->achieveCondition = Value::fromJson(json("{'type':'Condition" + goal + "}"));
    // It began yesterday, so it is running now, and the days count from that start rather than
    // from today.
    cert->startDate = now.addDays(-1);
    cert->endDate = cert->startDate.addDays(days);
    return cert;
  }
};

TEST_F(CertRulesTest, TheFirstRuleDecidesTheCategory) {
  struct {
    const char* goal;
    int days, job;
    std::optional<CertCategory::Name> category;
  } cases[] = {
      {"MaxGuestLevel'", 30, 0, CertCategory::PARTY},
      {"EatSelf'", 179, 0, CertCategory::LIMITED},
      {"EatSelf'", 180, 0, CertCategory::OSEWA},
      {"Level'", 30, 1, CertCategory::LIMITED_WORK},
      {"Level'", 365, 1, CertCategory::SHOMEISHO},
      {"CollectItems','needItems':{'99':1}", 365, 0, CertCategory::ITEM},
      {"AtelierLevel'", 365, 0, CertCategory::ATELIER},
  };
  // The rows sit on the borders: 179 days still make a goal LIMITED and 180 do not. A party goal
  // stays PARTY even at 30 days, and a job to unlock turns a short one into LIMITED_WORK.
  for (const auto& c : cases) {
    auto one = cert(c.goal, c.days);
    one->unlockWorkInfoId = c.job;
    EXPECT_EQ(CertCategory::getCategory(*one), c.category) << c.goal << c.days;
  }
  // Level 3 is what recipe 16001 asks for. The goal that was ITEM at level 2 becomes ATELIER,
  // though nothing in the certificate has changed.
  UserData::viewer()->atelierLevel = 3;
  EXPECT_EQ(CertCategory::getCategory(*cert("CollectItems','needItems':{'99':1}")),
            CertCategory::ATELIER);
}

TEST_F(CertRulesTest, ShortOnesThatAreOnComeFirstEitherWayRound) {
  auto order = [&](bool reverse) {
    std::vector<int> ids;
    for (auto& one :
         CertUtil::sorted({cert("'", 90, 30), cert("'", 60, 12), cert("'", 365, 5)}, reverse))
      ids.push_back(one->id);
    return ids;
  };
  // The 60-day one leads in both directions. The other two go by id, and only they change places
  // when the order is reversed; 90 days no longer count as short.
  EXPECT_EQ(order(false), (std::vector{12, 5, 30}));
  EXPECT_EQ(order(true), (std::vector{12, 30, 5}));
  // He holds five of 99 and none of 100, so the missing one comes first although it is listed
  // second.
  EXPECT_EQ(CertUtil::getNeedItem(*cert("CollectItemKind','needItems':[99,100]"))[0]->itemInfoId,
            100);
}

TEST_F(CertRulesTest, RowsTellTheRewardAndWhatIsLeft) {
  std::pair<std::vector<int>, const char*> rewards[] = {
      {{99, 100}, "パン、あめ"},
      {{99, 16002}, "パン ＆ 新アイテムが製造可能に"},
      {{16001, 16002}, "パン、あめが製造可能になる"},
      {{16001, 16002, 16002}, "パンなどが製造可能になる"},
      {{}, "何かが起こります"},
  };
  for (const auto& [ids, text] : rewards) {
    auto one = cert("'");
    // Each case has a script, but it only shows, as 何かが起こります, when there is no bonus to name.
    one->script = "talk";
    for (int id : ids) one->bonus.push_back(Item::create(id, 1));
    EXPECT_EQ(CertUtil::getBonusDisplayText(*one), text);
  }
  // Collecting counts kinds: 99 is met and 100 lacks two pieces, which leaves 1. Making counts
  // pieces, 2 + 3 = 5, and the five he already holds don't help. Eating takes the 3 from the
  // counter, so 10 leaves 7. An unknown item, like a level goal, gives an empty text.
  std::pair<const char*, const char*> rests[] = {
      {"CollectItems','needItems':{'99':5,'100':2}", "残り1個"},
      {"CollectItems','needItems':{'7':1}", ""},
      {"CollectItemKind','needItems':[99,100],'needNum':0", "達成済み"},
      {"MakeItems','makeItems':{'99':2,'100':3}", "残り5個"},
      {"EatSelf','needCount':10", "残り7回"},
      {"EatSelf','needCount':2", "達成済み"},
      {"Tolmi','needTolmi':150", "残り50回"},
      {"Work','workInfoId':1,'needCount':4", "残り4回"},
      {"Level','needLevel':50", ""},
  };
  for (const auto& [goal, text] : rests)
    EXPECT_EQ(CertHelper::getRestText(*cert(goal), true, Counter{.eatSelf = 3}), text) << goal;
}

TEST_F(CertRulesTest, ConditionsThatLeadRoundInACircleEnd) {
  auto certs = make<CertInfoManager>();
  // With 3 - id, certificate 1 requires 2 and 2 requires 1. Id 77 exists nowhere and must add no
  // row.
  for (int id : {1, 2}) {
    certs->certInfoMap[id] = cert(QString("Level','needLevel':%1").arg(id * 5), 365, id);
    certs->certInfoMap[id]->appearCondition =
        Value::fromJson(json(QString("{'type':'ConditionCerts','certIds':[%1,77]}").arg(3 - id)));
  }
  Master::set(certs);
  auto rows = CertConditionUtil::createConditionDisplayInfos(*certs->getById(2));
  ASSERT_EQ(rows.size(), 2u);
  EXPECT_EQ(rows[0].text + rows[1].text, "レベル5以上レベル10以上");
  // He is at level 9: the 5 is reached, the 10 is not.
  EXPECT_TRUE(rows[0].isClear && !rows[1].isClear);

  rows.resize(9);
  rows[7].needDetailButton = true;
  // The row with the button skips place 7 and goes to 8; place 9 stays empty as well, so the row
  // after it lands on 10.
  EXPECT_EQ(HowToUnlockWorkWindow::placeRows(rows), (std::vector{0, 1, 2, 3, 4, 5, 6, 8, 10}));
}

TEST_F(CertRulesTest, ARecipeIsToldByItsLevelAndItsSeason) {
  // This is the entry in the master data itself, so the dates set on it below are seen by the next
  // search.
  auto recipe = Master::getItemInfoById(16001).as<ItemInfoRecipe>();
  auto way = [] { return findWaysToItem(*Master::getItemInfoById(99), nullptr).at(0); };
  EXPECT_EQ(way().text, "工房レベル3以上で製造可能になる");
  EXPECT_FALSE(way().recipe);
  UserData::viewer()->getOrCreateItem(16001)->num = 1;
  EXPECT_EQ(way().text, "工房で製造できる（工房レベル3）");
  EXPECT_EQ(way().recipe, recipe);
  struct {
    int from, to;
    const char* ending;
  } seasons[] = {{-1, 5, "まで工房で製造できる"},
                 {2, 5, "から工房で製造できる"},
                 {-9, -2, "に工房で製造可能だった"}};
  for (const auto& season : seasons) {
    recipe->startDate = now.addDays(season.from);
    recipe->endDate = now.addDays(season.to);
    // The date stands in front and moves with the test's time, so only the ending is compared.
    EXPECT_TRUE(way().text.endsWith(season.ending)) << way().text;
  }
}

TEST_F(CertRulesTest, OfSeveralCertificatesTheOneThatServesHimBestIsTold) {
  auto certs = make<CertInfoManager>();
  Master::set(certs);
  // Certificate 2 counts as already achieved. That is why the later one that hasn't begun yet
  // still beats it.
  UserData::viewer()->certs.set(2);
  struct {
    int from, to;
    const char* ending;
  } better[] = {{-9, -2, "に賞状ごほうびで入手できた"},
                {-9, 5, "賞状2のごほうびで入手"},
                {2, 5, "に賞状ごほうびで入手できる"},
                {-9, 5, "賞状4のごほうびで入手"}};
  // Earlier certificates stay in the map, so each new one has to win against all before it: over,
  // running but already achieved, still to come, running and open.
  for (int id = 1; const auto& [from, to, ending] : better) {
    auto next = certs->certInfoMap[id] = cert("Level'", 365, id);
    next->name = "賞状" + QString::number(id++);
    next->startDate = now.addDays(from);
    next->endDate = now.addDays(to);
    next->bonus = {Item::create(99, 1)};
    // Item 99 can also be made from a recipe, which comes first among the ways; the certificate is
    // the last.
    QString way = findWaysToItem(*Master::getItemInfoById(99), nullptr).back().text;
    EXPECT_TRUE(way.endsWith(ending)) << way;
  }
}

TEST_F(CertRulesTest, ATierNamesItsFirstGainBeforehandAndAllAfterwards) {
  auto before = make<KingBonus>(), after = make<KingBonus>();
  EXPECT_EQ(KingBonusUtil::getBonusText(before, nullptr), "獲得できるボーナスはありません");
  // Two tiers without a difference are not the same as having no next tier, which gives the
  // sentence above.
  EXPECT_EQ(KingBonusUtil::getBonusText(before, after), "？？？");
  before->smallObjPlaceNum = 5;
  after->smallObjPlaceNum = 7;
  after->strokeMileRate = 10;
  EXPECT_EQ(KingBonusUtil::getBonusText(before, after),
            "こものアイテムが7個、配置できるようになる");
  // From here on both values differ, and the text after the level-up names both: the places as a
  // gain (7 - 5 = 2) with the new total, the rate only as its new value.
  before->strokeMileRate = 5;
  EXPECT_EQ(
      KingBonusUtil::getBonusExplainWhenLevelup(before, after),
      "こものの配置可能数が2個ふえました。\n（配置可能数: 7個）\nなでまわりでのマイルボーナス発生確率が10%になりました。\n");

  // The later change is passed first. The result runs from the earlier start to the later end, 100
  // to 108, and the gains add up: 3 + 5 = 8.
  ChangeValue both = AchiveCertSignal::merge({103, 108, 5}, {100, 103, 3});
  EXPECT_EQ(std::tuple(both.prev, both.current, both.add), std::tuple(100, 108, 8));
}

}  // namespace
