/*
 * Plays the game on a clock that stands still unless it is moved. Time passes through run(), which
 * lets outside work end, moves the clock to the next due call and runs it; the waiting and tapping
 * steps build on that. Fingers reach the stage as touch events, while native widgets get Qt events
 * of their own. The static givenUp_ and held_ say which outside work isn't waited for.
 */
#include "platform/driver/Driver.h"

#include <QApplication>
#include <QElapsedTimer>
#include <QKeyEvent>
#include <QPointer>
#include <QTimer>

#include "platform/stage/Stage.h"
#include "platform/text/Text.h"
#include "platform/time/Clock.h"
#include "platform/time/Helpers.h"
#include "platform/window/GameWindow.h"

namespace {

constexpr double Frame = 1.0 / Stage::FrameRate;

/// Every visible node, front to back. Stops when the visitor says so.
bool visit(Node* node, const std::function<bool(Node*)>& visitor) {
  if (!node->visible() || node->alpha() == 0) return false;
  if (Container* container = node->asContainer()) {
    const auto& children = container->children();
    for (auto at = children.rbegin(); at != children.rend(); ++at) {
      if (visit(at->get(), visitor)) return true;
    }
  }
  return visitor(node);
}

Ref<Node> withText(const QString& text) {
  Ref<Node> found;
  visit(&Stage::get(), [&](Node* node) {
    auto* field = dynamic_cast<Text*>(node);
    if (field && field->text().contains(text)) found = Ref<Node>(node);
    return static_cast<bool>(found);
  });
  return found;
}

}  // namespace

/// While one lives, it is the game that works.
class Driver::Turn {
 public:
  // Turns nest, as when skip() calls run(); the outermost alone keeps the time, or the inner span
  // would count twice.
  explicit Turn(Driver& driver) : driver_(driver), isOutermost_(!driver.turnBegan_) {
    if (isOutermost_) driver.turnBegan_ = Helpers::busyMs();
  }
  ~Turn() {
    if (!isOutermost_) return;
    // Must come before the reset: gameMs() adds the running turn to the sum only while turnBegan_
    // is set.
    driver_.gameMs_ = driver_.gameMs();
    driver_.turnBegan_.reset();
  }

 private:
  Driver& driver_;
  bool isOutermost_;
};

double Driver::gameMs() const {
  return gameMs_ + (turnBegan_ ? Helpers::busyMs() - *turnBegan_ : 0);
}

Driver::Driver(const Options& options) {
  Device::set(options.device);
  Clock::freeze();
  Clock::moveTo(std::ceil(Clock::now()));  // the same sums of time in every run
  application_ = std::make_unique<Application>(
      argc_, argv_, Application::Options{.screen = options.screen, .hidden = true});
  application_->window().show();
  application_->window().activateWindow();
  QCoreApplication::processEvents();
}

Driver::~Driver() {
  Stage::get().removeAllChildren();  // their letters end with Qt's program
}

void Driver::finishWork() {
  QCoreApplication::processEvents();
  // processEvents() leaves objects given to deleteLater() alone when no event loop runs around it,
  // so their deletion is asked for here.
  QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
  if (PendingWork::count(PendingWork::Outside, givenUp_) == 0) {
    held_ = 0;
    return;
  }
  QElapsedTimer waited;
  waited.start();
  // Sleeps until something happens. The timer wakes it to look at its patience.
  QTimer wakeUp;
  wakeUp.start(20);
  while (int open = PendingWork::count(PendingWork::Outside, givenUp_)) {
    // Patience counts real milliseconds, not the clock's. With two calls open and one of them
    // held, this waits until one ends; then 1 <= 1 lets time go on.
    if (open <= held_ || waited.elapsed() > patience * 1000) {
      // All that has begun by now is given up, so the next step doesn't spend the same patience
      // again.
      givenUp_ = PendingWork::last();
      break;
    }
    QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
  }
  held_ = 0;
}

void Driver::awaitHeldCalls() {
  givenUp_ = 0;
  held_ = 0;
}

void Driver::run(double seconds) {
  Turn turn(*this);
  double end = Clock::now() + seconds * 1000;
  int turns = 0;
  for (;;) {
    finishWork();
    double due = Clock::nextDue();
    if (due > end) break;
    // Something that always has one more turn to make must not stop time.
    turns = due <= Clock::now() ? turns + 1 : 0;
    // After 1000 rounds without progress, each further one costs a millisecond, so that the end is
    // reached.
    Clock::moveTo(turns > 1000 ? Clock::now() + 1 : due);
    Clock::runUntil(Clock::now());
  }
  Clock::moveTo(end);
}

// Where run() stops at every due time, this moves once: skip(2) puts the clock 2000 ms on, and
// what fell due in between sees the late time. The frame after it lets what that began go on.
void Driver::skip(double seconds) {
  Turn turn(*this);
  finishWork();
  Clock::moveTo(Clock::now() + seconds * 1000);
  Clock::runUntil(Clock::now());
  run(Frame);
}

bool Driver::until(const std::function<bool()>& condition, double seconds) {
  // The condition is asked before any time passes and after each frame, each time ahead of the
  // limit, so it still wins in the last frame.
  for (double end = Clock::now() + seconds * 1000; !condition(); run(Frame)) {
    if (Clock::now() >= end) return false;
  }
  return true;
}

void Driver::settle(double seconds) {
  // Two frames first, so that what the last touch sets off can begin before it is asked about.
  run(2 * Frame);
  until(
      [] {
        return PendingWork::count(PendingWork::Outside) == 0 &&
               PendingWork::count(PendingWork::Movement) == 0 && !Clock::isWaiting(0.5);
      },
      seconds);
  skip(Stage::TimeToSee);
}

Ref<Node> Driver::find(const QString& name) {
  Ref<Node> found;
  visit(&Stage::get(), [&](Node* node) {
    if (node->name() == name) found = Ref<Node>(node);
    return static_cast<bool>(found);
  });
  return found;
}

bool Driver::shows(const QString& text) {
  return static_cast<bool>(withText(text));
}

void Driver::throwMissing(const QString& name) {
  QStringList names;
  visit(&Stage::get(), [&](Node* node) {
    if (!node->name().isEmpty()) names << node->name();
    if (auto* field = dynamic_cast<Text*>(node)) names << "\"" + field->text() + "\"";
    return false;
  });
  throw std::runtime_error(
      (name + " isn't on the stage; there are: " + names.join(", ")).toStdString());
}

// Names come before texts. The place is worked out after the wait, so a node that slides meanwhile
// is hit where it is by then.
void Driver::tap(const QString& name) {
  Ref<Node> node = find(name);
  if (!node) node = withText(name);
  if (!node) throwMissing(name);
  run(Stage::TimeToSee);
  tap(node->boundsIn(Stage::get()).center());
}

void Driver::tap(QPointF place) {
  press(place);
  run(0.06);
  release();
  run(Frame);
}

// The finger is an index from 0 to 9. Its place is kept for release(), which is given none.
void Driver::touch(int phase, QPointF place, int finger) {
  Turn turn(*this);
  TouchEvent event;
  event.id = finger;
  event.phase = static_cast<TouchEvent::Phase>(phase);
  event.stage = fingers_[finger] = place;
  event.time = Clock::now();
  // Looks at down_ before this finger is entered there; the other way round no finger would be
  // alone.
  event.alone = event.phase == TouchEvent::Phase::Begin && down_.none();
  down_[finger] = event.phase == TouchEvent::Phase::Begin || event.phase == TouchEvent::Phase::Move;
  Stage::get().touch(event);
}

void Driver::press(QPointF place, int finger) {
  touch(static_cast<int>(TouchEvent::Phase::Begin), place, finger);
}
void Driver::moveTo(QPointF place, int finger) {
  touch(static_cast<int>(TouchEvent::Phase::Move), place, finger);
}
void Driver::release(int finger) {
  touch(static_cast<int>(TouchEvent::Phase::End), fingers_[finger], finger);
}

// Walks in steps of 16 ms: 0.3 s makes 18 moves along the line, the first about 5 % of the way,
// then one to the very end. A duration of 0 still gives that last one.
void Driver::drag(QPointF from, QPointF to, double seconds) {
  constexpr double Step = 0.016;
  press(from);
  for (double t = Step; t < seconds; t += Step) {
    run(Step);
    moveTo(from + (to - from) * (t / seconds));
  }
  run(Step);
  moveTo(to);
  release();
}

bool Driver::dragNative(QPointF from, QPointF to) {
  GameWindow* window = GameWindow::current();
  auto inWindow = [&](QPointF place) { return window->toWindow({place, QSizeF(1, 1)}).topLeft(); };
  // Guarded, since handling the press may delete the widget; send() does nothing then.
  QPointer<QWidget> target = window->childAt(inWindow(from));
  if (!target) return false;
  auto send = [&](QEvent::Type type, QPointF place) {
    if (!target) return;
    QPoint at = inWindow(place);
    QMouseEvent event(type, target->mapFrom(window, at), window->mapToGlobal(at), Qt::LeftButton,
                      Qt::LeftButton, {});
    QApplication::sendEvent(target, &event);
  };
  // Qt gives focus by click only for events from the system, not for sent ones.
  if (target->focusPolicy() & Qt::ClickFocus) target->setFocus(Qt::MouseFocusReason);
  send(QEvent::MouseButtonPress, from);
  if (to != from) send(QEvent::MouseMove, to);
  send(QEvent::MouseButtonRelease, to);
  return true;
}

std::vector<QRectF> Driver::nativeViews() {
  std::vector<QRectF> places;
  Matrix toStage = Stage::get().screen().toPixels().inverted();
  for (auto* view : GameWindow::current()->findChildren<QWidget*>(Qt::FindDirectChildrenOnly)) {
    if (view->isVisible() && !view->isWindow()) {
      places.push_back(toStage.map(QRectF(view->geometry())));
    }
  }
  return places;
}

bool Driver::canType() {
  QWidget* field = QApplication::focusWidget();
  return field && field->testAttribute(Qt::WA_InputMethodEnabled);
}

void Driver::type(const QString& text) {
  if (!canType()) throw std::runtime_error("no text field has the focus");
  QWidget* field = QApplication::focusWidget();
  // Goes by whole characters, so one that takes two UTF-16 units arrives as one key press.
  for (char32_t character : text.toStdU32String()) {
    QKeyEvent down(QEvent::KeyPress, 0, Qt::NoModifier, QString::fromUcs4(&character, 1));
    QApplication::sendEvent(field, &down);
  }
  run(Frame);
}

void Driver::key(int key) {
  Turn turn(*this);
  QWidget* target = QApplication::focusWidget();
  if (!target) target = &application_->window();
  for (auto type : {QEvent::KeyPress, QEvent::KeyRelease}) {
    QKeyEvent event(type, key, Qt::NoModifier);
    QApplication::sendEvent(target, &event);
  }
  run(Frame);
}

void Driver::setActive(bool active) {
  Stage::get().setActive(active);
  Stage::get().setInFront(active);
}

void Driver::resize(QSize screen) {
  application_->window().resize(screen);
  Stage::get().setScreen({screen});
  run(Frame);
}

QImage Driver::picture() {
  return application_->window().picture();
}

void Driver::savePicture(const QString& path) {
  if (!picture().save(path)) throw std::runtime_error("can't write " + path.toStdString());
}
