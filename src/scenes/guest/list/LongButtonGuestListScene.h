#pragma once

#include "model/guest/GuestRoomStatus.h"
#include "scenes/guest/list/GuestListBaseScene.h"

/// Eight guests a page, with their chances to come to a room. Those for whom it hasn't enough of
/// the event's theme are locked.
class LongButtonGuestListScene : public GuestListBaseScene {
 protected:
  LongButtonGuestListScene(Guests guests, Ref<GuestRoomStatus> status)
      : GuestListBaseScene(std::move(guests)), status_(std::move(status)) {}

  static constexpr double NO_RATE = -1;
  virtual double getVisitRate(const Guest&) const { return NO_RATE; }  // in percent

  Grid grid() const override { return {2, 4, {342, 100}, {280 + 32, 90 + 30}}; }
  Ref<GuestListButton> createButton() override;
  void refreshButton(GuestListButton& button, const Ref<Guest>& guest) override;

  const Ref<GuestRoomStatus> status_;
};
