#pragma once

#include "support/Player.h"
#include "support/Playing.h"
#include "support/StandIn.h"

/// How a journey begins.
struct Start {
  /// What is other than in the player's files, in their form: "{'tolmi': 0, 'items': 'いと×3'}".
  QString with = "{}";
  /// In Japan, on device and server. On this Wednesday it is no season for anything.
  QString date = "2025-06-11 12:00";
  /// The server's dice: with 0 happens whatever may, with 100 nothing. Without, they fall by
  /// chance, but the same way in every run; so do the game's own, which begin at `seed`.
  std::optional<int> luck;
  unsigned seed = 1;
  Device device;
  /// Without it he has had today's login stamps, and gets to his room at once.
  bool loginCard = false;
  /// Without it his room is at rest when he gets there: no greeting, notice or popup.
  bool welcome = false;
  /// Without it no banner moves the screens, no small jellyfish drifts over their buttons, and no
  /// pack is offered. Videos play either way, as `PracticeAds` is told.
  bool ads = false;
  /// Without it a beginners' challenge that he clears on the way brings no certificate.
  bool challenges = false;
};

/// Plays one feature of the whole game against a server of its own, by taps, and checks what the
/// screen shows and what the server holds. One file a feature, `tests/journeys/ShopJourney.cpp`:
///
///     struct ShopJourney : Journey {};             // its name ends in "Journey"
///
///     TEST_F(ShopJourney, BuysARiceBall) {
///       startAs("veteran", {.with = "{'tolmi': 500}"});  // or "novice", "new"; ends in his room
///       tap("btnShop");      // by name or text; waits until it can be tapped
///       reach<ShopScene>();  // push<ShopScene>() opens it without the way
///       picture("shelves");  // fails on cut texts, stray buttons and the like
///       tap(beside("おにぎり", "btnBuy"));
///       tap("はい");
///       see("ありがとうございました");  // waits in the game's time
///       EXPECT_EQ(player.count("おにぎり"), 13);  // what the server holds
///       EXPECT_EQ(player.number("tolmi"), 400);
///
///       standIn.fail(500, "shop buy");  // or slow(40, …), drop, talkNonsense; behave()
///       skip(24h);
///       restart();
///     }
///
/// `Playing.h` has all the words (drag, type, seeNo, tapUntil, textOf …), `Player.h` what one can
/// ask and change on the server, and `standin/data/players/` the players. A window or scene that
/// needs no server is tested with the same words and for less in a `ScreenTest` (`Screen.h`).
///
/// `./check ShopJourney` runs it. `./check --album Shop` leaves its pictures in three shapes of
/// screen in `build/album/`: look at `Shop.png` there.
///
/// The wanderer gets to a screen that nothing leads to by a one-line `Detour` (`Detour.h`).
///
/// The start is most of what a journey costs: tell one long story rather than five short ones.
class Journey : public Playing {
 public:
  Journey();

  /// Starts the game and goes past the title.
  void startAs(const QString& name, const Start& start = {}, Line line = Line::current());
  /// Only starts it.
  void launchAs(const QString& name, const Start& start = {});
  /// Ends the game and starts it again, with what it has saved; and goes past the title.
  void restart(Line line = Line::current());
  /// The same on another device, which knows of him no more than his login.
  void restartElsewhere(Line line = Line::current());
  /// Only starts it again, by a link if there is one.
  void relaunch(const QString& link = {});
  /// Taps through all that comes before the room.
  void passTitle(Line line = Line::current());

  /// Another player on the same server, who acts by `call`.
  Player meet(const QString& name, const QString& with = "{}") {
    return {standIn, name, with, false};
  }

  StandIn standIn;
  /// Who plays, as the server has him.
  Player player;

 protected:
  /// A screen of the game itself is in front.
  static bool isPastTitle();

 private:
  Ref<Node> game_;
  bool isWelcomed_ = false;
};
