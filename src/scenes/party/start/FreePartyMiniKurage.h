#pragma once

#include "ui/ad/MiniKurage.h"

/// The jellyfish that floats in the party room while a party can be had for a video.
class FreePartyMiniKurage : public MiniKurage {
 public:
  using MiniKurage::MiniKurage;

  void setFukidashiVisile(bool visible) { find("fukidashi")->setVisible(visible); }

 protected:
  QString viewName(bool) const override { return "FreePartyMiniKurageLeft"; }
};
