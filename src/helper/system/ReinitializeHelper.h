#pragma once

/// Puts the game's interface back to how it was at the start, without ending the program: after an
/// error that it can't go on from, a logout, a return from the background half an hour after the
/// start. The player's record and the services stay.
class ReinitializeHelper {
 public:
  ReinitializeHelper() = delete;

  static void reinitialize();

  /// The same, and then the first screen of all.
  static void restart();
  /// The same on another day than the game has begun on. It leads him on to his room by itself.
  static void beginDay();
  /// The same, for what only the start can mend, once the player has been told.
  static void restartToSignIn();
};
