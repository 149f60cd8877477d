#include "lumcomponents/UI.h"
#include "scenes/message/FriendRequestMessageScene.h"
#include "scenes/recruit/RecruitHelper.h"
#include "scenes/recruit/SelectRecuritTypeScene.h"
#include "scenes/recruit/WatchPostedRecruitScene.h"
#include "scenes/recruit/WatchRecruitListScene.h"
#include "scenes/visit/OtherUserRoomScene.h"
#include "support/Detour.h"
#include "support/Habits.h"

namespace {

const Detour toBoard("board", [] { Director::pushScene(make<SelectRecuritTypeScene>()); });

struct RecruitJourney : Habits {
  void openBoard() {
    startAs("veteran");
    tap("btnFriend");
    tap("btnRecruit");
    reach<SelectRecuritTypeScene>();
  }
  QJsonValue ownNotice() { return player.call("tamvelo/recruit get"); }
};

TEST_F(RecruitJourney, PostsANoticeAndDeletesIt) {
  openBoard();
  picture("board");
  tap("btnPostRecruit");
  tap("bgBtnLevel");
  tap("自分のレベル±5以内");
  tap("bgBtnNum");
  tap("2人");
  tap("bgBtnPeriod");
  see("2日間");
  tap("btnReturn");
  see("bgBtnPeriod");
  // The list was closed with btnReturn and nothing chosen, so 2日間 was merely on offer and the
  // period stays as it was.
  EXPECT_EQ(textOf("tfPeriod"), "7日間");
  picture("wishes");
  tap("btnReturn");
  // The wishes must outlast their screen: after going back and in again, the chosen level range is
  // still shown.
  tap("btnPostRecruit");
  see("自分のレベル±5以内");
  tap("btnNext");
  see("messageText");
  tap("btnNext");
  see("メッセージが入力されていません。");
  tap("OK");
  // Ten characters, twenty times: a message of 200 characters that has to arrive uncut.
  QString message = QString("まいにちあそびます。").repeated(20);
  write("messageText", message);
  picture("message");
  tap("btnNext");
  see("投稿する");
  picture("confirm");
  standIn.fail(500, "recruit recruit");
  tap("btnNext");
  tap("OK");
  // A failed post leaves the confirmation open with the global tab still off, so the same btnNext
  // can be tapped again. The tab returns with the success.
  EXPECT_TRUE(Director::disableGlobalTab());
  standIn.behave();
  tap("btnNext");
  see("btnSelfPostedRecruit");
  EXPECT_FALSE(Director::disableGlobalTab());
  EXPECT_EQ(ownNotice()["message"], message);
  // The sample player's level less the 5 chosen above, so 35 rests on a level of 40.
  EXPECT_EQ(ownNotice()["_minLevel"], 35);

  tap("btnSelfPostedRecruit");
  see("あと2人");
  see("6/18 12:0");
  see("roomPicture");
  EXPECT_FALSE(shows("btnRequest"));
  pass(2s);
  picture("own notice");
  tap("btnDelete");
  tap("はい");
  tap("btnPostRecruit");
  EXPECT_FALSE(ownNotice().isObject());
  // With the notice gone the form no longer shows the ±5 chosen before, but ±10.
  see("自分のレベル±10以内");
}

TEST_F(RecruitJourney, AnswersANoticeAndIsAccepted) {
  openBoard();
  standIn.fail(500, "recruit find");
  tap("btnWatchRecruit");
  see("ぽむる友募集の取得に失敗しました");
  tap("OK");
  standIn.behave();
  // The failed search left the player on the board, which is why the same button works again.
  tap("btnWatchRecruit");
  see("みなと");
  see("見にい…");
  picture("notices", {{Flaw::SpillingText, "list1"}});
  tap("みなと");
  see("roomPicture");
  EXPECT_EQ(textOf("tfNademawari"), "1日2回ぐらい");
  picture("notice");
  tap("btnRequest");
  reach<FriendRequestMessageScene>();
  write("messageText", "なかよくしてください");
  standIn.fail(500, "message sendFriendRequest");
  tap("btnSend");
  tap("OK");
  see("ぽむる友申請の送信に失敗しました");
  standIn.behave();
  tap("btnSend");
  reach<WatchPostedRecruitScene>();
  settle();
  // A sent request leads back to the notice, where a second one can't be sent.
  EXPECT_FALSE(canTap("btnRequest"));
  UI::clear();  // as another screen with a list would
  tap("btnReturn");
  reach<WatchRecruitListScene>();
  tap("なでっこしませんか？");
  tap("btnGoRoom");
  EXPECT_TRUE(reach<OtherUserRoomScene>()->fromRecruit);

  // Nothing is tapped for the acceptance; the clock moves on so that minato can have answered.
  skip(2min);
  EXPECT_TRUE(player.call("tamvelo/userData getFriendIds").toArray().contains("minato"));
}

TEST(RecruitRules, AMessageKeepsTwoCarriageReturnsAndAllLineFeeds) {
  // The carriage returns after a and b stay, those after c and d go, and the four line feeds
  // remain.
  EXPECT_EQ(RecruitHelper::trimLineBreaks("a\rb\r\nc\r\nd\r\n\ne"), "a\rb\r\nc\nd\n\ne");
}

}  // namespace
