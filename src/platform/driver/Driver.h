#pragma once

#include <QImage>
#include <bitset>
#include <memory>
#include <optional>

#include "platform/device/Device.h"
#include "platform/display/Container.h"
#include "platform/time/PendingWork.h"
#include "platform/window/Application.h"

/// Plays the game without a window on screen, as a person would: it lets time pass, taps and drags
/// what has a name, types, and looks at the picture. Time stands still unless the driver moves it,
/// and then passes as fast as the machine can.
class Driver {
 public:
  struct Options {
    QSize screen{960, 640};
    Device device;
  };

  Driver() : Driver(Options()) {}
  explicit Driver(const Options& options);
  ~Driver();

  /// Lets time pass. Before each step, downloads and the like may finish.
  void run(double seconds);
  /// Lets time pass at a stroke, as for a device that sleeps: what fell due meanwhile comes late.
  void skip(double seconds);
  /// Lets time pass until the condition holds; false when it doesn't within that time.
  bool until(const std::function<bool()>& condition, double seconds = 30);
  /// Lets time pass until nothing is loading, sliding or about to happen, and a person has seen
  /// what is there.
  void settle(double seconds = 10);

  /// The front-most visible node of that name; throws with the names on stage when there is none.
  template <class T = Node>
  Ref<T> get(const QString& name) {
    if (auto found = find(name).as<T>()) return found;
    throwMissing(name);
  }
  Ref<Node> find(const QString& name);  // or null
  /// Whether a visible text on the stage holds these characters.
  bool shows(const QString& text);

  /// A node's name, or a text that stands on it. As a person does, once he has seen it.
  void tap(const QString& name);
  void tap(QPointF place);  // at once
  void press(QPointF place, int finger = 0);
  void moveTo(QPointF place, int finger = 0);
  void release(int finger = 0);
  void drag(QPointF from, QPointF to, double seconds = 0.3);
  /// A finger on the text field or web page that lies over the stage there; false without one.
  static bool dragNative(QPointF from, QPointF to);
  /// Where those lie, on the stage.
  static std::vector<QRectF> nativeViews();
  static bool canType();
  /// Types into the native text field that has the focus.
  void type(const QString& text);
  void key(int key);  // Qt::Key

  void setActive(bool active);  // to the background, and back
  void resize(QSize screen);

  QImage picture();
  void savePicture(const QString& path);

  /// How long the game has kept the main thread busy so far, as `Helpers::busyMs` counts. What
  /// the one who drives does between his steps is left out.
  double gameMs() const;

  /// A server keeps one more call without a reply, on purpose: time goes on without it.
  static void noteHeldCall() { ++held_; }
  /// The held calls are about to end, and time waits for them again.
  static void awaitHeldCalls();
  /// How long, in real seconds, other outside work may take before time goes on without it. A short
  /// one makes a test depend on how busy the machine is.
  double patience = 30;

 private:
  class Turn;

  [[noreturn]] void throwMissing(const QString& name);
  void finishWork();
  void touch(int phase, QPointF place, int finger);

  int argc_ = 1;
  char name_[6] = "pomul";
  char* argv_[2] = {name_, nullptr};
  std::unique_ptr<Application> application_;
  QPointF fingers_[10];
  std::bitset<10> down_;
  double gameMs_ = 0;
  std::optional<double> turnBegan_;
  static inline PendingWork::Number givenUp_ = 0;  // what began up to there isn't waited for
  static inline int held_ = 0;                     // of what began later
};
