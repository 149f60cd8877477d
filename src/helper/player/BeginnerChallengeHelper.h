#pragma once

#include <array>

#include "model/player/FlagId.h"
#include "model/player/UserData.h"

/// The nine challenges of the beginners' board, counted from 0. The server says when one is done;
/// the game stamps it once it has shown that.
class BeginnerChallengeHelper {
 public:
  BeginnerChallengeHelper() = delete;

  static constexpr int Count = 9;
  static constexpr int AllDoneCertId = 120;  // the certificate for all of them
  using Stamps = std::array<bool, Count>;

  static int stampFlag(int index) { return FlagId::BEGINNER_CHALLENGE_STAMPED1 + index; }
  static Stamps stamps() {
    Stamps stamped{};
    for (int i = 0; i < Count; ++i) stamped[i] = has(stampFlag(i));
    return stamped;
  }
  static int stampedNum() { return static_cast<int>(std::ranges::count(stamps(), true)); }
  static bool allStamped() { return stampedNum() == Count; }

  /// Done and not stamped yet, in rising order.
  static std::vector<int> getNeedStampIndexes() {
    std::vector<int> due;
    for (int i = 0; i < Count; ++i) {
      if (has(FlagId::DONE_BEGINNER_CHALLENGE1 + i) && !has(stampFlag(i))) due.push_back(i);
    }
    return due;
  }

 private:
  static bool has(int flag) { return UserData::viewer()->flags.get(flag); }
};
