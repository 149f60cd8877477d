#pragma once

#include "zel/core/Scene.h"

/// The player chooses which of his rooms visitors see during the event.
class ValentineConfigScene : public Scene {
 public:
  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override;

 private:
  void decide(bool showValentineRoom);
};
