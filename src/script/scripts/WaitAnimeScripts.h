#pragma once

#include "async/Future.h"
#include "model/PerRun.h"
#include "script/Script.h"

class Guest;
class UserData;

/// What the creature does when it is left alone, one script after the other. It asks for what the
/// tutorial wants next, or shows what it lacks; when all is well, it has the more pastimes the
/// older it is.
class WaitAnimeScripts {
 public:
  WaitAnimeScripts() = delete;

  static Future<Ref<Script>> load();
  static QString choose();
  /// One that is listed twice is twice as likely.
  static QStringList candidates(int level, bool isNewFormat);

  /// Seldom the same one twice in a row.
  static Future<Ref<Script>> loadGuestCharaRoomScript(const Guest& guest);
  static inline PerRun<QString> lastChoiceScript;  // each guest's room begins by clearing it

  // For other players' rooms, too.

  /// The talk that comes with something in that player's room; empty when there is none to give.
  static QString takeSpecialScript(const UserData& owner);
  static QString drawFrom(const QStringList& names);
  static QString packaged(const QString& name) { return "app:/script/wait/" + name + ".tlk"; }
};
