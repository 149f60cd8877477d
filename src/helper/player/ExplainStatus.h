#pragma once

#include "model/player/ClientStatus.h"
#include "model/player/UserData.h"

/// When friends are explained to the player. The operator's creature is his first one.
class ExplainStatus {
 public:
  ExplainStatus() = delete;

  static bool noFriendWithoutTeki() {
    const auto& friends = UserData::viewer()->friendIds;
    return friends.empty() || (friends.size() == 1 && friends[0] == UserData::ID_TEKIPOMUL);
  }
  static bool needTekipomulTutorial() {
    const ClientStatus& status = ClientStatus::instance();
    const UserData& player = *UserData::viewer();
    return status.getFlag(ClientFlagId::DONE_EXPLAIN_NOTIFICATION) &&
           !status.getFlag(ClientFlagId::COMPLETE_TEKI_TUTORIAL) &&
           player.isFriend(UserData::ID_TEKIPOMUL) && player.level <= 5;
  }
};
