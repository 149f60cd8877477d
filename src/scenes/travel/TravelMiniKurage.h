#pragma once

#include "async/Future.h"
#include "ui/ad/MiniKurage.h"

class Tween;

/// A small jellyfish that slides in at the edge of the screen, and says in a balloon what a video
/// would bring. It doesn't drift.
class TravelMiniKurage : public MiniKurage {
 public:
  TravelMiniKurage() : MiniKurage(0, 0) {}

  /// Its balloon shows when it has arrived.
  void slideIn(QPointF from, double toX);
  /// Completes when it has left its parent.
  Future<> slideOut(double toX);
  void setFukidashiVisile(bool visible);

 private:
  Ref<Tween> slide_;
};

/// At the airport: an outing for nothing.
class FreeTravelMiniKurage : public TravelMiniKurage {
 protected:
  QString viewName(bool) const override { return "FreeTravelMiniKurageLeft"; }
};

/// After an outing: other souvenirs to choose from.
class ShuffleMiniKurage : public TravelMiniKurage {
 protected:
  QString viewName(bool) const override { return "ShuffleGiftMiniKurageLeft"; }
};
