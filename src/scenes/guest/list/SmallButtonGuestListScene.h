/*
 * Lays guests out in a grid of small buttons, which show the guest and whether he was found at the
 * event, but no visiting chance.
 */
#pragma once

#include "scenes/guest/list/GuestListBaseScene.h"
#include "scenes/guest/list/GuestListButton.h"

/// Twelve guests a page.
class SmallButtonGuestListScene : public GuestListBaseScene {
 protected:
  using GuestListBaseScene::GuestListBaseScene;

  Grid grid() const override { return {3, 4, {330, 119}, {194 + 16, 90 + 23}}; }
  Ref<GuestListButton> createButton() override { return make<SmallGuestButton>(); }
  void refreshButton(GuestListButton& button, const Ref<Guest>& guest) override {
    // The cast relies on createButton making this type.
    static_cast<SmallGuestButton&>(button).refreshView(guest, isFoundAtEvent(guest));
  }
};
