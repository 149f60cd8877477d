#include <set>

#include "platform/device/Device.h"
#include "scenes/anniv10th/Anniv10thRoomImageLoader.h"
#include "scenes/anniv10th/Anniv10thRoomImageViewer.h"
#include "scenes/anniv10th/Anniv10thTopScene.h"
#include "support/Detour.h"
#include "support/Journey.h"
#include "zel/sound/XSoundManager.h"

namespace {

const Detour toAnniversary("anniv10th", [] { Director::pushScene(make<Anniv10thTopScene>()); });

struct Anniv10thJourney : Journey {
  // Takes the front child of "top_anime", which must have one. The result is empty when that child
  // is no viewer, and the journey without photos relies on this.
  Ref<Container> strip() {
    const auto& inside = driver.get<Container>("top_anime")->children();
    return inside.front().as<Anniv10thRoomImageViewer>();
  }
  // The button must be gone first, or tapUntil would stop at one left from the talk before.
  void hearToItsEnd(const QString& button) {
    tap(button);
    seeNo("CloseButton");
    tapUntil("CloseButton");
  }
};

TEST_F(Anniv10thJourney, PhotosPassByToItsMusicAndTalksPlay) {
  standIn.talkNonsense("img/3.jpg");
  startAs("veteran", {.date = "2025-02-22 12:00"});
  // Read before the push, so that the screen's own music can be told from it.
  Ref<XSound> roomMusic = XSoundManager::currentBgm();
  push<Anniv10thTopScene>();
  picture("top");
  Ref<XSound> music = XSoundManager::currentBgm();
  EXPECT_NE(music, roomMusic);
  Ref<Node> first = strip()->childAt(0);
  double x = first->x();
  pass(1s);
  // The photo moves left, at about 48 units a second.
  EXPECT_NEAR(x - first->x(), 48, 2);
  // Once through all of them: the broken one is dropped, and the strip goes on.
  until([] { return Anniv10thRoomImageLoader::avaiableImageNums() == 11; }, 120s);
  pass(12s);
  // Photos still reach past 1200 on the right while no more than five are held, so new ones come
  // in and old ones go.
  EXPECT_GT(strip()->children().back()->bounds().right(), 1200);
  EXPECT_LE(strip()->numChildren(), 5);

  tap("btnShowWin");
  picture("menu");
  tap("btnTalk");
  see("2月23日 5時以降に見れます");
  EXPECT_FALSE(canTap("btnMessage6"));
  picture("talks");
  tap("btnMessage4");
  see("ただよってみたよ");
  picture("the jellyfish's talk");
  tapUntil("CloseButton");
  EXPECT_EQ(XSoundManager::currentBgm(), music);
  tap("CloseButton");
  tap("btnClose");
  tap("btnOiwaiMessage");
  picture("good wishes");
  for (int n = 1; n <= 4; ++n) hearToItsEnd("btnOiwai" + QString::number(n));
  tap("CloseButton");
  tap("btnShowWin");
  tap("btnTalk");
  // 4 was heard above and 6 is still locked at this date.
  for (int n : {1, 2, 3, 5}) hearToItsEnd("btnMessage" + QString::number(n));
}

TEST_F(Anniv10thJourney, WithoutPhotosItStillOpensItsWindowsAndSellsItsPacks) {
  standIn.fail(404, "10th_room.txt");
  standIn.fail(500, "getProducts");
  startAs("veteran", {.date = "2025-02-25 12:00"});
  push<Anniv10thTopScene>();
  picture("without photos");
  EXPECT_FALSE(strip());
  tap("btnShowWin");
  for (QString button : {"btnYokoku", "btnBeginner", "btnComeback", "btnHashtag", "btnGoods"}) {
    tap(button);
    picture(button);
    tap("CloseButton");
  }
  tap("btnTimeline");
  tap("btnInterview");
  EXPECT_TRUE(Device::lastAddress().endsWith("/10thanniversary/interview.html"));
  tap("CloseButton");

  standIn.behave();
  standIn.slow(5, "getProducts");
  tap("btnPurchase");
  tap("btnBeginner");
  // Six seconds outlast the five of the delay, so the answer has come by the time the price is
  // looked for.
  pass(6s);
  EXPECT_FALSE(shows("480円")) << "the packs came while another window was open";
  tap("CloseButton");
  tap("btnPurchase");
  see("480円");
  qint64 kmoney = player.number("kmoney");
  tap("btnBuyBronze");
  tap("購入する");
  tapUntil("購入しました");
  tap("OK");
  see("購入済み");
  EXPECT_EQ(player.number("kmoney"), kmoney + 400);
  picture("packs");
  EXPECT_TRUE(canTap("btnBuySilver") && !canTap("btnBuyBronze"));

  tap("CloseButton");
  // From noon on 25 February this leads to noon on 3 March.
  skip(6 * 24h);
  tap("btnPurchase");
  see("販売期間外");
  EXPECT_FALSE(canTap("btnBuySilver"));
  picture("after the sale");
}

TEST(Anniv10thPhotos, AreChosenFromTheRangeWithoutAList) {
  auto chosen = [](const char* range) {
    // No value means that the range was refused, an empty set that it holds no number. The set
    // also drops duplicates, so a size of 20 means 20 different numbers.
    auto numbers = Anniv10thRoomImageLoader::chooseNumbers(range);
    return numbers ? std::optional(std::set(numbers->begin(), numbers->end())) : std::nullopt;
  };
  // The upper end is left out: "3-8" gives 3 to 7. A range that runs backwards is valid but empty,
  // and a huge one yields 20 numbers.
  EXPECT_EQ(chosen("3-8"), (std::set{3, 4, 5, 6, 7}));
  EXPECT_EQ(chosen("9-3"), std::set<int>());
  EXPECT_EQ(chosen("0-999999999")->size(), 20u);
  for (const char* wrong : {"0-5\n", " 0-5", "0-99999999999"}) EXPECT_FALSE(chosen(wrong)) << wrong;
}

}  // namespace
