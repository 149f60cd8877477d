/*
 * Fills in the parts of the event page that are the same during the event and after it.
 */
#include "scenes/valentine/ValentineTopSceneView.h"

#include "helper/valentine/ValentineUtil.h"
#include "scenes/valentine/guests/SelectValentineGuestScene.h"
#include "scenes/valentine/level/ValentineLevelView.h"
#include "util/DisplayStringUtil.h"
#include "zel/core/Director.h"

void ValentineTopSceneView::fill() {
  // One second is taken off the end, so that an end at 00:00 on the 15th reads as 23:59 on the
  // 14th.
  tfPeriod->setText(DisplayStringUtil::date_YYYYMDHMM($v2018().startDate()) + " 〜 " +
                    DisplayStringUtil::date_MDHMM($v2018().endDate().addSecs(-1)));
  ValentineUtil::refreshValentineLevelView(*level->addChild(make<ValentineLevelView>()));
  tfFound->setText(
      QString("%1 / %2").arg(ValentineUtil::foundGuestNum()).arg(ValentineUtil::guestTotalNum()));
  btnZukan->sigTouch.add(this, [] {
    Director::pushScene(make<SelectValentineGuestScene>(ValentineUtil::partyRoomStatus()));
  });
}
