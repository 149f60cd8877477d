/*
 * Looks after the creature when a value in the player's record calls for it, by way of the
 * ordinary service calls. When there is no need, the methods return Futures::later() and call
 * nothing.
 */
#include "scenes/development/DebugUtil.h"

#include "async/Futures.h"
#include "model/Master.h"
#include "model/itemInfo/ItemInfoBath.h"
#include "model/itemInfo/ItemInfoFood.h"
#include "model/itemInfo/ItemInfoFushigi.h"
#include "platform/base/App.h"
#include "service/Services.h"
#include "service/UserDataService.h"
#include "ui/parts/Toast.h"

namespace {

// The toast is chained behind the call. The text is captured as a bare pointer, so pass a literal,
// which outlives the call.
template <class T>
Future<> toastAfter(const Future<T>& call, const char* text, int seconds = 3) {
  return call.chain(app(), [=] { Toast::show(text, seconds); });
}

}  // namespace

Future<> DebugUtil::eatIfHungry() {
  // At exactly 50 it still feeds.
  if (UserData::viewer()->hungry > 50) return Futures::later();
  return toastAfter($userData().eat(Master::getItemInfoById(0).as<ItemInfoFood>()),
                    "ごはんをあげました");
}

Future<> DebugUtil::bathIfDirty() {
  if (UserData::viewer()->clean > 50) return Futures::later();
  return toastAfter($userData().bath(Master::getItemInfoById(7000).as<ItemInfoBath>()),
                    "おふろにいれました");
}

Future<> DebugUtil::strokeIfEnable() {
  if (!UserData::viewer()->isStrokeable()) return Futures::later();
  return toastAfter($userData().stroke(), "なでました");
}

Future<> DebugUtil::genkiWaterIfTired() {
  constexpr int Water = ItemInfoFushigi::ID_GENKI_WATER;
  const UserData& player = *UserData::viewer();
  // Fatigue of 65 is enough, 64 isn't, and at least one water must be held.
  if (player.fatigue < 65 || player.getHaveItemNum(Water) < 1) return Futures::later();
  return toastAfter($userData().useFushigi(Master::getItemInfoById(Water).as<ItemInfoFushigi>()),
                    "疲れ回復", 5);
}
