/*
 * Measures how long the game takes to start, how much memory it then uses and what a frame of its
 * title costs. For the starts, `play` runs this program again as a child; there `startOnce` runs
 * the game with a `Starter`, which presses buttons and prints a line for each thing that appears.
 * The parent notes when each line arrives. `starts` does this once for all the measures that need
 * it, while `titleFrame` runs the game in this process under a driver.
 */
#include <QCoreApplication>
#include <QElapsedTimer>
#include <QFile>
#include <QProcess>
#include <QTemporaryDir>
#include <cstdio>

#include "Measures.h"
#include "app/Main.h"
#include "helper/player/TutorialStatus.h"
#include "platform/driver/Driver.h"
#include "platform/files/Files.h"
#include "platform/stage/Stage.h"
#include "platform/window/Application.h"
#include "platform/window/GameWindow.h"
#include "support/StandIn.h"
#include "zel/ui/component/TmButton.h"

namespace {

/// The game in a program of its own and in real time, as a player starts it. It tells of what has
/// come on the screen, plays on to the room if it's the first start, and ends.
class Starter : public Object {
 protected:
  void setUp() override { Stage::get().sigDrawn.add(this, &Starter::look); }

 private:
  // Runs after each drawn frame and presses at most one button, so that the next frame can show
  // what came of it. A start ends either at the title or, without a report, when "chara" is on the
  // stage.
  void look() {
    tell("picture");
    if (press("btnAccept")) return tell("terms");
    if (press("btnStartSoon") || press("btnNo") || press("btnOk")) return;
    if (find("btnStartApp")) {
      tell("title");
      Application::quit();
    } else if (Stage::get().find("chara")) {
      Application::quit();
    }
  }

  void tell(const char* what) {
    if (told_.contains(what)) return;
    told_ << what;
    std::printf("%s %d\n", what, memoryInKb());
    // Output to a pipe is held back until the buffer is full; without the flush the parent would
    // get the line late and note a wrong time.
    std::fflush(stdout);
  }

  static int memoryInKb() {
    QFile status("/proc/self/status");
    if (!status.open(QIODevice::ReadOnly)) return 0;
    for (const QByteArray& line : status.readAll().split('\n')) {
      // The line looks like "VmRSS:   204800 kB", of which the number is kept.
      if (line.startsWith("VmRSS:")) return line.mid(6).trimmed().split(' ')[0].toInt();
    }
    return 0;
  }

  static Ref<TmButton> find(const char* name) {
    auto button = Stage::get().find<TmButton>(name);
    // A hidden button counts as absent, so it is neither pressed nor taken for a sign that its
    // screen is there.
    return button && button->visible() ? button : nullptr;
  }
  static bool press(const char* name) {
    auto button = find(name);
    if (button) button->sigTouch.dispatch(button.get());
    return bool(button);
  }

  QStringList told_;
};

struct Moment {
  double ms = 0;  // since the program was started
  double mb = 0;
};

// Starts the game once on the folder and returns when each reported thing came, by name. A game
// that is still running after 30 seconds is killed, and what it has told until then is kept.
std::map<QString, Moment> play(const QString& folder) {
  std::map<QString, Moment> moments;
  QElapsedTimer time;
  time.start();
  QProcess game;
  game.setProcessChannelMode(QProcess::ForwardedErrorChannel);
  game.start("/proc/self/exe", {"start-once", folder});
  while (game.state() != QProcess::NotRunning && time.elapsed() < 30'000) {
    QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents, 5);  // the server has questions
    while (game.canReadLine()) {
      QStringList words = QString::fromUtf8(game.readLine()).trimmed().split(' ');
      // The time is taken when the line is read here, so it includes starting the process.
      // Kilobytes become megabytes: 204800 gives 200.
      moments[words[0]] = {double(time.elapsed()), words.value(1).toInt() / 1024.};
    }
  }
  game.kill();
  game.waitForFinished();
  return moments;
}

struct Starts {
  std::map<QString, Moment> first, later;
};

const Starts& starts() {
  static const Starts found = [] {
    Driver driver;
    StandIn server;
    QTemporaryDir files;
    // The values in braces are evaluated from left to right: the first start finds an empty
    // folder, the second what the first has left there.
    Starts starts{play(files.path()), play(files.path())};
    for (int i = 0; i < 2; ++i) {  // what else the machine does shouldn't count
      for (auto& [name, moment] : play(files.path())) {
        // The fastest of three later starts counts, for each name by itself: 900, 850 and 870 ms
        // give 850. The memory comes from the same start as the time.
        if (moment.ms < starts.later[name].ms) starts.later[name] = moment;
      }
    }
    return starts;
  }();
  return found;
}

// `at` throws if that moment was never reported, so a failed start gives no figure.
double later(const char* name) {
  return starts().later.at(name).ms;
}

/// The processor's time for a frame of the title with its creature, over two minutes.
double titleFrame() {
  QTemporaryDir files;
  Files::setRoot(files.path());
  Driver driver;
  StandIn server;
  auto game = Stage::get().addChild(make<Main>());
  // The first game is only played through to the room, so that the second one, on the same files,
  // stops at the title.
  for (const char* next : {"btnAccept", "btnStartSoon", "btnNo"}) {
    driver.until([&] { return bool(driver.find(next)); });
    driver.settle();
    driver.tap(next);
  }
  driver.until([&] { return bool(driver.find("chara")); });
  ClientStatus::instance().setFlag(ClientFlagId::DONE_EXPLAIN_AD, true);
  Stage::get().removeChild(game);
  game = Stage::get().addChild(make<Main>());
  driver.until([&] { return bool(driver.find("btnClose")); });
  driver.settle();
  driver.tap("btnClose");
  // Ten seconds pass and one frame is presented before the measuring, to keep the opening of the
  // title out of it.
  driver.run(10);
  GameWindow* window = GameWindow::current();
  window->present();
  const int frames = 120 * Stage::FrameRate;
  double before = processorMs();
  for (int i = 0; i < frames; ++i) {
    driver.run(1.0 / Stage::FrameRate);
    window->present();
  }
  double time = processorMs() - before;
  Stage::get().removeChild(game);
  return time / frames;
}

}  // namespace

int startOnce(const QString& folder) {
  Files::setRoot(folder);
  int argc = 1;
  char name[] = "pomul";
  char* argv[] = {name, nullptr};
  Application application(argc, argv, {.hidden = true});
  // The `Starter` is held here until `run` returns, which its own call of `quit` brings about.
  auto player = make<Starter>();
  Stage::get().addChild(make<Main>());
  return application.run();
}

static AddMeasure picture("start.picture", [] { return later("picture"); });
// The terms are taken from the first start, on the empty folder; the other figures of the starts
// come from the later ones.
static AddMeasure terms("start.terms", [] { return starts().first.at("terms").ms; });
static AddMeasure title("start.title", [] { return later("title"); });
static AddMeasure memory("title.memory", [] { return starts().later.at("title").mb; }, "MB");
static AddMeasure frame("title.frame", titleFrame);
