#pragma once

#include "helper/item/CheckableItem.h"
#include "model/museum/Museum.h"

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
};
