/*
 * Lets the player watch a video to lower fatigue, or tells him when that is possible again. The
 * recovery is claimed at the reward, while its outcome is shown after the ad has closed; each way
 * without a recovery ends in null.
 */
#include "helper/ad/FatigueFreeRecoveryHelper.h"

#include "helper/ad/AdVideoUtil.h"
#include "model/player/ChangeValues.h"
#include "platform/base/App.h"
#include "service/UserDataService.h"
#include "ui/dialog/TamveloDialog.h"
#include "util/DisplayStringUtil.h"
#include "util/waiting/HandleFutureUtil.h"

namespace {

Ref<ChangeValues> noRecovery() {
  return nullptr;
}

void tellOfRecovery(const Ref<ChangeValues>& changes) {
  // The change is negative when fatigue falls, so -30 is shown as 30.
  TamveloDialog::showAlert("つかれ回復",
                           QStringLiteral("つかれが%1回復しました。").arg(-changes->fatigue.add));
}

}  // namespace

Future<Ref<ChangeValues>> FatigueFreeRecoveryHelper::freeRecovery() {
  const UserData& player = *UserData::viewer();
  if (!player.isAvailableFreeRecovery()) {
    QString until = DisplayStringUtil::date_MDHMM(player.availableFreeRecovery);
    return TamveloDialog::showAlert("利用できません",
                                    until + "まで、動画によるつかれ回復を利用できません。")
        .chain(app(), &noRecovery);
  }
  return AdVideoUtil::playIncentiveAd().chain(app(), [](const PlayResult& result) {
    if (!result.rewarded) return result.onCloseAd.chain(app(), &noRecovery);
    // The capture sends the claim right here, at the reward; the body runs only after the closing.
    return result.onCloseAd.chain(app(), [claim = $userData().freeRecovery()] {
      return HandleFutureUtil::syncNormal(claim)
          .then(app(), &tellOfRecovery)
          .recover(app(), &noRecovery);
    });
  });
}
