/*
 * Checks how a player's record takes in the changes a server reports, and who is told of them. The
 * fixture builds a player with materials, wishes and two recipes, and apply() reads a change from
 * text, applies it and hands back what is left of it as news. A changed number travels as before,
 * after and difference, such as [10,12,2]; an item's list has a time as its fourth entry. Tests
 * with several apply() calls build on the state the earlier ones left.
 */
#include <gtest/gtest.h>

#include "model/player/UpdateValues.h"
#include "support/World.h"

namespace {

// The player holds one 15000 and one 15001. Recipe 16001 needs three of 15000 for the wished hat
// 1001, so it can't be made yet; 16002 needs one 15001 for the wished food 1, so it can.
struct Changes : testing::Test {
  World world;
  Ref<UserData> player;
  // Notes left by the listeners, in the order they were called.
  std::vector<QString> heard;

  void SetUp() override {
    world.items(
        "{'1':{'type':'ItemInfoFood','name':'りんご'},"
        "'15000':{'type':'ItemInfoMaterial','name':'いと'},"
        "'15001':{'type':'ItemInfoMaterial','name':'ぬの'},"
        "'1001':{'type':'ItemInfoClothes','name':'ぼうし'},"
        "'16001':{'type':'ItemInfoRecipe','name':'ぼうし','unlockLevel':1,'makeItemId':1001,"
        "'needItems':[[15000,3,null]]},"
        "'16002':{'type':'ItemInfoRecipe','name':'りんご','unlockLevel':1,'makeItemId':1,"
        "'needItems':[[15001,1,null]]}}");
    // The second tier begins at 100 points and the player starts at 90, so a gain of 20 crosses
    // the border.
    world.table<MiniMaster>("{'kingBonusList':[{'point':0,'maxMile':1},{'point':100}]}");
    player = world.player(
        "{'id':'me','level':12,'atelierLevel':1,'tolmi':10,'kingPoint':90,"
        "'items':{'15000':[15000,1,0],'15001':[15001,1,5]},"
        "'wishItemIds':[1001,1],'wishItemNum':[5,2],'scripts':['a','b'],'stamps':[1,5],"
        "'workRanks':{'3':{'workInfoId':3,'count':7}},'hideAdExpire':'2021-05-11T00:00:00Z'}");
  }
  Ref<ChangeValues> apply(const QString& text) {
    return player->applyChangeValues(Json::read<Ref<ChangeValues>>(json(text)));
  }
};

TEST_F(Changes, TheRecordFollowsTheServer) {
  // One answer with nearly every sort of change, along with entries that must do no harm: flags
  // out of range, a script to remove that isn't there, and a key that nobody knows.
  auto changes = apply(
      "{'tolmi':[10,12,2],'exp':[1,9,0],'hungry':[5,3,-2],'kingPoint':[90,110,20],"
      "'hideAdExpire':null,'hideBannerExpire':'2021-06-01T00:00:00Z','personality':'',"
      "'addScripts':['b','c'],'removeScripts':['a','x'],"
      "'turnOffFlags':[30,8],'turnOnFlags':[30,-1,2000000000],'achievedCerts':[9],"
      "'unlockedWorks':[3,12],'unlockedStamps':[7,3],'additional':{'any':1},'unknown':[]}");
  EXPECT_EQ(player->tolmi, 12);
  EXPECT_EQ(player->exp, 0) << "nothing was added";
  EXPECT_EQ(player->hungry, 3);
  EXPECT_TRUE(player->isEnableHideAd()) << "a change can't take a date away";
  EXPECT_TRUE(player->isEnableHideBanner());
  // "b" was there already and isn't doubled, "a" goes, and removing the missing "x" changes
  // nothing.
  EXPECT_EQ(player->scripts, (std::vector<QString>{"b", "c"}));
  // Flag 30 is named both for turning off and for turning on. It ends up on, so the order of the
  // two steps matters.
  EXPECT_TRUE(player->flags.get(30));
  EXPECT_TRUE(player->certs.get(9));
  // New stamps are sorted in: 7 and 3 join 1 and 5 as 1, 3, 5, 7.
  EXPECT_EQ(player->stamps, (std::vector<int>{1, 3, 5, 7}));
  // Unlocking keeps the count of a job already worked at, and makes a rank for job 12, which had
  // none.
  EXPECT_TRUE(player->workRanks[3]->available);
  EXPECT_EQ(player->workRanks[3]->count, 7);
  EXPECT_TRUE(player->workRanks[12]->available);
  // The tier before the change is handed along when the points reach a new one. From 110 to 115
  // the tier stays the same, and the last line of the test finds none.
  ASSERT_TRUE(changes->prevKingBonus);
  EXPECT_EQ(changes->prevKingBonus->maxMile, 1);
  EXPECT_EQ(changes->additional["any"].toInt(), 1);
  EXPECT_FALSE(apply("{'kingPoint':[110,115,5]}")->prevKingBonus);
}

TEST_F(Changes, ALateAnswerTellsNothingAgain) {
  // A newer copy of the whole record, as if fetched while an answer was still on its way. It has
  // level 13, certificate 9 and stamp 7 on top of the old state.
  auto now = Json::write(player).toObject();
  now["level"] = 13;
  now["certs"] = "AAI=";
  now["stamps"] = QJsonArray{1, 5, 7};
  EXPECT_EQ(player->catchUpWith(*Json::read<Ref<UserData>>(now), true)->achievedCerts,
            std::vector{9});
  // This answer reports what the copy already brought. Its news is emptied, so the same level or
  // certificate isn't announced twice, and stamp 7 isn't added again.
  auto late = apply("{'level':[12,13,1],'achievedCerts':[9],'unlockedStamps':[7]}");
  EXPECT_FALSE(late->level.isChanged());
  EXPECT_TRUE(late->achievedCerts.empty());
  EXPECT_EQ(player->stamps, (std::vector<int>{1, 5, 7}));
  // A step from 13 to 14 goes beyond the known state and is still news.
  EXPECT_TRUE(apply("{'level':[13,14,1]}")->level.isChanged());
}

TEST_F(Changes, ItemsComeInAndTakeOffWishes) {
  // Three hats come in against a wish for five, which leaves two. Two of the food meet the wish
  // for two, so that wish disappears from both lists.
  apply("{'items':{'1001':[0,3,3,1500],'77777':[0,4,4,null],'1':[0,2,2,null]}}");
  EXPECT_EQ(player->countItem(1001), 3);
  EXPECT_EQ(player->getItem(1001)->getTime(), 1500);
  EXPECT_EQ(player->countItem(77777), 4) << "an item that only a newer catalogue knows";
  EXPECT_EQ(player->wishItemIds, std::vector<int>{1001});
  EXPECT_EQ(player->wishItemNum, std::vector<int>{2});
  // Giving items away doesn't raise the wish again, and a null time leaves the earlier 1500 in
  // place.
  apply("{'items':{'1001':[3,1,-2,null]}}");
  EXPECT_EQ(player->getItem(1001)->getTime(), 1500);
  EXPECT_EQ(player->wishItemNum, std::vector<int>{2});
}

TEST_F(Changes, ListenersHearInOrderAndSeeWhatIsInByThen) {
  // The new 15000 make recipe 16001 possible, so this listener is called first, while the
  // certificate of the same change isn't in the record yet. Its exception must not keep the next
  // listener from being called.
  player->sigMakableWishItem.add(player.get(), [&](const Master::Recipes& recipes) {
    for (const auto& recipe : recipes) heard.push_back(QString::number(recipe->id));
    heard.push_back(player->certs.get(9) ? "after the certificate" : "before the certificate");
    throw std::runtime_error("a screen fails");
  });
  // Called once the whole change is in the record, so it sees the certificate.
  player->sigChangeValues.add(player.get(), [&](const auto& changes, const auto& of) {
    heard.push_back(player->certs.get(9) ? "all" : "not all");
    heard.push_back(QString::number(changes->items.size()) + " for " + of->id);
  });
  apply("{'items':{'15000':[1,3,2,null]},'achievedCerts':[9]}");
  EXPECT_EQ(heard, (std::vector<QString>{"16001", "before the certificate", "all", "1 for me"}));
}

TEST_F(Changes, OnlyMaterialsThatMakeMorePossibleAreNews) {
  player->sigMakableWishItem.add(player.get(), [&] { heard.push_back("makable"); });
  // Food isn't a material, so nothing is told; but its arrival fulfils the wish for it, which
  // matters for 15001 further down.
  apply("{'items':{'1':[0,9,9,null]}}");
  apply("{'items':{'15000':[1,3,2,null],'15001':[1,0,-1,null]}}");  // one more, and one less
  // Before, 16002 alone could be made, and now 16001 alone. The number of possible recipes is the
  // same, so there is no news.
  EXPECT_TRUE(heard.empty());
  apply("{'items':{'15001':[0,1,1,null]}}");  // its food isn't wished for any more
  EXPECT_TRUE(heard.empty());
  apply("{'items':{'15000':[3,2,-1,null]}}");
  EXPECT_TRUE(heard.empty());
  // Back from two to three: 16001 becomes possible once more, and its hat is still wished for.
  apply("{'items':{'15000':[2,3,1,null]}}");
  EXPECT_EQ(heard.size(), 1);
}

TEST(UpdateValues, GiftsAddUpByItem) {
  auto update = make<UpdateValues>();
  update->addItem(15000, 2);
  update->addItem(15000, 1);
  update->addItem(1, 0);
  EXPECT_EQ(update->items[15000], 3);
  // An item added with 0 still has its own entry, so the size counts items and not pieces.
  EXPECT_EQ(update->addItemSize(), 2);
}

}  // namespace
