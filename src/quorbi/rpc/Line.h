#pragma once

#include "async/Future.h"

/// The rule for the player's deeds (`QuorbiRpc::isDeed`) that get no answer. Nobody knows then
/// whether the server has carried one out, so it's sent again with the same key, if the server
/// knows calls by their keys.
///
/// - **Good:** a deed goes out when its turn has come (`QuorbiRpc`), and up to four times in a
///   minute and a half. One that keeps no order waits only for the eighth unanswered one before
///   it, so no more than eight are under way at once.
/// - **In doubt:** one has got no answer to any of its tries. The server is down, or only that one
///   was too much for it, and the next deed finds out. Those under way go on. The next ones go out
///   one by one, each once, and the first after a pause of up to 16 seconds.
/// - **Down:** nor has another one. Now those that wait for one that fails fail with it, unsent.
///
/// Whatever is answered makes the line good again, questions too.
class Line {
 public:
  bool isGood() const { return state_ == State::Good; }
  bool isDown() const { return state_ == State::Down; }

  void noteAnswer();
  void noteGivenUp();

  /// What a deed waits for, given its own end: one before it of the same account, the pause, or
  /// nothing.
  AnyFuture queue(const AnyFuture& end, int accountNumber, bool keepsOrder);
  /// What a choice waits for when the one before it has failed.
  const AnyFuture& pauseAfterFailure() const { return pause_; }
  /// The number of a deed's first try, now that its turn has come.
  size_t firstTry() const;
  /// So many seconds of silence end a try.
  static int silence(size_t number);
  /// So many seconds after the last try the next one follows.
  static double pause(size_t tries);
  /// It's given up after so many.
  static bool areEnough(size_t tries);

 private:
  enum class State : std::uint8_t { Good, InDoubt, Down };

  State state_ = State::Good;
  int accountNumber_ = 0;
  AnyFuture last_, pause_;
  std::vector<AnyFuture> atOnce_;
};
