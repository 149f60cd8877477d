#include "quorbi/rpc/Line.h"

#include "async/Futures.h"
#include "zel/time/RetryPause.h"

namespace {

// A server that is merely slow gets a deed once, the second try leaves a very slow one its time,
// and the next two find out whether a dead line is good again. The only try is as long as the
// longest, since a server that was down is slow at first.
constexpr int Silences[] = {12, 44, 4, 12, 44};
constexpr size_t OnlyTry = 4;

// Who skims his letters opens one a second, and a dead server would get each up to four times.
constexpr size_t MostAtOnce = 8;

}  // namespace

void Line::noteAnswer() {
  state_ = State::Good;
  if (pause_) pause_.core()->complete({});
}

void Line::noteGivenUp() {
  state_ = isGood() ? State::InDoubt : State::Down;
  // A server that refuses at once would get the next one at once.
  double pause = RetryPause::seconds(1, /*first=*/16, /*most=*/16);
  if (!pause_.isPending()) pause_ = Futures::delayed(pause);
}

AnyFuture Line::queue(const AnyFuture& end, int accountNumber, bool keepsOrder) {
  if (std::exchange(accountNumber_, accountNumber) != accountNumber) last_ = {}, atOnce_ = {};
  if (isGood() && !keepsOrder) {
    std::erase_if(atOnce_, [](const AnyFuture& one) { return !one.isPending(); });
    atOnce_.push_back(end);
    size_t count = atOnce_.size();
    return count > MostAtOnce ? atOnce_[count - MostAtOnce - 1] : AnyFuture();
  }
  AnyFuture before = std::exchange(last_, end);
  return before.isPending() || isGood() ? before : pause_;
}

size_t Line::firstTry() const {
  return isGood() ? 0 : OnlyTry;
}

int Line::silence(size_t number) {
  return Silences[number];
}

double Line::pause(size_t tries) {
  // Without a net each try ends at once, and these pauses bridge a lift or a short tunnel. A server
  // that refuses mostly has too much to do.
  return RetryPause::seconds(static_cast<int>(tries), /*first=*/4, /*most=*/16);
}

bool Line::areEnough(size_t tries) {
  return tries >= OnlyTry;
}
