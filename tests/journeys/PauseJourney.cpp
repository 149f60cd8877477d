/*
 * Lets a player dwell on a question or a panel for longer than half a minute, so that his next tap
 * also sets off an update of his record. What he chose with that tap must survive the update, in
 * the room, in the music and in the wish list.
 */
#include <QJsonArray>

#include "model/Master.h"
#include "platform/display/Pixels.h"
#include "scenes/home/MyRoomScene.h"
#include "scenes/home/care/MenuHelper.h"
#include "scenes/museum/MuseumScene.h"
#include "scenes/room/RoomBgmLocator.h"
#include "support/Habits.h"
#include "util/TransitSceneUtil.h"
#include "zel/sound/XSoundManager.h"

namespace {

/// He takes his time: after half a minute without a touch, the next one also brings his record up
/// to date.
struct PauseJourney : Habits {
  static constexpr int MusicBox = 2001, Seaside = 4001;

  /// "はい" after a long look.
  void agreeTo(int item) {
    rest();
    MenuHelper::preview(*home(), Master::getItemInfoById(item), false);
    see("変更しますか？");
    pass(2s);
    // 40 seconds are past the half minute, so the tap on "はい" starts the update as well. The
    // slowed answers then overlap with the storing of the choice.
    skip(40s);
    standIn.slow(0.2);
    tap("はい");
    pass(5s);
    standIn.behave();
    rest();
  }
};

TEST_F(PauseJourney, MusicThatHeListenedToForLongGoesOnOnceHeHasChosenIt) {
  startAs("veteran", {.with = "{'items': 'なみまのオルゴール×1'}"});
  agreeTo(MusicBox);
  EXPECT_EQ(player.number("equipments.cdId"), MusicBox);
  EXPECT_EQ(RoomBgmLocator::bgm()->name(), "nami");
  EXPECT_EQ(XSoundManager::currentBgm()->name(), "nami");
}

TEST_F(PauseJourney, AWallThatHeLookedAtForLongStaysOnceHeHasChosenIt) {
  startAs("veteran", {.with = "{'items': '海の見えるかべ×1'}"});
  agreeTo(Seaside);
  EXPECT_EQ(player.number("equipments.wallId"), Seaside);
  // One pixel of the wall stands for all of it.
  auto wall = [&] { return home()->roomContainer()->wallAndFloor->pixels()->pixel(700, 150); };
  const auto now = wall();
  // A restart builds the room from the stored record. The same colour before and after means that
  // the update had not put the old wall back on screen.
  restart();
  rest();
  EXPECT_EQ(now, wall()) << "it looked otherwise until the next start";
}

TEST_F(PauseJourney, AWishAfterAReadingOfThePanelIsHeard) {
  startAs("veteran", {.with = "{'level': 60, 'items': 'ガラスのかけら×2'}"});
  auto wishes = [this] { return player.field("wishItemIds").toArray().size(); };
  const auto before = wishes();
  goShopping();
  // Looks through up to ten cells for an item that can still be wished for.
  for (int slot = 0; slot < 10 && !canTap("btnAddWishlist"); ++slot) {
    tap("cell" + QString::number(slot));
    pass(1s);
  }
  skip(40s);
  tap("btnAddWishlist");
  pass(2s);
  EXPECT_EQ(wishes(), before + 1) << "in the shop";

  TransitSceneUtil::transitMuseumScene();
  reach<MuseumScene>();
  tap("btnToDonate");
  tap("cell0");
  see("btnAddWishlist");
  pass(1s);
  skip(40s);
  tap("btnAddWishlist");
  pass(1s);
  EXPECT_FALSE(canTap("btnDonate")) << "no question for the number in the museum";
}

}  // namespace
