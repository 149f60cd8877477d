/*
 * Joins the one native window to the stage, in both directions. Input arrives in event(), is
 * turned into stage places and Clock times, and goes on to the Stage after the timers due before
 * it have run. Pictures go the other way: present() has the renderer bring back_ up to date and
 * marks what changed, and paintEvent() merely copies those parts. Sizes come in window units,
 * screen pixels and stage units, and measure() must have told the Stage the present size before
 * they are converted.
 */
#include "platform/window/GameWindow.h"

#include <QCloseEvent>
#include <QCoreApplication>
#include <QKeyEvent>
#include <QPainter>
#include <QPushButton>
#include <QTouchEvent>
#include <QVBoxLayout>
#include <limits>

#include "platform/display/Drawing.h"
#include "platform/files/Files.h"
#include "platform/stage/Stage.h"
#include "platform/time/Clock.h"

namespace {

GameWindow* theWindow = nullptr;
using Phase = TouchEvent::Phase;
constexpr int SystemBarWidth = 48;

}  // namespace

// The offset starts at infinity so that the first event's own offset replaces it in timeOf().
GameWindow::GameWindow(QSize size) : stampOffset_(std::numeric_limits<double>::infinity()) {
  theWindow = this;
  setWindowTitle(QStringLiteral("ぽむる"));
  setAttribute(Qt::WA_OpaquePaintEvent);
  setAttribute(Qt::WA_AcceptTouchEvents);
  setMouseTracking(true);
  setFocusPolicy(Qt::StrongFocus);
  setMinimumSize(320, 240);
  resize(size);
}

GameWindow::~GameWindow() {
  theWindow = nullptr;
}

QSize GameWindow::fitted(QSize size, QSize room) {
  constexpr QSize Frame(16, 48);  // about what the system puts around it
  // Never grows the size: 960 by 640 in a room of 976 by 368 is bounded to 960 by 320 and, keeping
  // its shape, becomes 480 by 320.
  return size.scaled((room - Frame).boundedTo(size), Qt::KeepAspectRatio);
}

GameWindow* GameWindow::current() {
  return theWindow;
}

void GameWindow::showSystemBar(bool visible) {
  if (visible == (systemBar_ != nullptr)) return;
  // The pointer is emptied before the bar is deleted, so nothing called meanwhile finds a dying
  // widget.
  delete std::exchange(systemBar_, nullptr);
  if (visible) {
    systemBar_ = new QWidget(this);
    systemBar_->setStyleSheet("background: black; color: white; border: 0; font-size: 24px");
    auto* column = new QVBoxLayout(systemBar_);
    column->setContentsMargins({});
    auto addButton = [&](const QString& mark, auto act) {
      auto* button = new QPushButton(mark);
      button->setFocusPolicy(Qt::NoFocus);
      button->setMinimumHeight(2 * SystemBarWidth);
      connect(button, &QPushButton::clicked, this, act);
      column->addWidget(button);
    };
    addButton("○", [this] { showMinimized(); });
    addButton("◁", [this] {
      // Both halves go through key(), as from a real back key. They carry no stamp, so timeOf()
      // takes the present moment.
      for (QEvent::Type type : {QEvent::KeyPress, QEvent::KeyRelease}) {
        QKeyEvent back(type, Qt::Key_Back, Qt::NoModifier);
        key(back);
      }
    });
    systemBar_->show();
  }
  // The window keeps its size, so Qt sends no such event, yet the bar needs its place and the
  // stage its new width.
  resizeEvent(nullptr);
}

void GameWindow::measure() {
  // The bar's strip is taken from the stage: a window of 1008 by 640 leaves 960 by 640 units,
  // which are 1920 by 1280 pixels at a ratio of 2.
  QSize units = size() - QSize(systemBar_ ? SystemBarWidth : 0, 0);
  Stage::get().setScreen({units * devicePixelRatio(), devicePixelRatio()});
}

void GameWindow::present() {
  // How fine the screen is may be known late or change amid the game, and no event tells of it.
  measure();
  const Screen& screen = Stage::get().screen();
  if (back_.size() != screen.pixels) back_ = QImage(screen.pixels, QImage::Format_RGB32);
  QRect visible = screen.toPixels().map(screen.visible()).toRect();
  Matrix toUnits = Matrix::scaling(1 / screen.pixelsPerUnit, 1 / screen.pixelsPerUnit);
  for (const QRect& change :
       renderer_.update(Stage::get(), screen.toPixels(), back_, visible & back_.rect())) {
    // Changes come in pixels, while update() takes window units. Rounding outwards keeps a
    // half-covered unit from being left out.
    update(toUnits.map(QRectF(change)).toAlignedRect());
  }
  // Enough for what a full screen shows and showed a moment ago.
  Drawing::trimRasters(static_cast<size_t>(back_.sizeInBytes()) * 8 + (16 << 20));
}

QImage GameWindow::picture() {
  // Brings back_ up to date first, or the grab could show an earlier frame. It also holds the
  // child widgets, such as web pages.
  present();
  return grab().toImage().convertToFormat(QImage::Format_RGB32);
}

void GameWindow::paintEvent(QPaintEvent* event) {
  // The system may ask for a picture before the first frame was drawn.
  if (back_.isNull()) present();
  QPainter painter(this);
  double ratio = Stage::get().screen().pixelsPerUnit;
  // Pixel by pixel, since the parts of a picture that is scaled don't fit together.
  painter.scale(1 / ratio, 1 / ratio);
  painter.setCompositionMode(QPainter::CompositionMode_Source);
  // Qt would wake its threads for more lines at once, which takes longer than copying them.
  constexpr int Lines = 90;
  for (const QRect& change : event->region()) {
    QRect area = Matrix::scaling(ratio, ratio).map(QRectF(change)).toAlignedRect() & back_.rect();
    for (int top = area.top(); top <= area.bottom(); top += Lines) {
      // The cut with `area` shortens the last strip: 200 lines are copied as 90, 90 and 20.
      QRect part = area & QRect(area.x(), top, area.width(), Lines);
      painter.drawImage(part.topLeft(), back_, part);
    }
  }
}

// The event isn't looked at, and showSystemBar() passes null.
void GameWindow::resizeEvent(QResizeEvent*) {
  if (systemBar_) systemBar_->setGeometry(width() - SystemBarWidth, 0, SystemBarWidth, height());
  measure();
  if (isVisible()) present();
}

void GameWindow::closeEvent(QCloseEvent*) {
  // The stage hears of it before the loop is told to end. quit() is needed, since Application
  // keeps Qt from quitting with its last window.
  Stage::get().setActive(false);
  QCoreApplication::quit();
}

void GameWindow::changeEvent(QEvent* event) {
  if (event->type() == QEvent::WindowStateChange) updateActive();
  if (event->type() == QEvent::ActivationChange) Stage::get().setInFront(isActiveWindow());
}
void GameWindow::showEvent(QShowEvent*) {
  updateActive();
}
void GameWindow::hideEvent(QHideEvent*) {
  updateActive();
}

void GameWindow::updateActive() {
  Stage::get().setActive(isVisible() && !isMinimized());
  // From now on the system may end the program without a word.
  if (!Stage::get().isActive()) Files::finishSaving();
}

QPointF GameWindow::toStage(QPointF place) const {
  return Stage::get().screen().toUnits().inverted().map(place);
}

double GameWindow::unitsPerStageUnit() const {
  // Takes the horizontal scale for both directions.
  return Stage::get().screen().toUnits().a;
}

QRect GameWindow::toWindow(const QRectF& stageRect) const {
  return Stage::get().screen().toUnits().map(stageRect).toRect();
}

// Turns an event's stamp into Clock time and runs the timers due until then, so that they come
// before the event. The smallest distance seen is kept, so the result never lies after now. Stamp
// 1000 at 51020 gives an offset of 50020, and stamp 1100 at 51105 lowers it to 50005; stamp 1200,
// handled at 51240, then counts as 51205. Without a stamp, or more than a second behind, the
// present is taken.
double GameWindow::timeOf(quint64 stamp) {
  double now = Clock::now();
  // The window system counts from a moment of its own. The quickest event so far tells it best.
  stampOffset_ = std::min(stampOffset_, now - static_cast<double>(stamp));
  double time = stamp == 0 ? now : static_cast<double>(stamp) + stampOffset_;
  if (now - time > 1000) time = now;
  Clock::runUntil(time);
  return time;
}

void GameWindow::mouse(QMouseEvent& event, Phase phase) {
  double time = timeOf(event.timestamp());
  QPointF place = toStage(event.position());
  // A move without a held button is no touch.
  if (!held_ && phase == Phase::Move) return Stage::get().hover(place, time);
  // Moves are let through, since they name no button of their own.
  if (event.button() != Qt::LeftButton && phase != Phase::Move) return;
  // It was lifted where the system told nobody, such as outside while the window was minimised.
  if (phase == Phase::Move && !(event.buttons() & Qt::LeftButton)) phase = Phase::Cancel;
  // Cancel ends the hold as End does, so the moves that follow are hovering again.
  held_ = phase == Phase::Begin || phase == Phase::Move;
  TouchEvent touch;
  touch.phase = phase;
  touch.alone = phase == Phase::Begin;
  touch.stage = place;
  touch.time = time;
  Stage::get().touch(touch);
}

/// The back key, held down, would open and close the same question over and over. The system
/// doesn't always mark what it repeats, but no hand is that quick.
bool GameWindow::isRepeated(const QKeyEvent& event) {
  constexpr quint64 Quickest = 10;
  if (event.type() == QEvent::KeyRelease) {
    // Kept as the event's own stamp, not as Clock time, since it is compared with other stamps.
    backLifted_ = event.timestamp();
    return event.isAutoRepeat();
  }
  // Lifted at 5000, a press at 5006 is taken for a repeat and one at 5030 is not.
  return event.isAutoRepeat() || (backLifted_ > 0 && event.timestamp() < backLifted_ + Quickest);
}

void GameWindow::key(QKeyEvent& event) {
  // Called for the timers that it runs; the time itself isn't needed.
  timeOf(event.timestamp());
  KeyEvent key;
  key.key = event.key() == Qt::Key_Escape ? Qt::Key_Back : event.key();
  // Ends here, so the stage never hears of the repeat. Other keys may repeat.
  if (key.key == Qt::Key_Back && isRepeated(event)) return event.accept();
  key.text = event.text();
  key.shift = event.modifiers() & Qt::ShiftModifier;
  key.control = event.modifiers() & Qt::ControlModifier;
  Stage::get().press(key, event.type() == QEvent::KeyPress);
  event.setAccepted(key.isDefaultPrevented());
}

bool GameWindow::event(QEvent* event) {
  switch (event->type()) {
    case QEvent::MouseButtonPress:
    // Qt reports the second press of a quick pair as a double click, which has to begin a touch
    // like the first.
    case QEvent::MouseButtonDblClick:
      setFocus();
      mouse(static_cast<QMouseEvent&>(*event), Phase::Begin);
      return true;
    case QEvent::MouseMove:
      mouse(static_cast<QMouseEvent&>(*event), Phase::Move);
      return true;
    case QEvent::MouseButtonRelease:
      mouse(static_cast<QMouseEvent&>(*event), Phase::End);
      return true;
    case QEvent::Wheel: {
      constexpr double StageUnitsPerStep = 80, Step = 120;
      auto& wheel = static_cast<QWheelEvent&>(*event);
      // One notch towards the user is -120 and gives 80 stage units; the sign is turned so that
      // this counts as positive.
      Stage::get().turnWheel(toStage(wheel.position()),
                             -wheel.angleDelta().y() / Step * StageUnitsPerStep);
      return true;
    }
    case QEvent::TouchBegin:
    case QEvent::TouchUpdate:
    case QEvent::TouchEnd:
    case QEvent::TouchCancel: {
      auto& touches = static_cast<QTouchEvent&>(*event);
      // Once for the whole event, so that its points share one time and timers run before the
      // first of them.
      double time = timeOf(touches.timestamp());
      for (const QEventPoint& point : touches.points()) {
        if (point.state() == QEventPoint::Stationary) continue;
        TouchEvent touch;
        touch.id = point.id();
        touch.phase = event->type() == QEvent::TouchCancel            ? Phase::Cancel
                      : point.state() == QEventPoint::State::Pressed  ? Phase::Begin
                      : point.state() == QEventPoint::State::Released ? Phase::End
                                                                      : Phase::Move;
        // Only a finger that comes down while no other is there is alone.
        touch.alone = event->type() == QEvent::TouchBegin && touches.points().size() == 1;
        touch.stage = toStage(point.position());
        touch.time = time;
        Stage::get().touch(touch);
      }
      return true;
    }
    case QEvent::KeyPress:
    case QEvent::KeyRelease:
      key(static_cast<QKeyEvent&>(*event));
      return true;
    default:
      return QWidget::event(event);
  }
}
