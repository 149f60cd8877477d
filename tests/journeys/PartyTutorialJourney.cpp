/*
 * Checks the alert that refuses an action during the tutorial: agreeing just closes it, while
 * skipping asks once more, can be tried again after a failed request and ends in a restart.
 */
#include "model/player/FlagId.h"
#include "scenes/title/BootLoadingScene.h"
#include "support/Journey.h"
#include "ui/party/AlertNotAllowBehaviorWin.h"
#include "ui/party/PartyEventDisplayHelper.h"
#include "zel/core/Director.h"

namespace {

struct PartyTutorialJourney : Journey {};

TEST_F(PartyTutorialJourney, ARefusalOffersToSkipIt) {
  startAs("novice");
  auto ear = make<Object>();
  QStringList heard;
  auto refuse = [&] {
    AlertNotAllowBehaviorWin::showAlert(
        "チュートリアルのあいだは、\nほかのアイテムはつくれません。")
        .then(ear.get(), [&] { heard << "ok"; }, [&] { heard << "skipped"; });
  };
  refuse();
  // The six satisfaction icons are there for the picture alone, from x = 342 to 342 + 48 × 5 =
  // 582.
  for (int grade = 0; grade <= 5; ++grade) {
    Director::topLayerSprite()
        ->addChild(PartyEventDisplayHelper::createSatisfiedIcon(grade))
        ->setPosition(342 + 48 * grade, 60);
  }
  picture("refusal");
  tap("btnOk");

  refuse();
  standIn.fail(503, "userData talk");
  tap("btnSkip");
  tap("スキップする");
  see("チュートリアルのスキップに失敗しました");
  standIn.behave();
  tap("OK");
  tap("btnSkip");
  tap("スキップする");
  see("チュートリアルをスキップしました。アプリを再起動します。");
  // Skipping was tried twice but is heard once: the failed attempt must not be reported.
  EXPECT_EQ(heard, (QStringList{"ok", "skipped"}));
  EXPECT_TRUE(player.hasFlag(FlagId::COMPLETE_PARTY_TUTORIAL));
  tap("OK");
  reach<BootLoadingScene>();
}

}  // namespace
