/*
 * Checks what the party and room models work out from JSON records: visit ranges, level bonuses,
 * cleaned names, the next certificate and room scores. A test writes its records as single-quoted
 * JSON, reads them directly or installs them as a table through World, and then asks the model.
 * Some calls take no event or player and read the shared target event or viewer instead, so that
 * state has to be set first. The fixture builds a fresh World for each test.
 */
#include <gtest/gtest.h>

#include "helper/party/PartyEventUtil.h"
#include "helper/party/PartyHelper.h"
#include "model/ContentPath.h"
#include "model/guest/PartyManager.h"
#include "model/v2018/V2018RoomStatus.h"
#include "support/World.h"

namespace {

struct PartyRecordsTest : testing::Test {
  World world;
};

// Weight i belongs to the band that starts at themeParamRange[i]. In [0, 10, 10, 0] the bands from
// 50 and from 100 have weight, and the second ends where the next starts, hence 50 to 150. The
// last band has no upper end, so weight there gives "100 or more". Without any weight there is no
// range at all.
TEST_F(PartyRecordsTest, AGuestComesInTheBandsInWhichHeHasWeight) {
  auto event = Json::read<Ref<PartyEventInfo>>(json("{'themeParamRange': [0, 50, 100, 150]}"));
  // The guest below holds nothing but weights, so the bounds have to come from this event.
  PartyEventInfoLocator::setTargetEventInfo(event);
  for (auto [weights, text] : {std::pair("[0, 10, 10, 0]", "50〜150"),
                               {"[0, 0, 10, 10]", "100以上"},
                               {"[0, 0, 0, 0]", ""}}) {
    auto guest = make<PartyEventGuestInfo>();
    Json::read(json(weights), guest->themeParamWeights);
    auto range = guest->visitParameterRange();
    EXPECT_EQ(range ? range->toString() : "", text);
  }
}

// Level n uses row n - 1, and levelBonusType 2 picks the second entry of bonusTypes. A positive
// reward counts from 1 into the guest's own rewards, -4 takes the item in the row, and -2 takes
// from levelUpBonus.
TEST_F(PartyRecordsTest, ALevelBringsWhatItsRowSays) {
  QStringList rows(20, "{}");
  auto row = [&](int level, const QString& type) {
    rows[level - 1] = "{'bonusTypes':[{}," + type + "]}";
  };
  for (int level : {1, 9, 19, 20}) row(level, "{'reward':-2}");
  row(2, "{'reward':2,'numMultiple':1.5}");
  row(3, "{'reward':-4,'item':[7,1]}");
  row(4, "{'reward':-1}");
  row(5, "{'reward':3}");
  // The guest's id is 9, yet he is found under 0, his place in guestInfoList.
  Ref<GuestInfo> guest =
      World::table<PartyManager>(
          "{'guestLevels':[" + rows.join(",") +
          "], 'guestInfoList':[{'id':9,'levelBonusType':2,"
          "'rewards':[{},{'itemInfoId':5,'num':3}], 'levelUpBonus':[{'itemInfoId':10,'num':1},"
          "{'itemInfoId':20,'num':2}]}]}")
          ->getGuestInfoById(0);
  // Level 2 gives 3 pieces times 1.5, cut from 4.5 to 4. Levels 19 and 20 share the reward -2 but
  // get the first and the second levelUpBonus, as one entry for each full ten levels would give.
  for (auto [level, id, num] : {std::tuple(2, 5, 4), {3, 7, 1}, {19, 10, 1}, {20, 20, 2}}) {
    EXPECT_TRUE(guest->getLevelUpBonus(level).item->equals(*Item::create(id, num))) << level;
  }
  EXPECT_TRUE(guest->getLevelUpBonus(4).type);
  // No bonus comes from levels outside the table (-1, 21), an empty row (6), a reward past the end
  // of the guest's two (5), or -2 before level 10 (1, 9).
  for (int level : {-1, 1, 5, 6, 9, 21}) EXPECT_FALSE(guest->getLevelUpBonus(level)) << level;
}

TEST_F(PartyRecordsTest, TheTableKeepsItsPlacesAndItsNamesStayInTheirFolders) {
  // One bad entry fails the whole table. Guests are found by place, so dropping the 7 would move
  // the last guest from 2 to 1.
  EXPECT_FALSE(Json::read<Ref<PartyManager>>(json("{'guestInfoList': [{}, 7, {}]}")));
  auto table = World::table<PartyManager>(
      "{'guestInfoList': [{'charaSwf':'../x', 'iconSwf':'a_B-1', 'wishes':[{'startScript':'a.b'}]}],"
      " 'partyEvents': [{'filename':'app:x', 'names':[{'script':'a/b', 'frame':'ふち'}]}]}");
  const GuestInfo& guest = *table->guestInfoList[0];
  const PartyEventInfo& event = *table->partyEvents[0];
  EXPECT_EQ(guest.iconSwf, "a_B-1");
  // Joined into one text, the five names pass only if each was read as empty.
  EXPECT_EQ(guest.charaSwf + guest.wishes[0]->startScriptPath() + event.filename +
                event.names[0]->script + event.names[0]->frame,
            "");
  EXPECT_FALSE(event.names[0]->condition.roomPoint.isValid());

  // A path has to begin with the folder itself, so even an app: prefix in front fails. Parent
  // steps, backslashes and line breaks are refused too.
  EXPECT_TRUE(staysInFolder("/script/guest/neko_1", "/script/"));
  for (const char* path :
       {"/script/../x", "/item/x", "app:/script/x", "/script/a\\b", "/script/a\nb"}) {
    EXPECT_FALSE(staysInFolder(path, "/script/")) << path;
  }
}

TEST_F(PartyRecordsTest, TheNextCertificateIsForGuestsFirst) {
  World::table<CertInfoManager>(
      "{'certInfoList': [{'id':1,'achieveCondition':{'type':'ConditionLevel'}},"
      "{'id':2,'achieveCondition':{'type':'ConditionMaxGuestLevel'}},"
      "{'id':3,'achieveCondition':{'type':'ConditionPartyEventVisitGuests'}}]}");
  PartyEventInfoLocator::setTargetEventInfo(
      Json::read<Ref<PartyEventInfo>>(json("{'certIds':[1,2,3]}")));
  // The visit condition goes before the guest level, although certIds lists 2 before 3. Each pass
  // marks the certificate as won so that the next call moves on.
  for (int id : {3, 2}) {
    EXPECT_EQ(PartyEventUtil::getNextReccomendCert()->id, id);
    UserData::viewer()->certs.set(id);
  }
  // Certificate 1 has a level condition, which is not about guests, so it is never recommended
  // here. It is still open, and the event therefore isn't complete.
  EXPECT_FALSE(PartyEventUtil::getNextReccomendCert());
  EXPECT_FALSE(PartyEventUtil::doneCompleteCerts());
}

TEST_F(PartyRecordsTest, TheHighestParametersLeaveTheList) {
  // The key given second is left out: with b's 9 in the list, the top two would be b and d, not d
  // and c. Extraction removes what it returns, so the later call for 4 finds just a.
  auto list = PartyHelper::toKeyAndValues({{"a", 1}, {"b", 9}, {"c", 5}, {"d", 7}}, "b");
  EXPECT_EQ(PartyHelper::extractHigherParameter(2, list).back().key, "c");
  EXPECT_EQ(PartyHelper::extractHigherParameter(4, list).size(), 1u);
  EXPECT_TRUE(list.empty());
}

TEST_F(PartyRecordsTest, AValentineRoomCountsKindsAndCombinations) {
  QStringList items{"'100':{'type':'ItemInfoSmallObj','paramMap':{'1':25}}"};
  for (int id = 1; id <= 40; ++id) {
    items << QString("'%1':{'type':'ItemInfoSmallObj','paramMap':{'0':5}}").arg(id);
  }
  World::items("{" + items.join(",") + "}", "'paramNames':['バレンタイン','和風']");
  auto master = Json::read<Ref<V2018Master>>(json(
      "{'itemCombinations':[{'items':[[100,2]],'addParamKey':'クール','addParamValue':10}],"
      " 'guests':[{'id':1,'visitWeights':[[0,50,10]],'paramKey':'和風','paramWeight':3,'paramValue':10},"
      "           {'id':2,'visitWeights':[[50,99,10]],'paramKey':'和風','paramWeight':3,'paramValue':10},"
      "           {'id':3,'visitWeights':[[0,50,10]],'paramKey':'和風'}]}"));
  // Puts one piece each of items 1 to kinds on the floor list and the extra ids on the ceiling
  // list.
  auto room = [&](int kinds, std::vector<int> more = {}) {
    DecoLayout layout;
    for (int id = 1; id <= kinds; ++id) layout.smallObjPlacements.push_back({id});
    for (int id : more) layout.ceilingPlacements.push_back({id});
    return V2018RoomStatus::calc(*master, {}, layout);
  };
  // Each kind brings 5 points, and from 5 kinds a growing bonus is added: 4 kinds give the plain
  // 20, 10 kinds turn 50 into 55, and 40 kinds turn 200 into 260.
  for (auto [kinds, points] :
       {std::pair(4, 20), {5, 26}, {10, 55}, {20, 114}, {23, 138}, {40, 260}}) {
    EXPECT_EQ(room(kinds)->valentinePoint(), points) << kinds;
  }
  EXPECT_EQ(room(4, {1, 2, 3, 4})->valentinePoint(), 40) << "more pieces aren't more kinds";

  auto one = room(0, {100});
  EXPECT_TRUE(one->bonus.empty());
  // Guest 1 has the base weight 10 plus 25 points * 3 / 10, cut from 7.5 to 7. The total is also
  // 17, so guest 2, whose band starts at 50, and guest 3, who lacks paramWeight and paramValue,
  // add nothing.
  EXPECT_EQ(std::pair(one->getGuestWeight(1), one->totalWeight), std::pair(17, 17));
  auto two = room(5, {100, 100});
  // None of the items carries this parameter, so its 10 points come wholly from the pair of item
  // 100.
  EXPECT_EQ(std::pair(two->getParamValue("クール"), two->getBonusValue("クール")),
            std::pair(10, 10));
  ASSERT_EQ(two->bonus.size(), 2u);
  EXPECT_EQ(two->bonus[0].icon, "kind5");
}

}  // namespace
