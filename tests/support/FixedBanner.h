#pragma once

#include "helper/ad/AdBannerManager.h"
#include "helper/ad/banner/AdBanner.h"

/// A banner of a given size that comes at once and in any scene, to see how screens make room. One
/// in the lower half of the stage counts as a banner at the bottom.
class FixedBanner : public AdBanner {
 public:
  explicit FixedBanner(const QRectF& area) : area_(area) {}

  /// In place of the one before.
  static void put(const QRectF& area) {
    AdBannerManager& banners = AdBannerManager::instance();
    if (banners.adAreaSize() != area) banners.hideCurrentBannerAndDispose();
    bool wasEnabled = std::exchange(AdBannerManager::ENABLE_AD, true);
    banners.showSpecificBanner(make<FixedBanner>(area));
    AdBannerManager::ENABLE_AD = wasEnabled;
  }
  static void remove() { AdBannerManager::instance().hideCurrentBannerAndDispose(); }

  Future<> load() override {
    Completer<> loaded;
    loaded.complete();
    return loaded.future();
  }
  void show() override { sigShow.dispatch(); }
  void hide() override {}
  std::optional<QRectF> adStageArea() const override { return area_; }
  bool isPlacedBottom() const override { return area_.y() > 320; }
  bool alwaysShow() const override { return true; }

 private:
  QRectF area_;
};
