#pragma once

#include "platform/base/Signal.h"

/// How the practice network behaves, which stands in for the advertising network wherever there is
/// none. A test says beforehand what becomes of the videos and interstitials that follow:
///
///     PracticeAds::setOutcome(PracticeAds::Outcome::Reward);
///     tap("btnWatch");
///     see("1Kマネー入手しました");
class PracticeAds {
 public:
  PracticeAds() = delete;

  enum class Outcome : unsigned char {
    ByHand,       // the panel counts down, and waits for `tapAt(placeOf("btnCloseAd"))`
    Reward,       // it gives the reward and closes by itself, within a second
    ClosedEarly,  // it closes by itself without the reward
    NoFill,       // the network has no ad
    Error,        // loading fails
    Silence,      // loading gets no answer, until another outcome is chosen
  };

  static void setOutcome(Outcome outcome);
  static Outcome outcome();
  static inline Signal<> sigChange;
};
