#pragma once

#include <QString>

class ClassInfo;
class QCommandLineParser;

/// The players' program: reads the command line, and opens the game's window or plays the tour. The
/// development program derives its own.
class Launcher {
 public:
  virtual ~Launcher() = default;

  /// Gives back what the program ends with.
  int run(int argc, char** argv);

 protected:
  /// Options beyond the players'.
  virtual void addOptions(QCommandLineParser&) {}
  /// Gives back what is wrong with them, or nothing.
  virtual QString readOptions(const QCommandLineParser&) { return {}; }

  /// Takes the place of the game.
  const ClassInfo* firstScene = nullptr;

 private:
  int play(int argc, char** argv, const QCommandLineParser& options);
};
