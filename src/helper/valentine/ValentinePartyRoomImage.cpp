#include "helper/valentine/ValentinePartyRoomImage.h"

#include "async/Futures.h"
#include "helper/valentine/ValentineUtil.h"
#include "platform/display/Bitmap.h"
#include "scenes/room/RoomLoadingUtil.h"

Future<Ref<Bitmap>> ValentinePartyRoomImage::getImage() {
  if (!$v2018().data()) {
    return Futures::error<Ref<Bitmap>>({Error::Kind::Data, "there is no party room"});
  }
  return make<RoomLoadingUtil>(ValentineUtil::partyRoomEquipments(),
                               ValentineUtil::partyRoomDecoLayout())
      ->createImage(/*withoutChara=*/true);
}
