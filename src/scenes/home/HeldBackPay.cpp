/*
 * Lowers four amounts in the player's record by a job's gains while keeping the real ones in a
 * single held object. Changes that arrive in between update the kept amounts through note, and
 * release writes them back.
 */
#include "scenes/home/HeldBackPay.h"

namespace {

Ref<HeldBackPay>& heldPay() {
  static auto* held = new PerProgram<Ref<HeldBackPay>>;
  return *held;
}

}  // namespace

void HeldBackPay::hold(const ChangeValues& pay) {
  // An earlier hold must be undone first, or its lowered amounts would be copied as the real ones.
  release();
  HeldBackPay& held = *(heldPay() = make<HeldBackPay>());
  UserData& player = *(held.player_ = UserData::viewer());
  held.tolmi_ = player.tolmi;
  held.mile_ = player.mile;
  held.friendPoint_ = player.friendPoint;
  held.fatigue_ = player.fatigue;
  player.sigChangeValues.add(&held, &HeldBackPay::note);

  // He may have spent it by now.
  auto takeBack = [](int& amount, int gain) { amount = std::max(0, amount - gain); };
  // With 500 now and a gain of 120 the record shows 380. With only 50 left it shows 0, while
  // tolmi_ keeps the 50.
  takeBack(player.tolmi, pay.tolmi.add);
  takeBack(player.mile, pay.mile.current - pay.mile.prev);
  takeBack(player.friendPoint, pay.friendPoint.current - pay.friendPoint.prev);
  if (pay.workJustReturned) takeBack(player.fatigue, pay.fatigue.current - pay.fatigue.prev);
}

bool HeldBackPay::isHeld() {
  return heldPay() != nullptr;
}

void HeldBackPay::note(const Ref<ChangeValues>& changes, const Ref<UserData>&) {
  if (changes->tolmi.isChanged()) tolmi_ = changes->tolmi.current;
  if (changes->mile.isChanged()) mile_ = changes->mile.current;
  if (changes->friendPoint.isChanged()) friendPoint_ = changes->friendPoint.current;
  if (changes->fatigue.isChanged()) fatigue_ = changes->fatigue.current;
}

void HeldBackPay::release() {
  // Emptied before anything is written back, so isHeld is already false and a second call does
  // nothing.
  Ref<HeldBackPay> held = std::exchange(heldPay(), nullptr);
  if (!held) return;
  UserData& player = *held->player_;
  player.tolmi = held->tolmi_;
  player.mile = held->mile_;
  player.friendPoint = held->friendPoint_;
  player.fatigue = held->fatigue_;
  held->dispose();
}
