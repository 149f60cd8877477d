/*
 * Fills in the player's daily limit and rate as the window is set up, and beside them what a
 * running campaign adds. It then drops in and leaves by its close button.
 */
#include "scenes/kingbonus/ExplainNadeBonusWindow.h"

#include "model/Master.h"
#include "model/player/UserData.h"
#include "scenes/kingbonus/DropLayer.h"
#include "util/DisplayStringUtil.h"

Future<> ExplainNadeBonusWindow::show(const Ref<Container>& container, double offsetX) {
  auto window = make<ExplainNadeBonusWindow>();
  return DropLayer::open(container, window, {.offsetX = offsetX, .fromY = -482})
      ->closeOn(*window->btnClose);
}

void ExplainNadeBonusWindow::setUp() {
  View::setUp();
  tfLimit->setText(QString::number(UserData::viewer()->strokeMileDailyLimit()) + " マイル");
  tfRate->setText(QString::number(UserData::viewer()->strokeMileRate()) + " %");
  Ref<StrokeMileCampaign> campaign = Master::currentStrokeMileCampaign();
  // Without a campaign all four parts vanish, and the return below keeps the null from being read.
  for (auto* part : {&tfAddLimit, &tfAddRate, &tfEndDate, &tfCamaign})
    (*part)->setVisible(bool(campaign));
  if (!campaign) return;
  tfAddLimit->setText(QString("(+%1)").arg(campaign->strokeMileDailyLimit));
  // Only %1 is replaced and the last % stays, so a rate of 5 reads (+5%).
  tfAddRate->setText(QString("(+%1%)").arg(campaign->strokeMileRate));
  tfEndDate->setText(DisplayStringUtil::date_MDYHMM(campaign->period.end) + "まで");
}
