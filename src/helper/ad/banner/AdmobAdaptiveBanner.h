#pragma once

#include "helper/ad/banner/AdBanner.h"

class AdBannerView;
class AdLoad;

/// The network's banner. It asks for its ad as soon as it is made.
class AdmobAdaptiveBanner : public AdBanner {
 public:
  Future<> load() override;
  void show() override;
  void hide() override;
  std::optional<QRectF> adStageArea() const override;
  void dispose() override;

 protected:
  void setUp() override;

 private:
  Ref<AdBannerView> view_;  // null on a device without the network
  Ref<AdLoad> load_;
};
