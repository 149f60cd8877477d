#include "quorbi/rpc/Line.h"

#include "async/Futures.h"
#include "zel/time/RetryPause.h"

namespace {

// A server that is merely slow gets a deed once, the second try leaves a very slow one its time,
// and the next two find out whether a dead line is good again. The only try is as long as the
// longest, since a server that was down is slow at first.
constexpr int Silences[] = {12, 44, 4, 12, 44};
constexpr size_t OnlyTry = 4;

}  // namespace

void Line::noteAnswer() {
  state_ = State::Good;
  if (pause_) pause_.core()->complete({});
}

AnyFuture Line::queue(const AnyFuture& end, int accountNumber) {
  if (std::exchange(accountNumber_, accountNumber) != accountNumber) last_ = {};
  AnyFuture before = std::exchange(last_, end);
  return before.isPending() || isGood() ? before : pause_;
}

size_t Line::firstTry() {
  if (isGood()) return 0;
  // A server that refuses at once would get the next one at once.
  pause_ = Futures::delayed(RetryPause::seconds(1, /*first=*/16, /*most=*/16));
  return OnlyTry;
}

int Line::silence(size_t number) {
  return Silences[number];
}

double Line::pause(size_t tries) {
  // Without a net each try ends at once, and these pauses bridge a lift. A server that refuses
  // mostly has too much to do.
  return RetryPause::seconds(static_cast<int>(tries), /*first=*/2, /*most=*/8);
}

bool Line::areEnough(size_t tries) const {
  // When another one has been given up, the long try was enough.
  return tries >= (isGood() ? OnlyTry : 2);
}
