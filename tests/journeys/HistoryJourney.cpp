/*
 * Plays through the paged history list and the visitor list by tapping named buttons and reading
 * the texts on the stage. Each test seeds a player with startAs before it opens a screen, as the
 * expected texts and page ranges depend on those entries. The taps build on one another, so a step
 * left out shifts the pages that later ones expect.
 */
#include "helper/player/OwnerDataLocator.h"
#include "model/player/UserData.h"
#include "scenes/history/HistoryScene.h"
#include "support/Journey.h"

namespace {

const std::vector<Flaw> EntriesUnderBars{{Flaw::SpillingText, "list"}};

struct HistoryJourney : Journey {
  void openHistory() {
    tap("btnEtc");
    // The entry may lie below the visible part of the menu. Settling first lets a drag come to
    // rest before canTap is asked again; after ten drags the tap below decides.
    for (int flings = 0; flings < 10 && !canTap("履歴"); ++flings) {
      settle();
      if (!canTap("履歴")) driver.drag({400, 540}, {400, 300}, 0.6);
    }
    tap("履歴");
    reach<HistoryScene>();
  }
};

TEST_F(HistoryJourney, PagesPastHiddenEntriesToTheEnd) {
  QStringList entries{"['-9d', 'SendPresent', {'targetId': 'ren'}]"};
  for (int i = 0; i < 45; ++i) entries << "['-2d', 'Hidden', {}]";
  entries
      << "['-2h', 'StrokeOthers', {'targetIds': ['yui', 'minato'], 'changeValues': {'tolmi': [500, 530, 30], 'friendPoint': [245, 260, 15], 'strokePower': [30, 27, -3], 'exp': [3, 5, 2], 'mile': [1, 2, 1]}}]"
      << "['-1h', 'BathSelf', {'count': 7}]";
  startAs("veteran", {.with = "{'hideAdExpire': '+3d', 'history': [" + entries.join(',') + "]}"});
  openHistory();
  see("所持T:530(+30)");
  see("みなと");
  picture("entries", EntriesUnderBars);
  EXPECT_FALSE(canTap("btnPrev"));

  standIn.fail(500, "history getHistories");
  tap("btnNext");
  see("データ取得に失敗しました。", 5s);
  tap("OK");
  standIn.behave();
  // The failed request must have left the page where it was, so the same button now fetches what
  // it couldn't before.
  tap("btnNext");
  see("れん");
  // 21 to 33 are thirteen entries: those twelve and the present to ren, which lies behind the 45
  // hidden ones.
  EXPECT_EQ(textOf("tfPage"), "21通 〜 33通");  // with the veteran's own twelve
  tap("btnNext");
  see("これ以上、データはありません");
  tap("OK");
  tap("btnPrev");
  see("所持T:530(+30)");

  tap("btnPurchaseStatus");
  see("2025/6/14 12:00 まで");
  EXPECT_EQ(textOf("tfFreeKmoney"), QString::number(player.number("freeKmoney")) + " Kマネー");
  picture("purchases");
  tap("closeBtn");
  see("所持T:530(+30)");
}

TEST_F(HistoryJourney, PagesThroughVisitors) {
  startAs("veteran");
  tap("btnFriend");
  tap("btnVisitorHistory");
  see("ひなた LV3");
  EXPECT_EQ(textOf("tfPage"), "1通 〜 10通");
  picture("visitors", EntriesUnderBars);
  tap("btnNext");
  see("11通 〜 12通");
  EXPECT_FALSE(canTap("btnNext"));
  see("MiniIconPresent");
  picture("last visitors");
  push<HistoryScene>();  // takes the list's place in the toolkit
  see("所持");
  Director::popScene();
  see("ひなた LV3");
  tap("btnNext");
  tap("こはる LV60");
  until([] { return OwnerDataLocator::get() && OwnerDataLocator::get()->id == "koharu"; });
}

}  // namespace
