#pragma once

#include "zel/core/Scene.h"

class AdBannerView;

/// Loads a banner at a given place, and marks in red where the game reckons that to be. Its
/// arithmetic goes to the developer log.
class TestAdScene : public Scene {
 public:
  /// The place in the device's pixels, the size in the ad network's units. The whole game moves
  /// sideways by `offset` meanwhile.
  TestAdScene(int x, int y, int width, int height, int offset);
  ~TestAdScene() override;

  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override;
  void finalize() override;

 private:
  void loadBanner();
  QRectF expectedPlace() const;

  const QPoint place_;
  const QSize size_;
  const int offset_;
  const double offsetBefore_;
  Ref<AdBannerView> adView_;
  Ref<Node> mark_;
};
