#pragma once

#include "zel/core/Scene.h"

/// The player's K-money by where it came from, and until when he is free of ads.
class PurchaseStatusScene : public Scene {
 protected:
  void initialize() override;
};
