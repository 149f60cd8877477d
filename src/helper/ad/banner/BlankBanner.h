#pragma once

#include "async/Futures.h"
#include "helper/ad/AdScreenUtil.h"
#include "helper/ad/banner/AdBanner.h"

/// An empty strip, for when no other banner can be had. It never fails.
class BlankBanner : public AdBanner {
 public:
  Future<> load() override { return Futures::success(); }
  void show() override { sigShow.dispatch(); }
  void hide() override {}
  std::optional<QRectF> adStageArea() const override {
    return AdScreenUtil::topStrip(AdScreenUtil::stripHeightDp());
  }
};
