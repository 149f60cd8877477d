#pragma once

#include "scenes/cert/CertListScene.h"

/// Lists the first 50 of any certificates, achieved or not. Its data:
///
///     ValueMap{{"certs", ValueList(certs.begin(), certs.end())},   // at least one
///              {"title", "…"}, {"sub_title", "…"}, {"hide_kingpoint", true}}   // if wanted
class SpecificCertScene : public CertListScene {
 public:
  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override;
  void showList(int page, double scrollY) override;
};

/// The same for a window that waits to come back: the player can't leave by the navigation bar.
class SpecificCertNoGlobalTabScene : public SpecificCertScene {
 public:
  bool globalTabInvisible() const override { return true; }
};
