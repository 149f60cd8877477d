// The entries of `TransitSceneUtil` whose screens aren't built yet. Whoever brings a screen moves
// its entry into the feature's folder.

#include "async/Futures.h"
#include "model/FlagId.h"
#include "model/Master.h"
#include "model/UpdateValues.h"
#include "scenes/common/PlainPage.h"
#include "service/UserDataService.h"
#include "util/HandleFutureUtil.h"
#include "util/InitialNameHelper.h"
#include "util/TransitSceneUtil.h"
#include "zel/core/Director.h"

// To come: party rooms.

void TransitSceneUtil::transitPartyRoomScene(bool) {
  replaceByLoading(make<PlainPlace>("パーティールーム"), {}, Retries::Anew);
}

void TransitSceneUtil::transitPartyTopScene(const Ref<PartyEventInfo>&) {
  Director::replaceScene(make<PlainPlace>("パーティー"));
}

// To come: the editors.

void TransitSceneUtil::transitLayoutPartyRoomScene(const Ref<RoomSlot>&,
                                                   const std::optional<Equipments>&,
                                                   const std::optional<DecoLayout>&) {
  replaceByLoading(make<PlainPlace>("もようがえ"), {}, Retries::Anew);
}
