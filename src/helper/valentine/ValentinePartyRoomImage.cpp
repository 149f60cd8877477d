#include "helper/valentine/ValentinePartyRoomImage.h"

#include <QJsonArray>

#include "async/Futures.h"
#include "helper/valentine/ValentineUtil.h"
#include "platform/base/App.h"
#include "platform/display/Bitmap.h"
#include "platform/display/Pixels.h"
#include "scenes/room/RoomLoadingUtil.h"

namespace {

/// The place for the picture of one state of the room. A drawing goes to the one that was there
/// when it began, so a late one finds a place at which nobody looks any more.
struct PartyRoomFrame : Object {
  QJsonArray room;
  Ref<Pixels> pixels;
  Ref<RoomLoadingUtil> painter;  // at work
  Future<> painted;
};

Ref<PartyRoomFrame> partyRoomFrame() {
  static auto* kept = new PerPlayer<Ref<PartyRoomFrame>>;
  Ref<PartyRoomFrame>& frame = **kept;
  QJsonArray room{Json::write(ValentineUtil::partyRoomEquipments()),
                  Json::write(ValentineUtil::partyRoomDecoLayout())};
  if (!frame || frame->room != room) {
    frame = make<PartyRoomFrame>();
    frame->room = room;
  }
  return frame;
}

}  // namespace

Future<Ref<Bitmap>> ValentinePartyRoomImage::getImage() {
  if (!$v2018().data()) {
    return Futures::error<Ref<Bitmap>>({Error::Kind::Data, "there is no party room"});
  }
  Ref<PartyRoomFrame> frame = partyRoomFrame();
  auto show = [frame] { return make<Bitmap>(frame->pixels); };
  if (frame->pixels) return Futures::success(show());
  if (!frame->painter) {
    frame->painter = make<RoomLoadingUtil>(ValentineUtil::partyRoomEquipments(),
                                           ValentineUtil::partyRoomDecoLayout());
    auto rest = [frame] { frame->painter = nullptr; };
    frame->painted = frame->painter->createImage(/*withoutChara=*/true)
                         .then(app(), rest, rest)
                         .chain(app(), [frame](const Ref<Bitmap>& picture) {
                           frame->pixels = picture->pixels();
                         });
  }
  return frame->painted.chain(app(), show);
}
