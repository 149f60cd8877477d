#pragma once

#include "async/Future.h"

/// How far the game's start is. What a player may do only from some point on asks here, or waits:
/// the ways out of the title, links, news, a login that has got lost.
class GameStart {
 public:
  GameStart() = delete;

  enum Stage : std::uint8_t {
    Failed,   // only a new start leads on
    Loading,  // nobody knows yet who plays
    Known,    // his record is there; the terms of service may still wait for him
    Agreed,   // he has accepted them, and links and news may lead him anywhere
    Entered,  // the title has given way to the game
    Begun     // on his way home he has had the day's stamps
  };
  static Stage stage();
  /// The title or a failed start is still there. Screens above it lead back to it.
  static bool isBeforeGame() { return stage() < Entered; }
  /// Completes then, or at once when the start is so far; fails when the start does.
  static Future<> reached(Stage stage);

  /// The game has begun on an earlier day than this. What a day brings comes with the start:
  /// stamps, seasons, campaigns, a greeting. So a window left open overnight has to start anew.
  static bool isBefore(const QDateTime& day);

  /// It never goes back.
  static void reach(Stage stage);
  static void fail();
};
