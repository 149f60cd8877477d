#pragma once

#include <QHash>

#include "platform/display/Node.h"

class Scene;
class Sight;

/// Looks again and again at what is on the stage, and tells of what stays wrong for longer than any
/// window takes to come or go:
/// - a window above all screens that outlives the screen in which it has opened;
/// - a button that shows in front, while something behind it takes its touches;
/// - something that takes touches, and is hidden.
class TouchWatch {
 public:
  /// The first of these; empty while all is well. Times are the game's, in seconds.
  QString look(const Sight& sight, double now);
  /// Hours were skipped, or the game has started anew.
  void forget() { since_.clear(); }

 private:
  struct Window {
    WeakRef<Node> node;
    WeakRef<Scene> screen;
  };

  void lookAtWindows(QStringList& wrong);
  static void lookAtButtons(const Sight& sight, QStringList& wrong);

  std::vector<Window> windows_;
  QHash<QString, double> since_;
};
