/*
 * Follows a player through campaigns held together with another game, first a running one and then
 * one that has ended. Each campaign has a side for this game's own players and a side for those
 * who come from the other game and register their id from there. The id registered in the running
 * campaign is the one that the ended campaign still shows, so the two halves of the test can't be
 * swapped.
 */
#include "model/Master.h"
#include "platform/device/Device.h"
#include "scenes/collab/CollabCampaignListScene.h"
#include "scenes/collab/CollabTopScene.h"
#include "support/Detour.h"
#include "support/Journey.h"
#include "util/TransitSceneUtil.h"

namespace {

const Detour toCollabs("collab", [] { Director::pushScene(make<CollabCampaignListScene>()); });

struct CollabJourney : Journey {
  // Settles after each page, so that the next tap meets the button of the page beneath and not of
  // the one that is leaving.
  void back(int pages = 1) {
    for (int i = 0; i < pages; ++i) {
      tap("closeBtn");
      settle();
    }
  }
};

TEST_F(CollabJourney, BothKindsOfPlayersFindTheirRewards) {
  startAs("veteran");
  standIn.talkNonsense("banner.svg");
  TransitSceneUtil::transitCollabTopScene(Master::getCollabInfoById(2));
  see("バナー画像の取得に失敗しました");
  tap("OK");
  standIn.behave();
  pass(6s);

  push<CollabCampaignListScene>();
  picture("list");
  tap(nth(0, "btnBanner"));
  picture("top");
  tap("pomulUserButton");
  picture("own id");
  tap("copyBtn");
  EXPECT_EQ(Device::clipboard(), player.id());
  tap("downloadBtn");
  EXPECT_EQ(Device::lastAddress(), "http://127.0.0.1/cdn/makers.html?android#apps");
  tap("missionBtn");
  see("池のぬしに会う");
  EXPECT_FALSE(shows("mission_clear"));
  picture("own rewards");
  tap("cursorRight");
  tap("図鑑をすべてうめる");
  see("報酬");
  EXPECT_FALSE(shows("池のぬしに会う"));
  back();
  back(2);

  tap("つりぼりびよりから来たお客様はコチラ");
  tap("registerBtn");
  see("IDが入力されていません");
  tap("OK");
  tap("入力してください");
  type("funa-77");
  tap("btnOk");
  standIn.fail(500, "updateCollabUserId");
  tap("registerBtn");
  see("IDの登録に失敗しました。");
  tap("OK");
  standIn.behave();
  // The id isn't typed again: it has to survive the failed try.
  tap("registerBtn");
  see("IDは登録済みです。");
  picture("registered");
  EXPECT_EQ(player.text("collabUserIds.tsuribori"), "funa-77");
  tap("missionBtn");
  see("mission_clear");
  picture("other rewards");
  tap("工房レベルを8にする");
  see("金のさかな × 3");
  tap("OK");
  back(3);

  tap(nth(1, "btnBanner"));
  tap("pomulUserButton");
  see("報酬をメッセージにて送付済みです。");
  picture("ended");
  standIn.fail(500, "getCollabStatus");
  tap("missionBtn");
  see("達成状況の取得に失敗しました。");
  tap("OK");
  back();
  tap("collabAppButton");
  see("登録したID：funa-77");
  see("IDの登録は締め切りました。");
  picture("ended for the other game");
}

}  // namespace
