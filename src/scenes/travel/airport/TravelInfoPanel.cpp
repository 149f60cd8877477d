/*
 * Shows the costs, gains and gifts of one destination together with the buttons for going there,
 * and beside it a small panel for the valentine party. `fill` stores the destination and writes
 * all that depends on it, and it has to run before the gifts can be tapped, because `showGiftList`
 * reads the stored one. Both panels switch their touch areas through `setTouchable`, apart from
 * whether a button is enabled or visible.
 */
#include "scenes/travel/airport/TravelInfoPanel.h"

#include "helper/valentine/ValentineUtil.h"
#include "model/Master.h"
#include "scenes/shop/ShopTopScene.h"
#include "scenes/travel/airport/AirportRules.h"
#include "scenes/travel/airport/GiftComponent.h"
#include "scenes/travel/gift/GiftItemScene.h"
#include "scenes/valentine/guests/GuestCandidateListScene.h"
#include "ui/image/LoaderWrapperPool.h"
#include "util/TextFieldHelper.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"

TravelInfoPanel::TravelInfoPanel() : SlidingPanel(this) {}
TravelInfoPanel::~TravelInfoPanel() = default;

void TravelInfoPanel::setUp() {
  ViewOf::setUp();
  pool_ = make<LoaderWrapperPool>();
  gifts_ = giftPlace_->addChild(make<GiftComponent>());
  gifts_->sigTouch.add(this, &TravelInfoPanel::showGiftList);
  // This text stays the same, so `fill` only shows or hides it.
  ctfLimited_->setValue("今はおでかけできません");
}

void TravelInfoPanel::dispose() {
  // The pool that `fill` hands to the gift icons belongs to this panel, so it is disposed here,
  // ahead of the view.
  pool_->dispose();
  ViewOf::dispose();
}

void TravelInfoPanel::fill(const Ref<TravelInfo>& info) {
  info_ = info;
  tfName_->setSize(AirportRules::getFontSize(info->name));
  tfName_->setText(info->name);
  tfFatigue_->setText("-" + QString::number(info->subFatigue));
  tfMin_->setText(QString::number(info->travelMin) + "分");
  tfMile_->setText(QString::number(info->needMile));
  tfExp_->setText(QString::number(info->addTravelExp));
  gifts_->refreshIcons(info->calcGiftRate(), *pool_);

  // Miles and the free way exclude each other, while K money is offered in both cases. A closed
  // destination leaves the buttons in view but disabled, and the caption says why.
  bool isFree = UserData::viewer()->enableFreeTravel;
  btnGoByMile->setVisible(!isFree);
  btnGoFree->setVisible(isFree);
  TextFieldHelper::setTextInContainer(
      *btnGoByKMoney, QString::number(Master::versions()->kmoneyTravelCost) + "Kでおでかけ");
  bool canGo = AirportRules::isOpen(*info);
  for (TmButton* go : {btnGoByKMoney.get(), btnGoByMile.get(), btnGoFree.get()}) {
    go->setEnabled(canGo);
  }
  ctfLimited_->setVisible(!canGo);
  ctfDailyCount_->setValue(AirportRules::dailyCountText());
}

// The gifts are switched along with the buttons, or they could still be tapped while the rest of
// the panel is silent.
void TravelInfoPanel::setTouchable(bool touchable) {
  for (TmButton* button :
       {btnGoByKMoney.get(), btnGoByMile.get(), btnGoFree.get(), btnClose.get()}) {
    touchable ? button->refreshTouchArea() : button->removeTouchArea();
  }
  touchable ? gifts_->refreshTouchArea() : gifts_->removeTouchArea();
}

void TravelInfoPanel::showGiftList() {
  TravelInfo::Gifts gifts = info_->calcGiftRate();
  // With one gift or none there is nothing to compare, so no list opens.
  if (gifts.size() < 2) return;
  Director::pushScene(make<GiftItemScene>(
      std::move(gifts), ValentineUtil::nameWithLevel(*info_) + "で入手できるおみやげ"));
}

void ValentineEventMiniPanel::setUp() {
  ViewOf::setUp();
  btnGuest_->sigTouch.add(this, [] {
    ValentineUtil::openWhenLoaded([] {
      // The party's status is read inside the callback, after the loading, and not at the moment
      // of the tap.
      Director::pushScene(make<GuestCandidateListScene>(ValentineUtil::partyRoomStatus()));
    });
  });
  btnRoom_->sigTouch.add(this, [] {
    *ShopTopScene::fromShopTopScene = false;
    TransitSceneUtil::transitValentinePartyRoomTop(/*fromAirport=*/true);
  });
}

void ValentineEventMiniPanel::setTouchable(bool touchable) {
  for (TmButton* button : {btnGuest_.get(), btnRoom_.get()}) {
    touchable ? button->refreshTouchArea() : button->removeTouchArea();
  }
}
