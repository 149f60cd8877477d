#include <QDir>
#include <QProcess>
#include <set>

#include "HomeGame.h"
#include "tour/GrandTour.h"

namespace {

/// The tour with every frame drawn, and with a rest wherever it hasn't been yet.
class TimedTour : public GrandTour {
 public:
  struct Screen {
    double longestMs = 0;  // for which the main thread was held up between two frames
    double restMs = 0;     // of processor time a frame, all threads
  };
  std::map<QString, Screen> screens;

  TimedTour() : watch_(make<Object>()) {
    Stage::get().sigDrawn.add(watch_.get(), [this] { draw(); });
  }
  ~TimedTour() override { watch_->dispose(); }

  /// The figures are those of all screens, or there are none.
  void requireAll() const {
    if (QStringList names = missed(); !names.isEmpty()) {
      throw std::runtime_error("the tour has missed " + names.join(' ').toStdString());
    }
  }

 private:
  void TestBody() override {}

  void draw() {
    GameWindow::current()->present();
    double now = driver.gameMs();
    double held = now - std::exchange(lastFrame_, now);
    // Up to the title's first frame it is the program that starts, which `start.title` measures.
    if (!std::exchange(hasStarted_, hasStarted_ || Director::runningScene())) return;
    double& longest = screens[whereabouts()].longestMs;
    longest = std::max(longest, held);
  }

  void stop() override {
    constexpr int ToCalmDown = 2, Resting = 5;  // seconds
    QString place = whereabouts();
    if (!restedAt_.insert(place).second) return;
    driver.run(ToCalmDown);
    double before = processorMs();
    driver.run(Resting);
    double ms = (processorMs() - before) / (Resting * Stage::FrameRate);
    // What goes on to something else by itself is never at rest.
    if (whereabouts() == place) screens[place].restMs = ms;
  }

  Ref<Object> watch_;
  double lastFrame_ = 0;
  bool hasStarted_ = false;
  std::set<QString> restedAt_;
};

/// A device on which all content is in the cache, and nothing else: another run of the program has
/// made the tour there, so that this one has read and drawn nothing yet.
struct UsedDevice {
  QTemporaryDir folder;

  UsedDevice() {
    QString root = folder.path();
    if (QProcess::execute(QFileInfo("/proc/self/exe").symLinkTarget(), {"tour-once", root}) != 0) {
      throw std::runtime_error("the tour that fills the cache has failed");
    }
    QDir(root + "/documents").removeRecursively();
    QDir(root + "/caches/quorbi").removeRecursively();
    Files::setRoot(root);
  }
};

/// The four figures of the tour, after those of each single screen.
std::vector<Figure> tourFigures() {
  UsedDevice device;
  TimedTour tour;
  tour.begin();
  tour.goRound();
  double afterOne = residentMb();
  tour.goRound();
  double afterTwo = residentMb();
  tour.requireAll();

  auto worst = [&](const char* name, double TimedTour::Screen::* value) {
    auto at = std::ranges::max_element(tour.screens, {},
                                       [&](const auto& entry) { return entry.second.*value; });
    return Figure{name, at->second.*value, "ms (" + at->first + ")"};
  };
  std::vector<Figure> figures;
  for (const auto& [name, screen] : tour.screens) {
    figures.push_back({"longest." + name, screen.longestMs, "ms"});
    if (screen.restMs > 0) figures.push_back({"rest." + name, screen.restMs, "ms"});
  }
  figures.insert(figures.end(), {worst("screens.slowest", &TimedTour::Screen::longestMs),
                                 worst("screens.frame", &TimedTour::Screen::restMs),
                                 {"game.memory", afterOne, "MB"},
                                 {"game.growth", afterTwo - afterOne, "MB"}});
  return figures;
}

const std::initializer_list<QString> TourFigures = {"screens.slowest", "screens.frame",
                                                    "game.memory", "game.growth"};

const bool tourIsAdded = [] {
  for (const QString& name : TourFigures) {
    measures()[name] = [name] {
      std::vector<Figure> figures = tourFigures();
      std::erase_if(figures, [&](const Figure& figure) { return figure.name != name; });
      return figures;
    };
  }
  measures()["tour"] = [] {
    std::vector<Figure> figures = tourFigures();
    return std::vector(figures.end() - TourFigures.size(), figures.end());
  };
  measures()["tour.each"] = tourFigures;
  return true;
}();

}  // namespace

int tourOnce(const QString& folder) {
  Files::setRoot(folder);
  struct : GrandTour {
    void TestBody() override {}
  } tour;
  tour.begin();
  tour.goRound();
  return 0;
}
