#pragma once

#include "zel/core/Scene.h"

/// Explains that K-money can be earned on the offerwall, and leads there. Push it; it closes when
/// the player is back from the browser.
class AboutTapjoyScene : public Scene {
 public:
  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override;

 private:
  void close();

  bool isClosed_ = false;
};
