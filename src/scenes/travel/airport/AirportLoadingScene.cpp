/*
 * Loads the clothes the player's creature wears, and the party room's picture while that event is
 * on, then replaces itself with the airport scene and hands it the clothes. Broken clothes give
 * way to an error picture. Once loading has been given up, ignore_ stops a late completion from
 * opening the airport after all.
 */
#include "scenes/travel/airport/AirportLoadingScene.h"

#include "async/Futures.h"
#include "helper/valentine/ValentinePartyRoomImage.h"
#include "helper/valentine/ValentineUtil.h"
#include "model/itemInfo/equipment/ItemInfoClothes.h"
#include "model/player/UserData.h"
#include "platform/display/Bitmap.h"
#include "scenes/room/ErrorPicture.h"
#include "scenes/travel/airport/AirPortScene.h"
#include "service/LoaderService.h"
#include "ui/GlobalTab.h"
#include "zel/core/Director.h"

AnyFuture AirportLoadingScene::load() {
  sigMAXRetry.add(this, [this] {
    ignore_ = true;
    tellGivingUp();
  });
  const Equipments& worn = UserData::viewer()->equipments;
  clothes_ = $loader().createLoader(worn.clothes());
  std::vector<AnyFuture> parts{
      brokenFiles_.orElse(this, createFuture(clothes_, "きせかえ"), worn.clothesId,
                          [this] { clothes_ = ErrorPicture::creature(); })};
  if (ValentineUtil::isInperiod()) {
    parts.push_back(FutureCreator::decoration(ValentinePartyRoomImage::getImage()));
  }
  return Futures::parallel(parts);
}

void AirportLoadingScene::onCompleteLoad() {
  if (ignore_) return;
  Director::replaceScene(make<AirPortScene>(), ValueMap{{"clothes", clothes_}});
  GlobalTab::instance().setEnable(true);
}
