#include "support/Wanderer.h"

#include <sanitizer/common_interface_defs.h>
#include <unistd.h>

#include <QApplication>
#include <QDialog>
#include <QDirIterator>
#include <QRegularExpression>
#include <csignal>

#include "model/player/FlagId.h"
#include "model/player/UserData.h"
#include "platform/ads/PracticeAds.h"
#include "platform/art/View.h"
#include "platform/base/Guard.h"
#include "platform/files/Assets.h"
#include "platform/net/Network.h"
#include "platform/stage/Stage.h"
#include "platform/text/Text.h"
#include "platform/time/Clock.h"
#include "support/Detour.h"
#include "support/Sight.h"
#include "zel/ui/touch/TouchManager.h"

namespace {

// Seconds of the game.
constexpr double SeeksWayOutAfter = 20, StuckAfter = 120;
constexpr double SlowestReply = 45, ClosedScenesGoWithin = 70;
// A script may hold a change back until it has shown it.
constexpr double ComparesEvery = 10, MayDifferFor = 30;

Wanderer* walking = nullptr;

double secondsNow() {
  return Clock::now() / 1000;
}

bool isPastTutorial() {
  return UserData::viewer()->flags.get(FlagId::COMPLETE_OPENING_TUTORIAL);
}

QString sourceOf(const QString& path) {
  QFile file(path);
  return file.open(QIODevice::ReadOnly) ? QString::fromUtf8(file.readAll()) : QString();
}

/// The scenes of the players' game from which no other is derived.
QSet<QString> allScenes() {
  static const QRegularExpression declared(R"(^class (\w+)(?: final)?\s+: public (\w+))",
                                           QRegularExpression::MultilineOption);
  QSet<QString> scenes, bases;
  QDirIterator files(Assets::path("art") + "/../../src/scenes", {"*.h"}, QDir::Files,
                     QDirIterator::Subdirectories);
  while (files.hasNext()) {
    if (files.next().contains("/development/")) continue;
    for (const auto& match : declared.globalMatch(sourceOf(files.filePath()))) {
      QString name = match.captured(1);
      if (name.endsWith("Scene") && !name.endsWith("BaseScene")) scenes << name;
      bases << match.captured(2);
    }
  }
  return scenes - bases;
}

}  // namespace

Wanderer::~Wanderer() {
  walking = nullptr;
  QFile file(qEnvironmentVariable("WANDER_REACHED"));
  if (file.fileName().isEmpty() || !file.open(QIODevice::Append)) return;
  for (const QString& name : std::as_const(reached_)) file.write(name.toUtf8() + "\n");
}

void Wanderer::tellNeverReached(const QString& file) {
  QSet<QString> views;
  for (const ClassInfo* view : View::all()) views << view->name();
  for (auto [what, names] : {std::pair("Scenes", allScenes()), {"Views", views}}) {
    for (const QString& name : sourceOf(file).split('\n')) names.remove(name);
    QStringList list = names.values();
    list.sort();
    std::printf("%s never reached: %s\n", what,
                qUtf8Printable(list.isEmpty() ? "none" : list.join(' ')));
  }
}

void Wanderer::wanderAs(const QString& name, const Walk& how) {
  constexpr QSize Screens[] = {{960, 640}, {1024, 768}, {1408, 640}};
  dice_.seed(how.seed);
  driver.resize(Screens[below(3)]);
  QDateTime date = QDate(2025, 1, 1).startOfDay().addSecs(below(365 * 24 * 3600));
  PracticeAds::setOutcome(PracticeAds::Outcome::Reward);
  launchAs(name, {.date = date.toString(Qt::ISODate), .seed = how.seed, .ads = true});
  walk(how);
}

void Wanderer::walk(const Walk& how) {
  walk_ = how;
  walking = this;
  __sanitizer_set_death_callback(&Wanderer::tellOfCrash);
  std::signal(SIGABRT, [](int) { tellOfCrash(); });
  dice_.seed(how.seed);
  errorsBefore_ = errorsAtDoor();
  began_ = lastNews_ = secondsNow();
  differsSince_.reset();
  met_.clear();
  // Hours that are skipped move the beginning along.
  while (secondsNow() < began_ + walk_.time.count()) step();
  finish();
  std::printf("Seed %u: %d steps, %d different things touched, sum of the steps %04x\n", how.seed,
              int(steps_.size()), int(tries_.size()), qChecksum(steps_.join(' ').toUtf8()));
}

/// What looks wrong at the last moment gets the time in which it would count as wrong.
void Wanderer::finish() {
  walk_.eventful = false;
  endTrouble();
  for (double end = secondsNow(); lastNews_ <= end || differsSince_;) step();
  skip(Seconds(ClosedScenesGoWithin));
  settle();
  noteScene();
  checkDoor();
  checkClosedScenes();
}

void Wanderer::step() {
  if (troubleEnds_ && secondsNow() >= *troubleEnds_) endTrouble();
  std::vector<Choice> choices = look();
  bool mayStray = walk_.eventful && !isSeekingWayOut() && !differsSince_;
  if (auto* box = qobject_cast<QDialog*>(QApplication::activeModalWidget())) {
    note("close the device's message box");
    box->reject();
  } else if (mayStray && !troubleEnds_ && oneIn(50)) {
    makeTrouble();
  } else if (mayStray && oneIn(60)) {
    leaveForAWhile();
  } else if (Driver::canType() && oneIn(2)) {
    typeOddText();
  } else if (!mayStray || (walk_.detours.isEmpty() && !oneIn(3)) || !takeDetour()) {
    touch(choices);
  }
  // Now and then faster than any window opens.
  pass(Seconds(oneIn(6) ? 0 : 0.2 + 0.1 * below(7)));
  checkDoor();
  checkWayOut();
  checkClosedScenes();
  checkBelongings();
}

void Wanderer::noteScene() {
  Ref<Scene> scene = Director::runningScene();
  if (scene.get() == scene_.get()) return;
  scene_ = scene;
  seenHere_.clear();
  triesHere_.clear();
  lastNews_ = secondsNow();
  if (!scene) return;
  if (!home_ && isPastTitle()) home_ = &scene->classInfo();
  auto isIt = [&](const Met& met) { return scene == met.scene.get(); };
  if (std::ranges::none_of(met_, isIt)) met_.push_back({scene, secondsNow()});
}

void Wanderer::noteClass(const Node& node) {
  if (!types_.insert(typeid(node)).second) return;
  reached_ << node.className();
  for (const ClassInfo* view : View::all()) {
    if (view->isInstance(node)) reached_ << view->name();
  }
}

std::vector<Wanderer::Choice> Wanderer::look() {
  static const QRegularExpression digits("[0-9]+");  // a clock that ticks is no news
  noteScene();
  qsizetype known = seenHere_.size();
  std::vector<Choice> choices;
  QHash<QString, int> alike;
  Sight sight;
  for (const Sight::Seen& seen : sight.all()) {
    noteClass(*seen.node);
    if (auto* text = dynamic_cast<Text*>(seen.node)) {
      seenHere_ << QString(text->text()).remove(digits);
    } else if (auto place = Sight::isButton(seen.node) ? Sight::reach(seen) : std::nullopt) {
      QString name = seen.node->path().section('/', -4);
      if (int before = alike[name]++) name += " " + QString::number(before + 1);
      choices.push_back({name, *place});
      seenHere_ << name;
    }
  }
  for (const QRectF& view : Driver::nativeViews()) {
    QPointF within(view.width() * (1 + below(99)) / 100, view.height() * (1 + below(99)) / 100);
    choices.push_back({"a native view", view.topLeft() + within});
  }
  choices.push_back({"the stage", anywhere()});
  if (seenHere_.size() > known) lastNews_ = secondsNow();
  return choices;
}

QPointF Wanderer::anywhere() {
  QRect screen = Stage::get().screen().visible().toRect();
  int x = screen.x() + below(screen.width());
  return QPointF(x, below(screen.height()));
}

bool Wanderer::isSeekingWayOut() const {
  return secondsNow() > lastNews_ + SeeksWayOutAfter;
}

const Wanderer::Choice& Wanderer::choose(const std::vector<Choice>& choices) {
  static const QRegularExpression exit("back|close|cancel|home|return|btnNo",
                                       QRegularExpression::CaseInsensitiveOption);
  const Choice* best = nullptr;
  int least = INT_MAX;
  for (const Choice& choice : choices) {
    int wear = isSeekingWayOut()
                   ? triesHere_.value(choice.name) * (choice.name.contains(exit) ? 1 : 4)
                   : tries_.value(choice.name);
    // What was tried seldom usually wins, and what never was always does.
    int lot = wear * (1 + below(100)) * 100 + below(100);
    if (lot < least) std::tie(best, least) = std::pair(&choice, lot);
  }
  ++tries_[best->name];
  ++triesHere_[best->name];
  return *best;
}

void Wanderer::touch(const std::vector<Choice>& choices) {
  if (oneIn(40)) {
    note("press the back key");
    return pressBack();
  }
  const Choice& choice = choose(choices);
  QString what = QStringLiteral("%1 at %2,%3")
                     .arg(choice.name)
                     .arg(int(choice.place.x()))
                     .arg(int(choice.place.y()));
  if (oneIn(&choice == &choices.back() ? 2 : 10)) {
    QPointF to = anywhere();
    note(QStringLiteral("drag %1 to %2,%3").arg(what).arg(to.x()).arg(to.y()));
    if (!Driver::dragNative(choice.place, to)) driver.drag(choice.place, to, 0.1 + 0.1 * below(5));
    return;
  }
  bool twice = oneIn(12);
  note((twice ? "tap twice " : "tap ") + what);
  tapAt(choice.place);
  if (twice) tapAt(choice.place);
}

void Wanderer::typeOddText() {
  const QString texts[] = {"",
                           " ",
                           "ぽむ",
                           "0",
                           "-1",
                           "99999999999",
                           player.id(),
                           "あおい",
                           "ばか",
                           "いち\nに",
                           "😀𠮷\u202Eﷺ",
                           "<b>%name%</b> %1 {0} \\n",
                           "../'\";&?=#",
                           QString(150, u'あ')};
  const QString& text = texts[below(std::size(texts))];
  bool enters = oneIn(2);
  note("type \"" + text.left(30).replace('\n', "\\n") + (enters ? "\" and Enter" : "\""));
  type(enters ? text + '\n' : text);
}

bool Wanderer::takeDetour() {
  bool isAtEase = home_ && home_->isInstance(Director::runningScene()) &&
                  Director::numStackScenes() == 0 && TouchManager::enableTouchArea() &&
                  !Director::isShowingTamveloDialog() && isPastTutorial();
  // No window lies over the room when one could leave it.
  if (!isAtEase || !Driver::nativeViews().empty() || !canTap("btnEtc")) return false;
  std::vector<const Detour*> detours = Detour::all();
  std::erase_if(detours, [&](const Detour* one) {
    return !one->name.contains(QRegularExpression(walk_.detours));
  });
  if (detours.empty()) return false;
  std::vector<Choice> ways;
  for (const Detour* detour : detours) ways.push_back({"the detour " + detour->name, {}});
  const Choice& way = choose(ways);
  note("take " + way.name);
  Guard::run("detour", detours[&way - ways.data()]->open);
  return true;
}

void Wanderer::leaveForAWhile() {
  constexpr int Lengths[] = {2, 60, 10 * 60, 3600, 5 * 3600, 26 * 3600};
  int seconds = Lengths[below(std::size(Lengths))];
  int how = below(4);
  if (how == 0 && !troubleEnds_) {
    note("start the game anew");
    relaunch();
    return;
  }
  note((how == 1 ? "let pass " : "go away for ") + QString::number(seconds) + " s");
  how == 1 ? skip(Seconds(seconds)) : away(Seconds(seconds));
  began_ += seconds;
  lastNews_ += seconds;
  // What ends with frames hasn't had any.
  for (Met& met : met_) met.lastUsed += seconds;
}

void Wanderer::makeTrouble() {
  const char* const targets[] = {"", "", "tamvelo/", "/cdn"};
  QString what = targets[below(std::size(targets))];
  const struct {
    const char* name;
    bool losesReplies;
    std::function<void()> make;
  } kinds[] = {
      {"is slow", false, [&] { standIn.slow(3, what); }},
      {"is very slow", false, [&] { standIn.slow(SlowestReply, what); }},
      {"fails", false, [&] { standIn.fail(503, what); }},
      {"cuts its replies", true, [&] { standIn.cut(10, what); }},
      {"hangs up", true, [&] { standIn.drop(what); }},
      {"talks nonsense", true, [&] { standIn.talkNonsense(what); }},
  };
  const auto& kind = kinds[below(std::size(kinds))];
  note(QStringLiteral("the server %1 for \"%2\"").arg(kind.name, what));
  kind.make();
  replyMayBeLost_ = replyMayBeLost_ || (kind.losesReplies && what != "/cdn");
  troubleEnds_ = secondsNow() + 3 + below(12);
}

void Wanderer::endTrouble() {
  if (!std::exchange(troubleEnds_, {})) return;
  note("the server behaves");
  standIn.behave();
  lastNews_ = secondsNow();
}

void Wanderer::checkDoor() {
  if (errorsAtDoor() > errorsBefore_) giveUp("An error has reached the door");
}

void Wanderer::checkWayOut() {
  if (!troubleEnds_ && secondsNow() > lastNews_ + StuckAfter) giveUp("Nothing leads out of here");
}

void Wanderer::checkClosedScenes() {
  std::erase_if(met_, [](const Met& met) { return !met.scene; });
  for (Met& met : met_) {
    Ref<Scene> scene = met.scene.lock();
    if (!scene->autoFinalize || SceneManager::instance().keeps(scene)) met.lastUsed = secondsNow();
    if (secondsNow() >= met.lastUsed + ClosedScenesGoWithin) {
      giveUp(scene->className() + " is closed, but something keeps it alive");
    }
  }
}

QString Wanderer::differences() const {
  const UserData& self = *UserData::viewer();
  const QJsonObject held = player.record();
  QStringList found;
  auto compare = [&](const QString& what, int here, int there) {
    if (here != there) found << QStringLiteral("%1 %2, not %3").arg(what).arg(here).arg(there);
  };
  for (auto [name, here] : {std::pair("tolmi", self.tolmi),
                            {"kmoney", self.kmoney},
                            {"medal", self.medal},
                            {"mile", self.mile},
                            {"friendPoint", self.friendPoint}}) {
    compare(name, here, held[QLatin1String(name)].toInt());
  }
  std::map<int, std::pair<int, int>> items;
  for (const auto& [id, item] : self.items) items[id].first = item->num;
  for (const QJsonValue& item : held["items"].toObject()) {
    items[item[0].toInt()].second = item[1].toInt();
  }
  for (const auto& [id, counts] : items) {
    compare("of item " + QString::number(id), counts.first, counts.second);
  }
  return found.join("; ");
}

void Wanderer::checkBelongings() {
  if (troubleEnds_ || secondsNow() < lastCompared_ + ComparesEvery) return;
  lastCompared_ = secondsNow();
  bool isQuiet = Network::callsUnderWay() == 0 && UserData::viewer()->id == player.id();
  QString differs = isQuiet ? differences() : QString();
  if (differs.isEmpty()) {
    differsSince_.reset();
    replyMayBeLost_ = replyMayBeLost_ && !isQuiet;
  } else if (std::exchange(replyMayBeLost_, false)) {
    // The game can't know what the server has done; it learns that at its next start.
    note("start the game anew");
    relaunch();
  } else if (!differsSince_) {
    differsSince_ = secondsNow();
  } else if (secondsNow() >= *differsSince_ + MayDifferFor) {
    giveUp("The game has other belongings than the server: " + differs);
  }
}

void Wanderer::note(const QString& step) {
  Ref<Scene> scene = Director::runningScene();
  steps_ << QStringLiteral("  %1 s, %2: %3")
                .arg(secondsNow() - began_, 6, 'f', 1)
                .arg(scene ? scene->className() : "no scene", step);
}

QString Wanderer::story() const {
  constexpr int Told = 30;
  return QStringLiteral("The seed was %1, the last steps:\n").arg(walk_.seed) +
         steps_.mid(std::max<qsizetype>(0, steps_.size() - Told)).join('\n');
}

void Wanderer::giveUp(const QString& why) {
  fail(why + ". " + story());
}

void Wanderer::tellOfCrash() {
  Wanderer* crashed = std::exchange(walking, nullptr);
  if (!crashed) return;
  alarm(20);  // what is left of the program may never finish the picture
  std::fprintf(stderr, "%s\n", qUtf8Printable(crashed->story()));
  std::fprintf(stderr, "%s\n", qUtf8Printable(crashed->pictureOfFailure()));
}
