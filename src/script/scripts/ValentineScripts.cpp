/*
 * Leads from the last party's result to a script: a `count` of 1 goes by way of the guest's
 * `charaSwf` to his own file, any other count to the shared one.
 */
#include "script/scripts/ValentineScripts.h"

#include "async/Futures.h"
#include "model/ContentPath.h"
#include "script/ScriptLoader.h"
#include "service/Services.h"
#include "service/Valentine2018Service.h"

Future<Ref<Script>> ValentineScripts::loadGuestResultScript() {
  Ref<V2018TravelResult> result = $v2018().data() ? $v2018().data()->lastTravelResult : nullptr;
  // Null counts as success here, so a caller must test the script itself, not just for an error.
  if (!result) return Futures::success(Ref<Script>());
  return result->count == 1 ? loadGuestResultScriptByGuest(result->guestId)
                            : ScriptLoader::load("/script/vt2018/show_result_simple.tlk");
}

Future<Ref<Script>> ValentineScripts::loadGuestResultScriptByGuest(int guestId) {
  auto guest = $v2018().master() ? $v2018().master()->getGuestInfoById(guestId) : nullptr;
  // An unknown guest and absent master data both leave the path empty, and so end in the error.
  QString path = guest ? contentPath("/script/vt2018/", guest->charaSwf, ".tlk") : QString();
  if (!path.isEmpty()) return ScriptLoader::load(path);
  return Futures::error<Ref<Script>>({Error::Kind::Data, "ゲストが見つかりません"});
}
