/*
 * Holds what the outing screens share: a room with its characters, a layer for balloons, and the
 * script runtime that acts on them. A derived scene calls createRoomContainer first, since
 * createChara and most of the getters use what it makes.
 */
#include "scenes/travel/TravelStage.h"

#include "model/player/UserData.h"
#include "scenes/room/Chara.h"
#include "scenes/room/CharaSoundObserver.h"
#include "scenes/room/TravelRoomContainer.h"
#include "script/ScriptRuntime.h"
#include "script/TargetSelector.h"
#include "zel/display/LayoutConst.h"
#include "zel/display/MovieClipObserver.h"

TravelStage::TravelStage() = default;
TravelStage::~TravelStage() = default;

void TravelStage::createRoomContainer() {
  room = addChild(make<TravelRoomContainer>());
  room->setScale(LayoutConst::ROOM_OBJECT_SCALE);
  fukidashiLayer = addChild(make<Container>());
  clipObserver_ = make<MovieClipObserver>();
  scriptRuntime = make<ScriptRuntime>(this);
  addActor(scriptRuntime);
  addActor(clipObserver_);
}

Ref<Chara> TravelStage::createChara(const Ref<Loader>& clothes, int id, QPointF place,
                                    const Ref<UserData>& owner) {
  auto chara = make<Chara>(clothes, /*notPomul=*/false, owner);
  chara->id = id;
  chara->soundObserver = make<CharaSoundObserver>();
  addActor(chara->soundObserver);
  // Id 0 goes in as the room's main character, and other ids as additional ones. pomul() reads the
  // room's main character, so 0 has to be created before a script needs that fallback.
  id == 0 ? room->addChara(chara, place.x(), place.y())
          : room->addAdditionalChara(chara, place.x(), place.y());
  return chara;
}

void TravelStage::finalize() {
  // The scene may end before createRoomContainer has run, and then both are still null.
  if (scriptRuntime) scriptRuntime->dispose();
  if (room) room->dispose();
}

Ref<RoomContainerBase> TravelStage::roomContainer() const {
  return room;
}

Ref<MovieClipObserver> TravelStage::movieClipObserver() const {
  return clipObserver_;
}

Ref<CharaSoundObserver> TravelStage::charaSoundObserver() const {
  // When the script has no target, or the target has no sound observer, the sounds go to the main
  // character's.
  Ref<Chara> target = scriptRuntime->targetSelector->target();
  return target && target->soundObserver ? target->soundObserver : pomul()->soundObserver;
}

Ref<Chara> TravelStage::pomul() const {
  return room->chara;
}
