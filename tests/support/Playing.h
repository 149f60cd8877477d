#pragma once

#include <gtest/gtest.h>

#include <chrono>
#include <source_location>

#include "platform/driver/Driver.h"
#include "support/Flaws.h"
#include "zel/core/Director.h"

using namespace std::chrono_literals;

/// Something on the stage: a node's name, a text or a part of one, or the node itself.
struct Target {
  Target(const char* nameOrText) : called(nameOrText) {}
  Target(QString nameOrText) : called(std::move(nameOrText)) {}
  template <class T>
  Target(const Ref<T>& node) : node(node) {}

  QString called;
  Ref<Node> node;
  QString neighbour;
  int index = -1;
};
/// Of many that are called alike, the one in the same row or cell as the other name or text.
Target beside(const QString& neighbour, Target target);
/// Of many that are called alike, counted from 0 in the order in which they were added.
Target nth(int index, Target target);

/// The words in which tests play. `Journey` plays the whole game with them (its header shows how),
/// and `ScreenTest` a single window or scene without a server.
///
/// Whatever looks for something waits for it, in the game's time. When it doesn't come, the test
/// ends there and tells what was on the stage instead, with a picture in `build/failures/`. An
/// error that reaches the game's door fails the test too.
class Playing : public testing::Test {
 public:
  using Seconds = std::chrono::duration<double>;
  using Line = std::source_location;
  /// Longer than four tries of a call that the server refuses.
  static constexpr Seconds Patience = 45s;

  explicit Playing(const Driver::Options& options = {});
  ~Playing() override;

  // Doing.

  /// Waits until it shows, stands still and a finger gets to it.
  void tap(const Target& target, Line line = Line::current());
  /// At once, whatever is there.
  void tapAt(QPointF place);
  /// Taps the stage beside all buttons, as one does to get through a talk, until the target shows.
  void tapUntil(const Target& target, Line line = Line::current());
  void drag(const Target& target, QPointF by, Seconds time = 0.3s, Line line = Line::current());
  /// Into the field that has the focus, in place of what stands there. "\n" is the Enter key.
  void type(const QString& text, Line line = Line::current());
  void pressBack() { driver.key(Qt::Key_Escape); }

  /// Opens a scene without the way to it: `push<ShopScene>(shop)` makes it of these arguments.
  template <class T, class... Arguments>
  Ref<T> push(Arguments&&... arguments) {
    auto scene = make<T>(std::forward<Arguments>(arguments)...);
    push(scene);
    return scene;
  }
  void push(const Ref<Scene>& scene, Value data = {});

  // Time.

  /// With all its frames; a minute costs as much as a whole journey.
  void pass(Seconds time) { driver.run(time.count()); }
  /// At a stroke and for nothing, however long. Timers that fell due come at its end.
  void skip(Seconds time) { driver.skip(time.count()); }
  /// The same with the game in the background.
  void away(Seconds time);
  /// Until nothing loads, slides or is about to happen.
  void settle() { driver.settle(3); }
  void until(const std::function<bool()>& condition, Seconds most = Patience,
             Line line = Line::current());

  // Looking.

  /// Waits until it shows, and gives it back.
  template <class T = Node>
  Ref<T> see(const Target& target, Seconds most = Patience, Line line = Line::current()) {
    Ref<T> found = await(target, most, line).template as<T>();
    if (!found) fail(target.called + " is no " + classOf<T>().name(), line);
    return found;
  }
  /// Waits until it doesn't show.
  void seeNo(const Target& target, Seconds most = Patience, Line line = Line::current());
  /// Waits until a scene of that class is in front.
  template <class T>
  Ref<T> reach(Seconds most = Patience, Line line = Line::current()) {
    awaitScene(classOf<T>(), most, line);
    return Director::runningScene().template as<T>();
  }
  /// Now, without waiting.
  bool shows(const Target& target) const;
  bool canTap(const Target& target) const;
  /// All that is written in it, with a space between two texts.
  QString textOf(const Target& target, Line line = Line::current());
  QPointF placeOf(const Target& target, Line line = Line::current());

  /// Lets things settle and fails on every `Flaw` but those that are meant. It draws nothing,
  /// unless an album is being made. `picture("shelf", {{Flaw::CutText, "tfMessage"},
  /// {Flaw::MadeUp}})`. What can be tapped there must also be within reach, or gone, while the
  /// window has another shape.
  void picture(const QString& name, const std::vector<Flaw>& meant = {},
               Line line = Line::current());
  /// The same at this very moment, for what would be gone when things have settled.
  void glimpse(const QString& name, const std::vector<Flaw>& meant = {},
               Line line = Line::current());

  /// One error with this in its message is meant to reach the door, and has to.
  void expectError(const QString& part) { expectedErrors_ << part; }

  /// For what these words can't say: several fingers, keys, pixels.
  Driver driver;

 protected:
  /// Ends the test.
  [[noreturn]] void fail(const QString& what, Line line = Line::current());
  /// Leaves a picture of the stage, and gives back a line that says where.
  QString pictureOfFailure();
  bool waitFor(const std::function<bool()>& condition, Seconds most);
  /// Those that weren't meant.
  int errorsAtDoor() const { return errorsAtDoor_; }

 private:
  Ref<Node> await(const Target& target, Seconds most, Line line);
  QPointF awaitReach(const Target& target, Line line);
  void awaitScene(const ClassInfo& sceneClass, Seconds most, Line line);
  void tryOtherShapes(const QString& name, const std::vector<Flaw>& meant, Line line);

  QStringList expectedErrors_;
  int pictures_ = 0, failures_ = 0, errorsAtDoor_ = 0;
};
