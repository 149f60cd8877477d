/*
 * Settles what the creature does next while nobody looks after it. `choose` asks its sources in a
 * fixed order and takes the first that answers: the tutorial, a complaint, the special script, and
 * last a weighted draw from the pastimes. Guests' rooms go another way: they draw from the master
 * data and keep the last draw in `lastChoiceScript`, to avoid a repeat.
 */
#include "script/scripts/WaitAnimeScripts.h"

#include "helper/player/TutorialStatus.h"
#include "helper/player/UserDataStatusHelper.h"
#include "model/ContentPath.h"
#include "model/DebugConfig.h"
#include "model/Master.h"
#include "scenes/room/CharaRoomScene.h"
#include "scenes/room/Helper.h"
#include "script/PomulFeeling.h"
#include "script/ScriptLoader.h"
#include "zel/util/RandomUtil.h"

namespace {

const char* tutorialWish(const UserData& player) {
  switch (TutorialStatus::due()) {
    case TutorialStep::FirstBath:
      return "tutorial/first_want_bath";
    case TutorialStep::FirstStroke:
      return "tutorial/first_want_stroke";
    case TutorialStep::FirstWork:
      return "tutorial/first_want_work";
    case TutorialStep::FirstBuy:
      return "tutorial/first_want_shop";
    case TutorialStep::FirstEquip:
      return "tutorial/first_want_equip";
    case TutorialStep::FirstTravel:
      return "tutorial/first_want_travel";
    case TutorialStep::StartMake:
      return "tutorial/first_want_atelier";
    case TutorialStep::CompleteMake:
      // While the item is still being made there is nothing to ask for, and `choose` goes on to
      // the complaints.
      return player.makeItem.isEnd() ? "tutorial/first_want_complete_make" : nullptr;
    default:
      return nullptr;
  }
}

// The order is a ranking. Hungry and dirty together have a script of their own, so that pair is
// tested before dirt alone; a creature that is hungry and tired shows only its hunger. Its feeling
// counts once none of the three needs is there.
const char* complaint(const UserData& player) {
  using Status = UserDataStatusHelper;
  if (Status::isHungry(player)) {
    return Status::isDirty(player) ? "status/status_doyon" : "status/status_hungry";
  }
  if (Status::isDirty(player)) return "status/status_dirty";
  if (Status::isTired(player)) return "status/status_tired";
  switch (*PomulFeeling::current) {
    case PomulFeeling::CRY:
      return "status/status_cry";
    case PomulFeeling::OTIKOMI:
      return "status/status_otikomi";
    case PomulFeeling::NAYAMI:
      return "status/status_nayami";
    default:
      return nullptr;
  }
}

}  // namespace

Future<Ref<Script>> WaitAnimeScripts::load() {
  return ScriptLoader::load(choose());
}

QString WaitAnimeScripts::choose() {
  const UserData& player = *UserData::viewer();
  if (const char* name = tutorialWish(player)) return packaged(name);
  if (const char* name = complaint(player)) return packaged(name);
  if (QString special = takeSpecialScript(player); !special.isEmpty()) return special;
  Ref<CharaRoomScene> room = Helper::charaScene();
  // Without a room or a creature in it, the old format is assumed, and the stumbling scripts stay
  // in the draw.
  return drawFrom(candidates(player.level, room && room->pomul() && room->pomul()->isNewFormat));
}

QStringList WaitAnimeScripts::candidates(int level, bool isNewFormat) {
  // Enough to see how it passes before and behind the pieces.
  if (DebugConfig::isAdjustDecoItemPosition) return {"reading", "clean_around"};
  struct Pastime {
    int fromLevel;
    const char* name;
    int times = 1;
    bool stumbles = false;  // which isn't drawn in the new format
  };
  static constexpr Pastime All[] = {
      {1, "walk_yoko1"},
      {1, "walk_yoko2"},
      {1, "walk_yoko3"},
      {1, "walk_yoko4"},
      {1, "walk_yoko5"},
      {3, "walk_around1"},
      {3, "walk_around2"},
      {6, "walk_around3"},
      {6, "walk_around4"},
      {6, "walk_around5"},
      {9, "rest_sit", 2},
      {12, "reading", 2},
      {16, "shake_hip", 2},
      {20, "look_around", 2},
      {25, "clean_yoko", 2},
      {30, "clean_around", 2},
      {35, "stumble_cry", 2, true},
      {42, "uuum", 2},
      {50, "taiso1", 2},
      {70, "taiso2", 2},
      {90, "stumble_nocry", 2, true},
      {110, "taisou_combi", 2},
      {130, "tel", 2},
  };
  QStringList names;
  for (const Pastime& one : All) {
    // A level below 1 counts as 1, so the five walks are there for everyone and the list isn't
    // empty. At level 9 it holds ten walks once each and "rest_sit" twice: 12 entries, 2 of them
    // for sitting.
    if (std::max(level, 1) < one.fromLevel || (one.stumbles && isNewFormat)) continue;
    names.insert(names.size(), one.times, one.name);
  }
  return names;
}

Future<Ref<Script>> WaitAnimeScripts::loadGuestCharaRoomScript(const Guest& guest) {
  constexpr int MostDraws = 5;
  QString drawn;
  // The fifth draw is taken even if it repeats the last script. Without this bound, a guest who
  // has just one script would keep the loop running for ever.
  for (int draws = 0; draws < MostDraws; ++draws) {
    drawn = Master::getGuestRoomScript(guest);
    if (drawn.isEmpty() || drawn != *lastChoiceScript) break;
  }
  *lastChoiceScript = drawn;
  // It exists before the load starts, because it is also what the continuation is bound to. A
  // drawn name only lacks its ending, while the fallback needs the whole path from `packaged`.
  auto script = make<Script>();
  return ScriptLoader::load(drawn.isEmpty() ? packaged("walk_yoko1") : drawn + ".tlk", false,
                            script)
      .then(script.get(), [](const Ref<Script>& loaded) { loaded->isGuestScript = true; });
}

QString WaitAnimeScripts::takeSpecialScript(const UserData& owner) {
  QString name = UserDataStatusHelper::getSpecialScript(owner);
  // An empty name must stay empty: with the directory and the ending around it, `choose` would
  // take it for a script.
  return name.isEmpty() ? QString() : contentPath("/script/wait/", name, ".tlk");
}

QString WaitAnimeScripts::drawFrom(const QStringList& names) {
  return packaged(RandomUtil::oneOf(names));
}
