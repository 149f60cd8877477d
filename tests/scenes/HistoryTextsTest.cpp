/*
 * Checks how entries of the player's history become Japanese sentences. A small world of items,
 * jobs, certificates and one friend is set up first, because the entries hold little more than ids
 * and the names are looked up when the text is made. Each row is then parsed from JSON and put
 * through explain() and changeValuesText().
 */
#include <gtest/gtest.h>

#include "scenes/history/HistoryTexts.h"
#include "service/social/UserDataCache.h"
#include "support/World.h"

namespace {

TEST(HistoryTextsTest, EntriesArePutIntoWords) {
  World world;
  World::player("{'id':'me', 'pomulName':'きなこ'}");
  World::items(
      "{'1':{'type':'ItemInfoFood','name':'パン'}, '2':{'type':'ItemInfoWall','name':'かべ'},"
      " '3':{'type':'ItemInfoExchange'}, '30000':{'type':'ItemInfoInternal'},"
      " '30016':{'type':'ItemInfoInternal'}}");
  World::table<WorkInfoManager>(
      "{'workInfoList':[{'id':1,'name':'そうじ','rankUpNeedCounts':[0,2],'maxRank':2}]}");
  World::table<CertInfoManager>("{'certInfoList':[{'id':1,'name':'一等'}]}");
  // Makes 'a' a known player. The rows also use 'x', who is not in the cache and has to come out
  // as somebody unnamed.
  UserDataCache::add(
      Json::read<Ref<UserData>>(json("{'id':'a','userName':'あお','pomulName':'もち'}")));

  // In a change of three numbers the second is what is held now and the third the difference, so
  // medal [1,3,2] reads 3枚(+2). Ids without an entry become 不明 and the id, and an empty friend's
  // place is filled by お助けぽむる. In WorkComplete a count of 2 meets the second of rankUpNeedCounts
  // [0,2], giving rank 2. The two WishItem rows have the same wishNum of 1, so the wording depends
  // on the item: the wall is added, the food gets a number.
  const struct {
    const char *type, *fields, *explanation, *changes;
  } cases[] = {
      {"Future", "'changeValues':{'medal':[1,3,2]}", "", "所持メダル:3枚(+2)　"},
      {"EatSelf", "'count':0, 'changeValues':{'items':{'1':[2,1,-1]},'achievedCerts':[1,7]}",
       "きなこにごはんをあげました（パン）", "パン 1個(-1)　総回数:0　\n入手賞状: 一等、不明7　"},
      {"BathSelf", "'count':3", "きなこをお風呂にいれました（ただのお湯）", ""},
      {"StrokeOthers", "'targetIds':['a']", "あおのもちをなでました", ""},
      {"StrokeOthers", "'targetIds':['a','x']", "なでまわりしました",
       " なでたぽむる:あおのもち、誰か"},
      {"WorkComplete",
       "'workInfoId':1,'coop':true,'friend1':'a','rankUp':true,"
       "'changeValues':{'tolmi':[0,5,5],'workRank':{'workInfoId':1,'count':2}}",
       "そうじの協力バイトの給料を受けとりました",
       "所持T:5(+5)　ランク:2(+1)　\n同行者:あお、お助けぽむる"},
      {"TravelStart", "'travelInfoId':9", "不明9のおでかけに出かけました",
       "同行者:お助けぽむる、お助けぽむる"},
      {"TravelComplete", "'v2018':{'guestName':'ひげ','count':2}",
       "不明0のおでかけから帰ってきました", "ゲスト:ひげ 2回目"},
      {"PartyComplete", "'partyNameId':4,'friend1':'a','guestChangeValues':[{'guestId':1}]",
       "不明4を終了しました", "パートナー:あお、お助けぽむる\nゲスト:不明1"},
      {"MakeItemStart", "'recipeId':5", "不明5の製造を開始しました。", ""},
      {"BuyItem", "'shopItem':{'itemInfoId':3,'productName':'x'}", "Kマネーをトルミに両替しました",
       ""},
      {"HoldItem", "'holdItemId':1,'prevHoldItemId':2", "パンを取り置きしました",
       "かべの取り置きをキャンセルしました"},
      {"RefreshShop", "'shop':{'items':[{'itemInfoId':1},{},{'itemInfoId':2}]}",
       "ショップにアイテムが入荷されました", "入荷アイテム: パン、かべ"},
      {"OpenPresents",
       "'changeValues':{'items':{'1':[0,2,2]}}, 'details':[{'items':[[1,2]]},"
       "{'senderId':'a','items':[[30000,9]]},{'senderId':'x','travelGift':true},{'certInfoId':1}]",
       "アイテムなどを受け取りました",
       "\n運営からの送付：パン×2(所持数:2個) \nあおの協力バイトのおだちん：9T "
       "\n名前不明からのおみやげ：\n一等のごほうび："},
      {"ActivateCode", "'code':{'giftName':'春','code':'AB','items':[[30000,5],[30016,1]]}",
       "「春」のプレゼントコードを使いました（AB)", "スペシャルスタンプ "},
      {"WishItem", "'wishItemId':2,'wishNum':1", "かべをほしいものに追加しました", ""},
      {"WishItem", "'wishItemId':1,'wishNum':1", "パンのほしい数を1個にしました", ""},
      {"WishItems", "'wishItemIds':{'1':3,'2':1}", "ほしいものリストに追加しました",
       "追加したほしいもの パン(3個), かべ"},
      {"LoginStamp", "'campaignId':8,'day':0", "「不明8」1日目のスタンプを押しました\n", ""},
      {"MuseumDonate", "'admin':true", "そざい博物館のボーナスを受け取りました", "総寄贈数\n\n"},
  };
  for (const auto& [type, fields, explanation, changes] : cases) {
    // Both arguments go in with one call, so a percent sign within the fields could not be taken
    // for a placeholder.
    Ref<History> entry =
        History::parse(json(QString("{'type':'History%1', %2}").arg(type, fields)));
    // The entry is dereferenced below, so a type that parse() does not know has to end the test
    // here.
    ASSERT_TRUE(entry) << type;
    EXPECT_EQ(HistoryTexts::explain(*entry), explanation);
    EXPECT_EQ(HistoryTexts::changeValuesText(*entry), changes);
  }
}

}  // namespace
