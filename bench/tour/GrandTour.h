#pragma once

#include <QSet>

#include "support/Journey.h"

/// One player's way through every screen of the game, by taps from his room. The figures of screens
/// and memory are taken on it, and tell which screens it has missed: a new one needs a few more
/// words in `GrandTourWays.cpp`.
///
/// A way that doesn't lead on ends the tour, and tells what was there as a journey does.
class GrandTour : public Journey {
 public:
  GrandTour();
  ~GrandTour() override;

  /// The screens that come once in a player's life. It ends in the room of a veteran.
  void begin();
  /// All the others, without ever starting the game anew. It ends where it began.
  void goRound();

  /// The classes of the screens that a player can reach, and that haven't been in front.
  QStringList missed() const;
  /// The class of the screen in front and, for a room, of its mode.
  static QString whereabouts();

 protected:
  /// A step has been taken, and things have settled.
  virtual void stop() {}

 private:
  /// Takes the steps, which spaces part:
  ///
  ///     btnShop   taps it, scrolling to it if need be      btnBanner#1  the second of that name
  ///     ?OK       taps it if it is there                   @480,300     taps that place
  ///     ~btnOk    reads on until it can be tapped          <            closes the screen
  ///     =words    types them; with ⏎ for the Enter key     +30          lets so many minutes pass
  void go(const QString& steps);
  void step(const QString& word);
  void scrollTo(const Target& target);
  void readOnUntil(const std::function<bool()>& isOver);
  void close();
  /// Where no tap leads at this time of the year, or only a link or a mishap.
  void jump(std::function<void()> open);
  /// From the room, and back to it.
  void way(const QString& steps);
  void way(const std::function<void()>& walk);
  void goHome();
  void signInAtBrowser(const QString& id);

  void roundOfHome();
  void roundOfTown();
  void roundOfFriends();
  void roundOfOtherMenu();
  void roundOfEvents();
  void roundOfAbsences();

  Ref<Object> ear_;
  QSet<QString> reached_;
};
