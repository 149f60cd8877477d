/*
 * Counts stroke power up on a timer between the server's answers. `follow` picks the record and
 * listens to its changes; a valid date goes to `update`, which sets a single wait, and then
 * `begin` starts the regular beat that drives `recover`. A point added here is dispatched as a
 * change too, so it comes back to `onChange`, but without a date it leaves the timer alone.
 */
#include "service/StrokePowerRecovery.h"

#include "service/UserDataService.h"
#include "zel/time/GameClock.h"

namespace {

constexpr double Period = 180;
constexpr double DelayWhenLate = 3;
// After a long sleep of the device the display has to catch up with the server.
constexpr int MostMissed = 100;

}  // namespace

void StrokePowerRecovery::follow(const Ref<UserData>& player) {
  if (player != player_) {
    if (player_) player_->sigChangeValues.remove(this, &StrokePowerRecovery::onChange);
    // The old player's timer must not give points to the new one.
    Clock::stop(timer_);
    player_ = player;
    player_->sigChangeValues.add(this, &StrokePowerRecovery::onChange);
  }
  update(player->nextStrokePowerRecovery);
}

void StrokePowerRecovery::onChange(const Ref<ChangeValues>& changes, const Ref<UserData>&) {
  update(changes->nextStrokePowerRecovery);
}

void StrokePowerRecovery::update(const QDateTime& next) {
  if (!next.isValid() || !player_) return;
  Clock::stop(timer_);
  qint64 delay = GameClock::now().msecsTo(next);
  // A date 90000 ms ahead gives 90 seconds; one that has passed gives 3.
  timer_ = Clock::after(this, delay < 0 ? DelayWhenLate : static_cast<double>(delay) / 1000,
                        &StrokePowerRecovery::begin);
}

void StrokePowerRecovery::begin() {
  // The timer is set before the first point is given, since a listener to that point may call
  // `update`, which has to find this timer to stop it.
  timer_ = Clock::every(this, Period, &StrokePowerRecovery::recover, 0, MostMissed);
  recover();
}

void StrokePowerRecovery::recover() {
  if (player_->strokePower >= player_->maxStrokePower) return;
  if (player_->strokePower > 0) {
    setPower(player_->strokePower + 1);
  } else {
    ask();
  }
}

void StrokePowerRecovery::ask() {
  // Lets one question at a time be under way; both outcomes clear the flag.
  if (std::exchange(isAsking_, true)) return;
  using PowerAndNext = std::tuple<int, QDateTime>;
  service_->ask<PowerAndNext>("getStrokePower")
      .then(
          this,
          [this, player = player_](const PowerAndNext& powerAndNext) {
            isAsking_ = false;
            if (player != player_) return;
            const auto& [power, next] = powerAndNext;
            if (power > 0) setPower(power);
            update(next);
          },
          [this] { isAsking_ = false; });
}

void StrokePowerRecovery::setPower(int power) {
  auto changes = make<ChangeValues>();
  // Before, after and difference: from 3 to 4 it is {3, 4, 1}. It must be filled before the record
  // changes.
  changes->strokePower = {player_->strokePower, power, power - player_->strokePower};
  player_->strokePower = power;
  player_->sigChangeValues.dispatch(changes, player_);
}
