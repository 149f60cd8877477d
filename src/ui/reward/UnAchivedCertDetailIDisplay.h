#pragma once

#include "model/reward/CertInfo.h"
#include "ui/reward/BonusItemDetailDisplay.h"

/// A certificate that the player has yet to win: what it takes, until when, and its reward. Add it
/// to the top layer.
class UnAchivedCertDetailIDisplay : public BonusItemDetailDisplay {
 public:
  explicit UnAchivedCertDetailIDisplay(const Ref<CertInfo>& cert);
  ~UnAchivedCertDetailIDisplay() override;

 protected:
  void setUp() override;
  void showBonus(const Items& items) override;
  void deactivate(bool withBg = true) override;
  void activate() override;

 private:
  void showDeadline();
  void showNeededItems();
  void showBeginnerBoard();

  Ref<CertInfo> cert_;
  Ref<TmButton> btnDetail_;
};
