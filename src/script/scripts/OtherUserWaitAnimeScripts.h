#pragma once

#include "async/Future.h"
#include "script/Script.h"

/// What another player's creature does while it is visited. It never complains to a visitor.
class OtherUserWaitAnimeScripts {
 public:
  OtherUserWaitAnimeScripts() = delete;

  /// For the owner that `OwnerDataLocator` names.
  static Future<Ref<Script>> load();
  static QString choose();
};
