#pragma once

#include "async/Futures.h"
#include "helper/valentine/ValentineUtil.h"
#include "scenes/room/RoomLoadingUtil.h"

/// A still picture of the player's party room, 498 × 372.
// To come: keeping it until the room changes.
class ValentinePartyRoomImage {
 public:
  ValentinePartyRoomImage() = delete;

  static Future<Ref<Bitmap>> getImage() {
    if (!$v2018().data()) {
      return Futures::error<Ref<Bitmap>>({Error::Kind::Data, "there is no party room"});
    }
    return make<RoomLoadingUtil>(ValentineUtil::partyRoomEquipments(),
                                 ValentineUtil::partyRoomDecoLayout())
        ->createImage(/*withoutChara=*/true);
  }
};
