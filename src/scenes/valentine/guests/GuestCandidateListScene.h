#pragma once

#include "scenes/valentine/guests/SelectValentineGuestScene.h"

/// The valentine guests with their chances of coming to that room.
class GuestCandidateListScene : public SelectValentineGuestScene {
 public:
  using SelectValentineGuestScene::SelectValentineGuestScene;

 protected:
  void initialize() override;
  QString createTitle() const override { return "ゲスト出現率"; }
  QString createButtonText(const V2018GuestInfo& guest) const override { return chanceOf(guest); }
  void refreshInfoView(const V2018GuestInfo& guest, bool notFound) override;
};
