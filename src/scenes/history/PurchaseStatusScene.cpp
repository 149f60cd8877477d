/*
 * Fills a screen with three K-money amounts and the state of ad hiding, taken from the viewing
 * player's record. They are read once, when the scene is initialized, so a later change of the
 * record doesn't show in a scene that is already open.
 */
#include "scenes/history/PurchaseStatusScene.h"

#include "model/player/UserData.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "util/DisplayStringUtil.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"

namespace {

struct PurchaseStatusSceneView : ViewOf<PurchaseStatusSceneView> {
  static constexpr auto File = "history/purchase_status.svg";
  Part<Text> tfFreeKmoney{this, "tfFreeKmoney"}, tfPurchaseKmoney{this, "tfPurchaseKmoney"},
      tfPremiumKmoney{this, "tfPremiumKmoney"}, tfHideAd{this, "tfHideAd"};
  Part<TmButton> closeBtn{this, "closeBtn"};
};

}  // namespace

void PurchaseStatusScene::initialize() {
  const UserData& player = *UserData::viewer();
  auto view = addChild(make<PurchaseStatusSceneView>());
  view->tfFreeKmoney->setText(QString::number(player.freeKmoney) + " Kマネー");
  view->tfPurchaseKmoney->setText(QString::number(player.purchasedKmoney) + " Kマネー");
  view->tfPremiumKmoney->setText(QString::number(player.premiumKmoney) + " Kマネー");
  // The expiry date is formatted only while isEnableHideAd holds; otherwise a fixed sentence takes
  // its place.
  view->tfHideAd->setText(player.isEnableHideAd()
                              ? DisplayStringUtil::date_YYYYMDHMM(player.hideAdExpire) + " まで"
                              : "現在、広告は表示されています");
  // Once only: a second touch would pop the scene below as well.
  view->closeBtn->sigTouch.addOnce(this, [] { Director::popScene(); });
}
