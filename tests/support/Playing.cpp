/*
 * Plays the game as a finger and an eye would: finds things by name, waits until they show or can
 * be reached, and sends touches and keys through the driver. A `Target` becomes a list in
 * `candidates`, from which `reachOf` picks a point to touch and `shownOf` a node to look at;
 * `waitFor` repeats that while the game runs. A wait that ends in vain throws by way of `fail` and
 * stops the test, whereas flaws in pictures and stray errors are recorded and the test goes on.
 */
#include "support/Playing.h"

#include <QApplication>
#include <QDir>
#include <QKeyEvent>
#include <QWidget>

#include "platform/base/Guard.h"
#include "platform/files/Assets.h"
#include "platform/stage/Stage.h"
#include "platform/text/Text.h"
#include "platform/time/Clock.h"
#include "support/Album.h"
#include "support/Sight.h"
#include "zel/core/DirectorSprite.h"

namespace {

// Two frames, the step by which waits move the game on between two looks.
constexpr double Glance = 2.0 / Stage::FrameRate;

/// All that it may mean, the likeliest first.
std::vector<Sight::Seen> candidates(const Target& target) {
  Sight sight;
  std::vector<Sight::Seen> found;
  if (target.node) {
    std::ranges::copy_if(sight.all(), std::back_inserter(found),
                         [&](const Sight::Seen& seen) { return target.node == seen.node; });
    return found;
  }
  found = sight.called(target.called);
  if (!target.neighbour.isEmpty()) {
    // Climbs from the neighbour's likeliest match to the nearest ancestor that holds a candidate,
    // and drops what lies outside it. From the label of one row in a shop this ends at that row,
    // so the buttons of other rows fall away. Without a neighbour on screen, or a common ancestor,
    // nothing is left.
    auto neighbours = sight.called(target.neighbour);
    Node* around = neighbours.empty() ? nullptr : neighbours.front().node;
    auto isInside = [&](const Sight::Seen& seen) { return around && around->holds(seen.node); };
    while (around && std::ranges::none_of(found, isInside)) around = around->parent();
    std::erase_if(found, std::not_fn(isInside));
  }
  if (target.index < 0) return found;
  if (target.index >= std::ssize(found)) return {};
  // Counted from the back of the list: of three found, index 0 is the last and 2 the first.
  return {found.rbegin()[target.index]};
}

std::optional<QPointF> reachOf(const Target& target) {
  auto found = candidates(target);
  // Where a button is called so, nothing else is meant, however long that is out of reach.
  auto isButton = [](const Sight::Seen& seen) { return Sight::buttonAround(seen.node) != nullptr; };
  if (std::ranges::any_of(found, isButton)) std::erase_if(found, std::not_fn(isButton));
  for (const Sight::Seen& seen : found) {
    if (auto place = Sight::reach(seen)) return place;
  }
  return {};
}

Ref<Node> shownOf(const Target& target) {
  for (const Sight::Seen& seen : candidates(target)) {
    // What has no picture of its own yet shows wherever it is.
    if (!seen.shown().isEmpty() || seen.node->contentBounds().isEmpty()) return seen.node;
  }
  return nullptr;
}

QString nameOf(const Target& target) {
  QString name = '"' + (target.node ? target.node->path() : target.called) + '"';
  if (target.index >= 0) name += " number " + QString::number(target.index);
  return target.neighbour.isEmpty() ? name : name + " beside \"" + target.neighbour + '"';
}

// A meant flaw excuses those of its kind whose place contains its own, so part of a path is enough
// and one entry can cover several. One that doesn't occur is not reported.
QStringList flawsBut(const std::vector<Flaw>& meant) {
  QStringList flaws;
  for (const Flaw& flaw : Flaw::onStage()) {
    bool isMeant = std::ranges::any_of(meant, [&](const Flaw& one) {
      return one.kind == flaw.kind && flaw.where.contains(one.where);
    });
    if (!isMeant) flaws << flaw.toString();
  }
  return flaws;
}

/// The pictures that fill the margins of wide screens are drawn over the scenes, below the windows.
bool liesUnderMargin(const Sight::Seen& seen) {
  // Judged by the centre of the visible part, so a button that a margin covers at its edge still
  // passes.
  if (!Director::directorSprite()->holds(seen.node)) return false;
  return std::ranges::any_of(Director::wingLayerSprite()->children(), [&](const Ref<Node>& wing) {
    return wing->boundsIn(Stage::get()).contains(seen.shown().center());
  });
}

const testing::TestInfo& runningTest() {
  return *testing::UnitTest::GetInstance()->current_test_info();
}

}  // namespace

// Targets are copied, so `beside` and `nth` can be nested; `candidates` applies the neighbour
// first and counts among what remains.
Target beside(const QString& neighbour, Target target) {
  target.neighbour = neighbour;
  return target;
}

Target nth(int index, Target target) {
  target.index = index;
  return target;
}

Playing::Playing(const Driver::Options& options) : driver(options) {
  Guard::setWitness([this](const UncaughtError& error) {
    auto meant = std::ranges::find_if(
        expectedErrors_, [&](const QString& part) { return error.message.contains(part); });
    // An expectation is used up by one error, so the same error twice needs two of them. The
    // destructor reports those left over.
    if (meant != expectedErrors_.end()) return void(expectedErrors_.erase(meant));
    ++errorsAtDoor_;
    ADD_FAILURE() << qUtf8Printable("An error reached the door \"" + error.door +
                                    "\": " + error.type + " " + error.message);
  });
}

Playing::~Playing() {
  // The witness holds `this`, so it has to go before the object does.
  Guard::setWitness(nullptr);
  for (const QString& part : expectedErrors_) {
    ADD_FAILURE() << "No error with \"" << qUtf8Printable(part) << "\" reached the door";
  }
}

bool Playing::waitFor(const std::function<bool()>& condition, Seconds most) {
  // The condition is asked before any time passes and again before giving up, so a wait of zero
  // still looks once. The clock counts in milliseconds and moves on by `driver.run`.
  for (double end = Clock::now() + most.count() * 1000; !condition(); driver.run(Glance)) {
    if (Clock::now() >= end) return false;
  }
  return true;
}

QString Playing::pictureOfFailure() {
  QDir folder(QDir::cleanPath(Assets::path("art") + "/../../build/failures"));
  folder.mkpath(".");
  // Figures are taken outside of any test.
  const testing::TestInfo* test = testing::UnitTest::GetInstance()->current_test_info();
  QString who = test ? QString(test->test_suite_name()) + "." + test->name() : "figures";
  QString name = QStringLiteral("%1-%2.png").arg(who).arg(++failures_);
  // Names of parameterized tests contain slashes, which would otherwise be read as folders.
  QString path = folder.filePath(name.replace('/', '-'));
  driver.savePicture(path);
  return "  picture: " + path;
}

// Doesn't return: callers such as `awaitReach` rely on the throw and have no value to give after
// it.
void Playing::fail(const QString& what, Line line) {
  QString message = what + "\n" + Sight().describe() + "\n" + pictureOfFailure();
  ADD_FAILURE_AT(line.file_name(), static_cast<int>(line.line())) << qUtf8Printable(message);
  // The test runner takes this for a failure that has been told already.
  throw testing::AssertionException({testing::TestPartResult::kFatalFailure, line.file_name(),
                                     static_cast<int>(line.line()), qUtf8Printable(message)});
}

QPointF Playing::awaitReach(const Target& target, Line line) {
  // What never stands still, such as the creature, is caught on its way.
  constexpr int MostGlances = 12;
  std::optional<QPointF> place;
  int glances = 0;
  auto isStill = [&] {
    // Two looks in a row must find the same point, so that a button still sliding in isn't tapped
    // where it was a moment ago. The first look has nothing to compare with and counts as a
    // change; something restless is accepted at its 13th change.
    auto before = std::exchange(place, reachOf(target));
    return place && (before == place || ++glances > MostGlances);
  };
  if (waitFor(isStill, Patience)) return *place;
  fail(nameOf(target) + (shows(target) ? " shows, but no finger gets to it" : " doesn't show"),
       line);
}

void Playing::tap(const Target& target, Line line) {
  tapAt(awaitReach(target, line));
}

void Playing::tapAt(QPointF place) {
  // A drag from a point to itself is a tap. The game's own pointer is used when `dragNative`
  // reports that it took nothing.
  Driver::dragNative(place, place) ? driver.run(Glance) : driver.tap(place);
}

void Playing::tapUntil(const Target& target, Line line) {
  constexpr int MostTaps = 200;
  // Looks before it taps, so nothing is tapped if the target is there already. The wait after the
  // 200th tap still counts.
  for (int taps = 0; !waitFor([&] { return shows(target); }, 0.4s); ++taps) {
    if (taps == MostTaps) fail("No tapping brings " + nameOf(target), line);
    tapAt({480, 2});
  }
}

void Playing::drag(const Target& target, QPointF by, Seconds time, Line line) {
  QPointF from = awaitReach(target, line);
  if (!Driver::dragNative(from, from + by)) driver.drag(from, from + by, time.count());
  driver.run(Glance);
}

void Playing::type(const QString& text, Line line) {
  if (!waitFor(&Driver::canType, Patience)) fail("No text field has the focus", line);
  // Selects what the field holds, so that Backspace clears it and the new text replaces the old.
  // An empty `text` just clears.
  QKeyEvent selectAll(QEvent::KeyPress, Qt::Key_A, Qt::ControlModifier);
  QApplication::sendEvent(QApplication::focusWidget(), &selectAll);
  driver.key(Qt::Key_Backspace);
  QStringList lines = text.split('\n');
  for (qsizetype i = 0; i < lines.size(); ++i) {
    if (i > 0) driver.key(Qt::Key_Return);
    // Return may close a field and take the focus away, so it is asked again for each line; what
    // follows then isn't typed.
    if (!lines[i].isEmpty() && Driver::canType()) driver.type(lines[i]);
  }
}

void Playing::push(const Ref<Scene>& scene, Value data) {
  Director::pushScene(scene, std::move(data));
  driver.run(Glance);
}

void Playing::away(Seconds time) {
  driver.setActive(false);
  skip(time);
  driver.setActive(true);
  driver.run(Glance);
}

void Playing::until(const std::function<bool()>& condition, Seconds most, Line line) {
  if (!waitFor(condition, most)) fail("What is waited for doesn't happen", line);
}

Ref<Node> Playing::await(const Target& target, Seconds most, Line line) {
  Ref<Node> found;
  auto isThere = [&] { return static_cast<bool>(found = shownOf(target)); };
  if (!waitFor(isThere, most)) fail(nameOf(target) + " doesn't show", line);
  return found;
}

// Passes at once if the target isn't there, so it doesn't prove that it ever was.
void Playing::seeNo(const Target& target, Seconds most, Line line) {
  if (!waitFor([&] { return !shows(target); }, most)) fail(nameOf(target) + " stays", line);
}

void Playing::awaitScene(const ClassInfo& sceneClass, Seconds most, Line line) {
  auto isInFront = [&] {
    Ref<Scene> scene = Director::runningScene();
    // A scene can be the running one before it is active; the wait lasts until both hold.
    return sceneClass.isInstance(scene) && scene->isActive();
  };
  if (!waitFor(isInFront, most)) fail(sceneClass.name() + " doesn't come", line);
}

bool Playing::shows(const Target& target) const {
  return static_cast<bool>(shownOf(target));
}

bool Playing::canTap(const Target& target) const {
  return reachOf(target).has_value();
}

QString Playing::textOf(const Target& target, Line line) {
  Ref<Node> node = await(target, Patience, line);
  QStringList texts;
  Sight sight;
  for (const Sight::Seen& seen : sight.all()) {
    auto* text = node->holds(seen.node) ? dynamic_cast<Text*>(seen.node) : nullptr;
    if (text && !text->text().isEmpty()) texts << text->text();
  }
  return texts.join(' ');
}

QPointF Playing::placeOf(const Target& target, Line line) {
  return await(target, Patience, line)->boundsIn(Stage::get()).center();
}

void Playing::picture(const QString& name, const std::vector<Flaw>& meant, Line line) {
  settle();
  glimpse(name, meant, line);
  tryOtherShapes(name, meant, line);
}

void Playing::tryOtherShapes(const QString& name, const std::vector<Flaw>& meant, Line line) {
  if (!flawsBut(meant).isEmpty()) return;  // which have been told
  // Holds references, so that no node made during the resizing can take the address of an old one
  // and pass for it.
  std::vector<Ref<Node>> usable;
  Sight now;
  for (const Sight::Seen& seen : now.all()) {
    if (Sight::isButton(seen.node) && Sight::reach(seen)) usable.emplace_back(seen.node);
  }
  QSize before = Stage::get().screen().pixels;
  for (QSize shape : {QSize(960, 640), QSize(1408, 640)}) {
    if (shape == before) continue;
    driver.resize(shape);
    settle();
    Sight sight;
    QStringList wrong = flawsBut(meant);
    for (const Sight::Seen& seen : sight.all()) {
      bool wasUsable = std::ranges::find(usable, seen.node, &Ref<Node>::get) != usable.end();
      if (!wasUsable) continue;
      if (!Sight::reach(seen)) wrong << seen.node->path() + " is out of reach";
      if (liesUnderMargin(seen)) wrong << seen.node->path() + " lies under the screen's margin";
    }
    if (wrong.isEmpty()) continue;
    ADD_FAILURE_AT(line.file_name(), static_cast<int>(line.line()))
        << qUtf8Printable(QStringLiteral("At \"%1\", once the window is %2 × %3:\n  %4\n%5")
                              .arg(name)
                              .arg(shape.width())
                              .arg(shape.height())
                              .arg(wrong.join("\n  "), pictureOfFailure()));
  }
  // Reached even after flaws, as those are recorded without a throw; the test goes on in the size
  // it had.
  driver.resize(before);
}

void Playing::glimpse(const QString& name, const std::vector<Flaw>& meant, Line line) {
  QStringList flaws = flawsBut(meant);
  if (Album::isBeingMade()) {
    Album::add(runningTest().test_suite_name(), runningTest().name(), ++pictures_, name,
               driver.picture(), flaws);
  }
  if (flaws.isEmpty()) return;
  ADD_FAILURE_AT(line.file_name(), static_cast<int>(line.line()))
      << qUtf8Printable("The picture \"" + name + "\" has flaws:\n  " + flaws.join("\n  ") + "\n" +
                        pictureOfFailure());
}
