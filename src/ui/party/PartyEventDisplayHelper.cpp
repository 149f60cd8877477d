/*
 * Turns a satisfaction grade into its icon.
 */
#include "ui/party/PartyEventDisplayHelper.h"

#include "model/DebugConfig.h"
#include "platform/art/Art.h"

Ref<Container> PartyEventDisplayHelper::createSatisfiedIcon(int satisfied) {
  if (satisfied >= 0 && satisfied <= 5) {
    // The grade ends the symbol's name: 3 gives "SatisfiedIcon3".
    return Art::make("party/satisfied.svg#SatisfiedIcon" + QString::number(satisfied));
  }
  if (DebugConfig::isDevelopment) {
    throw std::invalid_argument("illegal satisfied=" + std::to_string(satisfied));
  }
  // Empty rather than null, so a caller can add it unchecked.
  return make<Container>();
}
