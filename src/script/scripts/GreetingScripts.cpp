/*
 * Picks one packaged greeting from the player's state and the local hour, and has `ScriptLoader`
 * load it.
 */
#include "script/scripts/GreetingScripts.h"

#include "helper/player/UserDataStatusHelper.h"
#include "script/ScriptLoader.h"
#include "zel/time/GameClock.h"

namespace {

// The order decides: the hour counts only when the creature is neither dirty, hungry nor tired.
// Hours 23 to 5 give "sleeping", 9 is still morning, 16 still daytime and 17 evening.
const char* greetingName(const UserData& user, int hour) {
  using Status = UserDataStatusHelper;
  if (Status::isDirty(user)) return Status::isHungry(user) ? "doyon" : "dirty";
  if (Status::isHungry(user)) return "hungry";
  if (Status::isTired(user)) return "tired";
  if (hour >= 23 || hour <= 5) return "sleeping";
  if (hour <= 9) return "greeting_ohayou";
  return hour <= 16 ? "greeting_konnitiwa" : "greeting_evening";
}

}  // namespace

Future<Ref<Script>> GreetingScripts::load(const UserData& user) {
  return ScriptLoader::load(choose(user, GameClock::now().toLocalTime().time().hour()));
}

QString GreetingScripts::choose(const UserData& user, int hour) {
  return QString("app:/script/greeting/%1.tlk").arg(greetingName(user, hour));
}
