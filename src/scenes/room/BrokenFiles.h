#pragma once

#include <map>
#include <set>

#include "async/Future.h"

/// Remembers the items whose picture or music the server refuses, sends unusable or never sends, so
/// that a single such file doesn't keep the player out of a room. Each round of loading has one of
/// these; what they count lasts as long as the program.
class BrokenFiles {
 public:
  /// For a screen from which the player can stay away, silence alone is a reason to do without.
  bool bearsRefusals = true;

  /// A round that takes less gives up before it hears that a file's two hosts stay silent.
  static constexpr double RoundSec = 22;

  /// The item's file has failed in this round. True when the room had better do without: there is a
  /// network, and this has happened in two rounds before. Silence is enough the first time when
  /// all other files have come.
  bool isHopeless(int itemId, const Error& error);
  /// It has come. Another with this number that has failed in this round stays counted.
  void noteArrival(int itemId);

  /// Both, for a file that is on its way to the scene which keeps this: it fails as the file does,
  /// until there is no more hope and `doWithout` has put something in its place.
  Future<> orElse(Object* scene, const AnyFuture& file, int itemId,
                  std::function<void()> doWithout);
  /// Why it has failed there, or null when it came or the room does without.
  const Error* errorOf(int itemId) const;

 private:
  std::map<int, int> before_;  // the rounds that each had failed before this one
  std::set<int> awaited_;
  std::map<int, Error> errors_;
};
