#pragma once

#include <QHash>
#include <QRegularExpression>
#include <QSet>
#include <random>
#include <typeindex>
#include <unordered_set>

#include "support/Explorer.h"
#include "support/Journey.h"
#include "support/TouchWatch.h"

struct Detour;

/// Plays at random: taps and drags what can be touched, makes for what it hasn't tried, types odd
/// texts, goes away for hours, plays on another device, turns his phone, follows links into the
/// running game, and has the server and the ads misbehave. The same seed does the same again.
///
/// It ends the test with its last steps and a picture on
/// - a crash, a sanitizer's report, or an error at the door;
/// - a screen that shows nothing new and that nothing leads out of for two minutes without trouble;
/// - a record of the player that differs from the server's for half a minute of rest, unless the
///   game knows that a reply was lost;
/// - a call that the server has carried out twice;
/// - a second tap that hits what has come up under a quick finger;
/// - a scene that still lives when it has been closed for longer than any reply takes;
/// - what a `TouchWatch` sees.
///
/// `Detour.h` leads it to further screens.
class Wanderer : public Journey {
 public:
  struct Walk {
    Seconds time;
    unsigned seed = 1;
    bool eventful = true;  // with trouble, absences and detours
    /// A pattern of scenes, buttons and detours that he tries first, and more often.
    QString favourite;
  };

  ~Wanderer() override;

  /// Starts the game with ads, on a screen that the seed picks, and walks.
  void wanderAs(const QString& name, Start start, const Walk& walk);
  /// Through the game as it runs.
  void walk(const Walk& walk);

  /// Prints the scenes and views whose names aren't in that file, to which each walk adds its own.
  static void tellNeverReached(const QString& file);

 private:
  struct Choice {
    enum Deed { Touch, Swipe, Wait, Stray, Restart };
    Explorer::Option option;
    QPointF place;
    Deed deed = Touch;
    QPointF by;
    const Detour* detour = nullptr;
  };
  struct Met {
    WeakRef<Scene> scene;
    double lastUsed;
  };

  void step();
  std::vector<Choice> look();
  Choice buttonChoice(Node& button, QPointF place, QHash<QString, int>& alike);
  void addGestures(std::vector<Choice>& choices, bool hasCountdown);
  void addDetours(std::vector<Choice>& choices);
  void noteScene();
  void noteClass(const Node& node);
  Choice choose(std::vector<Choice> choices, bool mayStray);
  const Choice& wayOut(const std::vector<Choice>& choices);
  void follow(const Choice& choice);
  void touch(const Choice& choice);
  void tapTwice(QPointF place);
  void typeOddText();
  void visitBrowser();
  void leaveForAWhile();
  void playElsewhere();
  void letPass(int seconds, bool isAway);
  void makeTrouble();
  void endTrouble();
  bool meetSurprise();
  void answerAds();
  void turnPhone();
  bool followLink();

  void checkDoor();
  void checkWayOut();
  void checkClosedScenes();
  void checkTouches();
  void checkRecord();
  QString differences();
  void finish();

  QString sceneName() const;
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
  Explorer explorer_{dice_};
  QString opener_;                            // the kind of the last choice outside a message box
  QString address_;                           // the last that went to the browser
  QHash<QString, QSet<QString>> scenesWith_;  // for each part of a view, where he has met it
  QString typed_, insistsOn_;
  int insistence_ = 0;
  bool knowsDetours_ = false;
  int calm_ = 1;  // so many times rarer are trouble and absences
  QRegularExpression favourite_;
  Ref<Object> watcher_ = make<Object>();
  std::unordered_set<std::type_index> types_;
  QSet<QString> reached_;  // their names
  std::vector<Met> met_;
  int errorsBefore_ = 0;

  // Since the scene in front came.
  WeakRef<Scene> scene_;
  QSet<QString> seenHere_;
  QHash<QString, int> triesHere_;

  // Moments of the game's clock, in seconds.
  double began_ = 0, lastNews_ = 0, lastCompared_ = 0;
  std::optional<double> troubleEnds_, differsSince_;
  std::optional<double> adsAnswerAt_;
  double playedElsewhere_ = 0;
  TouchWatch watch_;
};
