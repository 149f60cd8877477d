#pragma once

#include <vector>

#include "async/Future.h"

/// The books on the player's deeds: calls that change something, whichever service makes them. One
/// is under way from its first sending until its answer comes or its caller has to hear that none
/// does. The record, which the server sends whole, is only right between them.
class Deeds {
 public:
  void begin(const QString& key);
  /// Has no effect on calls that aren't in these books.
  void end(const QString& key);

  bool areUnderWay() const { return !underWay_.empty(); }
  /// Completes as soon as none is under way.
  Future<> pause();
  /// Goes on with each beginning and each end. What the server was asked before is out of date.
  int steps() const { return steps_; }
  /// Or his other device has done something.
  void step() { ++steps_; }
  /// Several were under way together. The server may have carried them out in another order than
  /// that in which their answers come.
  bool mayCross() const { return mayCross_; }
  /// A record has come amid them, and may have what they change: no answer adds its part to that.
  void endCrossing() { mayCross_ = false; }

  /// An answer got lost, and nobody has told him yet what it would have said.
  bool missedAnswer = false;

 private:
  std::vector<QString> underWay_;  // by their keys
  int steps_ = 0;
  bool mayCross_ = false;
  std::vector<Completer<>> waiting_;
};
