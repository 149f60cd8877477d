#pragma once

#include "model/itemInfo/ItemInfoRecipe.h"
#include "scenes/atelier/modes/AtelierMode.h"
#include "util/waiting/LoadingIcon.h"
#include "util/waiting/WaitSwitch.h"

/// A call to the server, for which the player waits while something goes on at the pot. He can't
/// leave meanwhile. A failed call ends the screen, unless another device has begun or ended a
/// making: then that shows.
class PotMode : public AtelierMode {
 public:
  bool isBusy() const override { return true; }

 protected:
  using AtelierMode::AtelierMode;
  void exitMode() override;

  /// The keeper says his line for so many seconds.
  void begin(const QString& line, double seconds);
  /// Completes when both have. When the call fails, `onFailure` follows once both have settled.
  Future<> waitForBoth(const AnyFuture& call, const AnyFuture& animation);
  virtual void onFailure(const Error& ofCall);

  /// A bare picture of the item, between the back and the front of the pot.
  Ref<Node> addPotIcon(const Ref<ItemInfo>& info, QPointF place);
  /// In the time of frames.
  Future<> wait(double seconds);

 private:
  WaitSwitch<LoadingIcon> loadingIcon_;
};
