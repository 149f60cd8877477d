#pragma once

#include "async/Futures.h"
#include "model/player/PerPlayer.h"
#include "model/player/UserData.h"
#include "platform/base/App.h"
#include "platform/time/Clock.h"

/// What the server has last said of something that isn't in the player's record, such as his inbox.
/// Others change it too, and so do his other devices: it counts for a minute, but not beyond the
/// next time that his record is caught up. Whoever needs it later asks again.
///
///     RecentAnswer<Messages> stamped_{[] { return $message().getStampMessages(); }};
///     stamped_.get().then(this, &Page::show);
///
/// It stays where it is for the whole program, and is empty again for each run and player. What he
/// changes himself is changed here by the service that tells the server. So that an earlier
/// question can't undo that, `ask` asks `upToDate` (`AbstractService.h`).
template <class T>
class RecentAnswer {
 public:
  explicit RecentAnswer(std::function<Future<T>()> ask) : ask_(std::move(ask)) {}
  RecentAnswer(const RecentAnswer&) = delete;

  /// All who ask while the answer is on its way share one call, unless they want it `anew`.
  Future<T> get(bool anew = false) {
    State& state = *state_;
    bool isOnItsWay = state.call.isPending();
    bool isFresh = state.last && Clock::now() < state.time + Milliseconds &&
                   UserData::viewer()->asked <= state.time;
    if (!anew && !isOnItsWay && isFresh) return Futures::success(*state.last);
    if (anew || !isOnItsWay) {
      state.time = 0;  // if it fails, the next one asks again
      state.call = ask_().chain(app(), [this](const T& answer) {
        store(answer);
        return answer;
      });
    }
    return state.call;
  }
  /// He has changed it. Nobody waits any more for what was asked before.
  void set(T answer) {
    state_->call = {};
    store(std::move(answer));
  }
  /// The last answer, however old. Change there what the player himself has changed.
  std::optional<T>& last() { return state_->last; }
  const std::optional<T>& last() const { return state_->last; }

 private:
  static constexpr double Milliseconds = 60'000;

  struct State {
    Future<T> call;
    std::optional<T> last;
    double time = 0;
  };

  void store(T answer) {
    state_->last = std::move(answer);
    state_->time = Clock::now();
  }

  std::function<Future<T>()> ask_;
  PerPlayerAndRun<State> state_;
};
