#include "quorbi/rpc/AppDataAPI.h"
#include "quorbi/rpc/FacebookRpc.h"
#include "quorbi/rpc/InformationRpc.h"
#include "quorbi/rpc/JsonRpcTestRpc.h"
#include "quorbi/rpc/MixiRpc.h"
#include "quorbi/rpc/ScoreRpc.h"
#include "quorbi/rpc/TwitterRpc.h"
#include "support/LinkTest.h"
#include "support/World.h"

namespace {

using OtherServicesTest = LinkTest;

TEST_F(OtherServicesTest, PostsGoToLinkedAccounts) {
  wait(quorbi->connect());
  EXPECT_EQ(codeOf(quorbi->twitter->updateStatus("hello")), ErrorCode::INVALID_TWITTER_AUTH);
  EXPECT_EQ(codeOf(quorbi->facebook->publishMessage("hello", "a.png")),
            ErrorCode::INVALID_FACEBOOK_AUTH);
  EXPECT_EQ(codeOf(quorbi->mixi->postMixiVoice("hello")), ErrorCode::INVALID_MIXI_AUTH);
  // The requests did go out, so the errors above aren't raised before sending. A message with a
  // picture goes out as publishPhoto.
  EXPECT_EQ(standIn.seen("twitter updateStatus"), 1);
  EXPECT_EQ(standIn.seen("facebookGraph publishPhoto"), 1);
}

TEST_F(OtherServicesTest, Scores) {
  ScoreCategory jumps{.id = "jumps", .fixedPoint = 2}, falls{.id = "falls"};
  // Two decimal places are kept and the rest is cut off, not rounded: 12.345 becomes 1234.5 and
  // then 1234, or 12.34 when normalised. Without fixedPoint, -1.5 becomes -1, so the cut is
  // towards zero.
  EXPECT_EQ(jumps.toLongScore(12.345), 1234);
  EXPECT_EQ(jumps.normalizeScore(12.345), 12.34);
  EXPECT_EQ(falls.toLongScore(-1.5), -1);

  wait(quorbi->connect());
  auto& score = *quorbi->score;
  EXPECT_EQ(wait(score.putScore(jumps, 12.345))->score, 1234);
  // One value goes to both categories; for jumps, 20 is stored as 2000 and takes the place of
  // 1234.
  auto both = wait(score.putScores({jumps, falls}, 20));
  ASSERT_TRUE(both);
  EXPECT_EQ((*both)["falls"].rank, 1);
  EXPECT_EQ(wait(score.getScore("jumps"))->score, 2000);
  EXPECT_EQ(wait(score.listRanking("Tamvelo", "jumps", 0, 5))->size(), 1);

  EXPECT_EQ(wait(score.getSocialRanking(jumps))->categoryId, "jumps");
  // The kept ranking is returned whatever category is asked for; 601 seconds later the request is
  // made anew.
  EXPECT_EQ(wait(score.getSocialRanking(falls))->categoryId, "jumps") << "for ten minutes";
  driver.run(601);
  EXPECT_EQ(wait(score.getSocialRanking(falls))->ranks.size(), 1);
}

TEST_F(OtherServicesTest, NewsAreGoodForHalfAnHour) {
  auto news = wait(quorbi->information->listCachedPublicAppInfo(5));
  ASSERT_EQ(news->size(), 1);
  EXPECT_TRUE(news->at(0).publicDate.isValid());
  // From here on the server gives no news, so a success can only come from what was kept, even
  // after startGame(). Passing true goes round the kept copy and fails.
  standIn.fail(500, "information");
  driver.run(29 * 60);
  startGame();
  EXPECT_EQ(wait(quorbi->information->listCachedPublicAppInfo(5))->size(), 1);
  EXPECT_FALSE(wait(quorbi->information->listCachedPublicAppInfo(5, true)));
  // Now 31 minutes have passed, one more than the kept news are good for.
  driver.run(2 * 60);
  EXPECT_FALSE(wait(quorbi->information->listCachedPublicAppInfo(5)));
}

TEST_F(OtherServicesTest, TheStoreForData) {
  wait(quorbi->connect());
  // The length is given because the text would otherwise end at the zero byte, which has to
  // survive the round trip.
  QByteArray bytes("a\0b", 3);
  auto key = wait(quorbi->appData->postData(bytes, "save"));
  ASSERT_TRUE(key);
  // Posted without a name, this becomes the latest data and leaves "save" as it was.
  wait(quorbi->appData->postData("later"));
  EXPECT_EQ(*wait(quorbi->appData->getDataByKey(*key)), bytes);
  EXPECT_EQ(*wait(quorbi->appData->getDataByName("save")), bytes);
  EXPECT_EQ(*wait(quorbi->appData->getLatestData()), "later");
  EXPECT_EQ(*wait(quorbi->jsonRpcTest->add(2, 3)), 5);
}

}  // namespace
