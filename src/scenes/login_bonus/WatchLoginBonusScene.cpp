/*
 * Shows a login card as it stands, without stamping: the parts from `LoginCardScene` are placed at
 * once in their final size, with touch on from the start.
 */
#include "scenes/login_bonus/WatchLoginBonusScene.h"

#include "platform/art/Art.h"
#include "scenes/login_bonus/StampSheet.h"
#include "zel/core/Director.h"
#include "zel/display/Layouter.h"
#include "zel/ui/component/TmButton.h"

void WatchLoginBonusScene::initialize() {
  LoginCardScene::initialize();
  // The bounds are taken after scaling, so the period sits right below the small logo.
  QRectF logo = $(clips_.logo).scale(CornerScale).pos(Corner.x(), Corner.y()).addTo(this)->bounds();
  $(createPeriodLabel("SmallTextLoginLogoPeriod"))
      .pos(logo.center().x(), logo.bottom())
      .addTo(this);
  addChild(stampSheet_)->setEnableTouch(true);
  $(Art::make<TmButton>("common.svg#closeButton"))
      .name("btnClose")
      .scale(1.25)
      .pos(866, 2)
      .addTo(this)
      ->sigTouch.addOnce(this, [] { Director::popScene(); });
}
