#pragma once

#include "model/ContentPath.h"
#include "model/guest/Guest.h"

/// Where the talks of the parties' guests lie on the content server. A path is empty for a guest
/// whose name can't be part of one.
class GuestScripts {
 public:
  GuestScripts() = delete;

  static QString getFirstVistScriptPath(const Guest& guest) {
    return contentPath("/script/guest/first_visit/", guest.guestInfo()->charaSwf, ".tlk");
  }
  static QString getRoomInviteScriptPath(const Guest& guest) {
    return contentPath("/script/guest/room_invite/", guest.guestInfo()->charaSwf, ".tlk");
  }
  static QString getLevelupScriptPath(const GuestInfo& info, int level) {
    return contentPath("/script/guest/levelup/", info.charaSwf,
                       "_" + QString::number(level) + ".tlk");
  }

  /// The player looks back on a talk that he has had, and nothing of it counts again. It is the
  /// `ReplayGuard` that switches it.
  static inline PerProgram<bool> runFromMemoryScene = false;
};
