#include "platform/window/Application.h"

#include <unistd.h>

#include <QApplication>
#include <QIcon>
#include <QScreen>
#include <QTimer>
#include <QTranslator>

#include "platform/art/Art.h"
#include "platform/base/ClassInfo.h"
#include "platform/base/Memory.h"
#include "platform/display/PixelHeap.h"
#include "platform/display/Pixels.h"
#include "platform/stage/Stage.h"
#include "platform/time/Clock.h"
#include "platform/window/GameWindow.h"

namespace {

/// Draws after each frame, as long as it lives.
class Presenter : public Object {
 protected:
  void setUp() override {
    Stage::get().sigDrawn.add(this, [] { GameWindow::current()->present(); });
  }
};

/// The few words that Qt itself shows: the menu of a text field.
class MenuWords : public QTranslator {
 public:
  bool isEmpty() const override { return false; }
  QString translate(const char*, const char* text, const char*, int) const override {
    static const QHash<QByteArray, QString> words{
        {"&Undo", "元に戻す"},       {"&Redo", "やり直す"},  {"Cu&t", "切り取り"},
        {"&Copy", "コピー"},         {"&Paste", "貼り付け"}, {"Delete", "削除"},
        {"Select All", "すべて選択"}};
    return words.value(text);
  }
};

QIcon programIcon() {
  constexpr double Drawn = 128;
  Ref<Node> art = Art::make("icon.svg");
  QIcon icon;
  for (int side : {32, 64, 256}) {
    auto pixels = make<Pixels>(side, side);
    pixels->draw(*art, Matrix::scaling(side / Drawn, side / Drawn));
    icon.addPixmap(QPixmap::fromImage(*pixels->image()));
  }
  return icon;
}

}  // namespace

bool Application::hasDisplay() {
  return !qEnvironmentVariableIsEmpty("DISPLAY") || !qEnvironmentVariableIsEmpty("WAYLAND_DISPLAY");
}

Application::Application(int& argc, char** argv, const Options& options) {
  // The game's server and its lock end with what the starter has left open here. A browser that the
  // game starts may live longer.
  close_range(3, ~0U, CLOSE_RANGE_CLOEXEC);
  if (options.hidden || !hasDisplay()) qputenv("QT_QPA_PLATFORM", "offscreen");
  // Without a login session there is none, and Qt would complain at each start.
  if (!qEnvironmentVariableIsSet("XDG_RUNTIME_DIR")) {
    qputenv("XDG_RUNTIME_DIR", runtime_.path().toLocal8Bit());
  }
  qt_ = std::make_unique<QApplication>(argc, argv);
  Memory::keepAtHand();
  warmUpPixelHeap();
  QApplication::setQuitOnLastWindowClosed(false);
  auto* words = new MenuWords;
  words->setParent(qt_.get());
  QCoreApplication::installTranslator(words);
  QSize size = options.screen;
  if (QApplication::platformName() != "offscreen") {
    QSize room = QApplication::primaryScreen()->availableSize();
    // Wayland doesn't tell what panels take of it.
    if (QApplication::platformName() != "xcb") room.rheight() -= 32;
    size = GameWindow::fitted(size, room);
  }
  window_ = std::make_unique<GameWindow>(size);
  Stage::get().setScreen({size});
}

Application::~Application() = default;

int Application::run() {
  auto presenter = make<Presenter>();
  alarm_ = std::make_unique<QTimer>();
  alarm_->setSingleShot(true);
  alarm_->setTimerType(Qt::PreciseTimer);
  alarm_->callOnTimeout([this] {
    Clock::runUntil(Clock::now());
    arm();
  });
  Clock::setWakeUp([this] { arm(); });
  arm();
  QApplication::setWindowIcon(programIcon());
  window_->show();
  int code = QApplication::exec();
  Clock::setWakeUp(nullptr);
  alarm_.reset();
  presenter->dispose();
  return code;
}

void Application::quit() {
  QCoreApplication::quit();
}

void Application::redraw() {
  if (GameWindow* window = GameWindow::current()) window->update();
}

void Application::arm() {
  // A long wait is cut short now and then, since the device's sleep stops this timer.
  constexpr double Longest = 60'000;
  double wait = std::clamp(Clock::nextDue() - Clock::now(), 0.0, Longest);
  alarm_->start(static_cast<int>(std::ceil(wait)));
}
