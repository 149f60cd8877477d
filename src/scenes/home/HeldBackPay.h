#pragma once

#include "model/player/UserData.h"

/// Sets the player's record back to the amounts from before a job, so that the creature's return
/// can count them up before his eyes. However that ends, `release` gives the record the server's
/// amounts again, with all that has changed meanwhile.
class HeldBackPay : public Object {
 public:
  /// Of a job whose changes have been applied, just now or some time ago.
  static void hold(const ChangeValues& pay);
  /// Does nothing when none is held.
  static void release();
  static bool isHeld();

 private:
  void note(const Ref<ChangeValues>& changes, const Ref<UserData>&);

  Ref<UserData> player_;
  int tolmi_ = 0, mile_ = 0, friendPoint_ = 0, fatigue_ = 0;  // the server's
};
