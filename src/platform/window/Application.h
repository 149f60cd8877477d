#pragma once

#include <QSize>
#include <QTemporaryDir>
#include <functional>
#include <memory>

class GameWindow;
class QApplication;

/// The program as the system sees it: its event loop and its one window. Make one at the start and
/// keep it to the end.
class Application {
 public:
  struct Options {
    QSize screen{960, 640};
    bool hidden = false;  // no window on screen, whatever the machine could show
  };

  Application(int& argc, char** argv, const Options& options);
  ~Application();

  /// Whether there is a screen on which a window can be opened.
  static bool hasDisplay();

  /// Shows the window and runs until it is closed.
  int run();
  static void quit();
  /// Shows the whole picture anew, when the system has thrown it away.
  static void redraw();

  GameWindow& window() { return *window_; }

 private:
  void arm();

  QTemporaryDir runtime_;
  std::unique_ptr<QApplication> qt_;
  std::unique_ptr<GameWindow> window_;
  std::unique_ptr<class QTimer> alarm_;
};
