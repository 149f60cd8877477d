#pragma once

#include <cstdint>

/// Chooses the one popup that a loading screen leaves for the screen after it.
class PopupChoice {
 public:
  PopupChoice() = delete;

  enum class Kind : std::uint8_t {
    None,
    Fourkoma,  // today's comic strip
    ExplainUsingFriendPoint,
    AddFriend,
    PhotoBonus,
    FatigueRecovery,
    Ad,
    PackItem,
  };
  /// Where the loading screen leads to.
  enum class Destination : std::uint8_t { Home, Visit, VisitOnStrokeTour, Work, Travel, Other };

  /// Empties the queue and puts in the popup that fits, if any.
  static void fillQueue(Destination destination);
  static Kind choose(Destination destination);
};
