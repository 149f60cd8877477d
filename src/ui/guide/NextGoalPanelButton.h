#pragma once

#include "model/reward/CertInfo.h"
#include "zel/ui/component/TouchActorSprite.h"

/// The panel of the next goal as something to tap, with a clock for how long it has shown. The
/// clock stands still while the panel sleeps.
class NextGoalPanelButton : public TouchActorSprite {
 public:
  explicit NextGoalPanelButton(Ref<CertInfo> cert) : cert(std::move(cert)) {}

  const Ref<CertInfo> cert;

  /// Tells once when so many seconds have passed.
  void watch(double seconds);
  void resetTime() { setUpdateTime(0); }
  Signal<> sigPassedTime;

  void dispose() override;

 protected:
  void setUp() override;

 private:
  Ref<Node> display_;
};
