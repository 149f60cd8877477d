#pragma once

#include "model/ItemAndWeight.h"
#include "service/AbstractService.h"

/// The Valentine's event.
class Valentine2018Service : public AbstractService {
 public:
  QString name() const override { return "valentine2018"; }

  bool isDuring() const { return false; }  // To come.
  /// The souvenirs of the event's outing at the player's level, once the event's data have loaded.
  std::optional<std::vector<ItemAndWeight>> levelGifts;  // To come.
};
