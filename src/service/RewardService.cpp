/*
 * Asks the server for the reward of a video, then logs the Kmoney it brought and shows the amount
 * to the player.
 */
#include "service/RewardService.h"

#include "model/player/ChangeValues.h"
#include "service/analytics/Analytics.h"
#include "zel/util/Notice.h"

RewardService::Changes RewardService::getVideoReward(const QString& cause) {
  return changeOnce("getVideoReward", cause).apply([](const Ref<ChangeValues>& changes) {
    Analytics::logGetKmoney(changes->kmoney.add, "動画リワード");
    Notice::toast(QStringLiteral("%1Kマネー入手しました").arg(changes->kmoney.add), 6);
  });
}
