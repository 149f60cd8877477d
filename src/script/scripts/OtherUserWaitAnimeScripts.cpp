/*
 * Chooses what a visited creature does while idle: a tutorial step that is due, a gesture or
 * special script, or else one of ten walks.
 */
#include "script/scripts/OtherUserWaitAnimeScripts.h"

#include "helper/player/OwnerDataLocator.h"
#include "model/player/ClientStatus.h"
#include "script/ScriptLoader.h"
#include "script/scripts/WaitAnimeScripts.h"

Future<Ref<Script>> OtherUserWaitAnimeScripts::load() {
  return ScriptLoader::load(choose());
}

QString OtherUserWaitAnimeScripts::choose() {
  QStringList names{"walk_yoko1",   "walk_yoko2",   "walk_yoko3",   "walk_yoko4",   "walk_yoko5",
                    "walk_around1", "walk_around2", "walk_around3", "walk_around4", "walk_around5"};
  const Ref<UserData>& owner = OwnerDataLocator::get();
  if (!owner) return WaitAnimeScripts::drawFrom(names);

  // Stroke comes before present: the second is offered only once the flag of the first is set.
  if (owner->isTekipomul() && OwnerDataLocator::isFriend()) {
    const ClientStatus& status = ClientStatus::instance();
    if (!status.getFlag(ClientFlagId::DONE_FIRST_TEKI_STROKE)) {
      return WaitAnimeScripts::packaged("tutorial/teki_first_stroke");
    }
    if (!status.getFlag(ClientFlagId::DONE_FIRST_TEKI_PRESENT)) {
      return WaitAnimeScripts::packaged("tutorial/teki_first_present");
    }
  }
  // Each gesture goes in twice, so ten gesture entries stand beside the ten walks. This branch
  // returns before any special script is taken.
  if (owner->isKuragepomul()) {
    for (const char* name :
         {"look_around", "kurage_ojigi", "kurage_yorokobi", "kurage_komaru", "kurage_kobushi"}) {
      names << name << name;
    }
    return WaitAnimeScripts::drawFrom(names);
  }
  // An empty path means that nothing special is due.
  QString special = WaitAnimeScripts::takeSpecialScript(*owner);
  return special.isEmpty() ? WaitAnimeScripts::drawFrom(names) : special;
}
