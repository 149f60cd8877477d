/*
 * Holds the one chosen outcome and announces a change after storing it.
 */
#include "platform/ads/PracticeAds.h"

namespace {
PracticeAds::Outcome chosen = PracticeAds::Outcome::ByHand;
}

void PracticeAds::setOutcome(Outcome outcome) {
  chosen = outcome;
  sigChange.dispatch();
}
PracticeAds::Outcome PracticeAds::outcome() {
  return chosen;
}
