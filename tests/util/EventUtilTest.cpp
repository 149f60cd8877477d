/*
 * Builds a small world of items, recipes and certificates with start and end dates, then checks
 * which of them count as belonging to a running event and how that sorts a list of items.
 */
#include "helper/item/EventUtil.h"
#include "support/World.h"

namespace {

TEST(EventUtil, EventItemsComeFirst) {
  World world;
  // 16001 is a recipe of these days, 16002 one of all times; 16010 makes the coin of a character.
  QString event = QString("'startDate':%1,'endDate':%2").arg(World::in(-Day), World::in(Day));
  QString tooLong =
      QString("'startDate':%1,'endDate':%2").arg(World::in(-Day), World::in(60 * Day));
  World::items(QString("{'1':{'type':'ItemInfoFood'},'2':{'type':'ItemInfoSmallObj'},"
                       "'3':{'type':'ItemInfoClothes'},"
                       "'4':{'type':'ItemInfoMaterial','icon':'coin_chara_neko'},"
                       "'16001':{'type':'ItemInfoRecipe','unlockLevel':1,'makeItemId':1,%1},"
                       "'16002':{'type':'ItemInfoRecipe','unlockLevel':1,'makeItemId':4},"
                       "'16010':{'type':'ItemInfoRecipe','makeItemId':4}}")
                   .arg(event));
  // Certificate 3 runs for 61 days and isn't treated as an event, though it has started and is
  // achieved. Certificate 4 is current but not achieved.
  World::table<CertInfoManager>(
      QString("{'certInfoList':[{'id':1,'bonus':[[2,1]],%1},{'id':2,'bonus':[[1,1],[3,1]],%1},"
              "{'id':3,'bonus':[[3,1]],%2},{'id':4,'bonus':[[16010,1],[16002,1],[16001,1]],%1}]}")
          .arg(event, tooLong));
  World::player("{'atelierLevel':1,'certs':'Dg==','items':{}}");  // 1, 2 and 3 are achieved

  std::vector<Ref<Item>> items;
  for (int id : {3, 2, 4, 1}) items.push_back(Item::create(id, 1));
  std::vector<int> order;
  for (const auto& item : EventUtil::sortEventItemsHead(items)) order.push_back(item->itemInfoId);
  // Bonus items come in the order of the certificates, not of the input: 2 from the first, 1 and 3
  // from the second. Item 4 is in no bonus and goes last.
  EXPECT_EQ(order, (std::vector<int>{2, 1, 3, 4}));
  EXPECT_EQ(EventUtil::getAchivedEventCertIds(), (std::vector<int>{1, 2}));
  EXPECT_EQ(EventUtil::getCurrentEventCerts().size(), 3u);
  EXPECT_EQ(EventUtil::getCurrentEventCharaCoinRecipes().size(), 2u);

  // The events end one day after the start of the test, so two days on none is left. Certificate 3
  // is still running but doesn't count.
  World::now = World::now.addDays(2);
  EXPECT_FALSE(EventUtil::isEventDuring());
}

}  // namespace
