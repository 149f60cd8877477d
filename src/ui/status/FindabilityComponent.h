#pragma once

#include "zel/display/MSprite.h"

/// Up to six magnifiers for how easily something is found: a souvenir, or with `isParty` what a
/// guest leaves.
class FindabilityComponent : public MSprite {
 public:
  explicit FindabilityComponent(double weight, bool isParty = false)
      : isParty(isParty), firstWeight_(weight) {}

  bool isParty;
  void refresh(double weight);

 protected:
  void setUp() override;

 private:
  double firstWeight_;
};
