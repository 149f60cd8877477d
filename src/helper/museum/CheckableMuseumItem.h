#pragma once

#include "helper/item/CheckableItem.h"
#include "model/museum/Museum.h"
#include "model/player/UserData.h"

/// An entry of the museum's grids: one piece that the player holds, or all that he has given of a
/// material.
class CheckableMuseumItem : public CheckableItem {
 public:
  /// Stands for the record of a material that he has never given. All entries share it.
  static const Ref<const MuseumDonation>& blankDonation() {
    static const auto* blank = new Ref<const MuseumDonation>(make<MuseumDonation>());
    return *blank;
  }

  Ref<const MuseumDonation> donation = blankDonation();
  /// As the player's record has it now.
  void readDonation() {
    Ref<const MuseumDonation> given = UserData::viewer()->getMuseumDonation(*itemInfo());
    donation = given ? given : blankDonation();
  }
};
