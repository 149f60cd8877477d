/*
 * Counts how many bounds a weight exceeds, and draws that rank, 1 to 12, as whole and half
 * magnifiers.
 */
#include "ui/status/FindabilityComponent.h"

#include "platform/art/Art.h"
#include "zel/display/Layouter.h"

void FindabilityComponent::setUp() {
  MSprite::setUp();
  refresh(firstWeight_);
}

void FindabilityComponent::refresh(double weight) {
  // A weight above each of these is half a magnifier more.
  constexpr double Party[] = {2.5, 5, 7.5, 10, 12.5, 15, 17.5, 20, 22.5, 25, 27.5};
  constexpr double Outing[] = {1, 2, 3, 4, 5, 7, 9, 12, 16, 20, 25};
  // An outing weight of 4.5 exceeds four bounds and so has rank 5: two magnifiers and a half. A
  // weight equal to a bound doesn't exceed it.
  int rank = 1 + int(std::ranges::count_if(isParty ? Party : Outing,
                                           [=](double bound) { return weight > bound; }));
  removeAllChildren();
  for (int place = 0; 2 * place < rank; ++place) {
    QString glass = rank >= 2 * place + 2 ? "LupeIcon" : "HalfLupeIcon";
    // From rank 11 on there are six, which stand closer together.
    $(Art::make("ui/status.svg#" + glass))
        .name(glass)
        .x((rank >= 11 ? 35 : 42) * place)
        .addTo(this);
  }
}
