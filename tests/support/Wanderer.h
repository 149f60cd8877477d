#pragma once

#include <QHash>
#include <QSet>
#include <random>
#include <typeindex>
#include <unordered_set>

#include "support/Journey.h"

/// Plays at random: taps and drags what can be touched, first what it hasn't tried, types odd
/// texts, goes away for hours, and has the server misbehave. The same seed does the same again.
///
/// It ends the test with its last steps and a picture on
/// - a crash, a sanitizer's report, or an error at the door;
/// - a screen that shows nothing new and that nothing leads out of for two minutes without trouble;
/// - money or items that differ from the server's for half a minute, unless a reply was lost;
/// - a scene that still lives when it has been closed for longer than any reply takes.
///
/// `Detour.h` leads it to further screens.
class Wanderer : public Journey {
 public:
  struct Walk {
    Seconds time;
    unsigned seed = 1;
    bool eventful = true;  // with trouble, absences and detours
    /// A pattern of names. He then takes only these detours, and whenever he can.
    QString detours = qEnvironmentVariable("WANDER_DETOURS");
  };

  ~Wanderer() override;

  /// Starts the game on a day and a screen that the seed picks, and walks.
  void wanderAs(const QString& name, const Walk& walk);
  /// Through the game as it runs.
  void walk(const Walk& walk);

  /// Prints the scenes and views whose names aren't in that file, to which each walk adds its own.
  static void tellNeverReached(const QString& file);

 private:
  struct Choice {
    QString name;
    QPointF place;
  };
  struct Met {
    WeakRef<Scene> scene;
    double lastUsed;
  };

  void step();
  std::vector<Choice> look();
  void noteScene();
  void noteClass(const Node& node);
  void touch(const std::vector<Choice>& choices);
  const Choice& choose(const std::vector<Choice>& choices);
  void typeOddText();
  bool takeDetour();
  void leaveForAWhile();
  void makeTrouble();
  void endTrouble();

  void checkDoor();
  void checkWayOut();
  void checkClosedScenes();
  void checkBelongings();
  QString differences() const;
  void finish();

  bool isSeekingWayOut() const;
  int below(int count) { return static_cast<int>(dice_() % count); }
  bool oneIn(int count) { return below(count) == 0; }
  QPointF anywhere();
  void note(const QString& step);
  QString story() const;
  [[noreturn]] void giveUp(const QString& why);
  static void tellOfCrash();

  Walk walk_;
  std::mt19937 dice_;
  QStringList steps_;
  QHash<QString, int> tries_;
  std::unordered_set<std::type_index> types_;
  QSet<QString> reached_;  // their names
  const ClassInfo* home_ = nullptr;
  std::vector<Met> met_;
  int errorsBefore_ = 0;

  // Since the scene in front came.
  WeakRef<Scene> scene_;
  QSet<QString> seenHere_;
  QHash<QString, int> triesHere_;

  // Moments of the game's clock, in seconds.
  double began_ = 0, lastNews_ = 0, lastCompared_ = 0;
  std::optional<double> troubleEnds_, differsSince_;
  bool replyMayBeLost_ = false;
};
