#include "support/Wanderer.h"

#include <sanitizer/common_interface_defs.h>
#include <unistd.h>

#include <QApplication>
#include <QDialog>
#include <QFile>
#include <QJsonArray>
#include <QJsonDocument>
#include <QRegularExpression>
#include <csignal>

#include "async/Futures.h"
#include "model/Master.h"
#include "model/activity/Work.h"
#include "model/player/FlagId.h"
#include "model/player/UserData.h"
#include "model/social/Message.h"
#include "platform/ads/PracticeAdPanel.h"
#include "platform/ads/PracticeAds.h"
#include "platform/art/View.h"
#include "platform/base/Guard.h"
#include "platform/net/HttpRequest.h"
#include "platform/net/Network.h"
#include "platform/stage/Stage.h"
#include "platform/text/Text.h"
#include "platform/time/Clock.h"
#include "scenes/home/MyRoomScene.h"
#include "service/UserDataService.h"
#include "support/Detour.h"
#include "support/SceneClasses.h"
#include "support/Sight.h"
#include "zel/time/GameClock.h"
#include "zel/ui/touch/HasTouchArea.h"
#include "zel/ui/touch/TouchManager.h"

namespace {

// Seconds of the game.
constexpr double SeeksWayOutAfter = 20, StuckAfter = 120;
constexpr double SlowestReply = 45, ClosedScenesGoWithin = 70;
// A script may hold a change back until it has shown it.
constexpr double ComparesEvery = 10, MayDifferFor = 30;

// How long he puts off what has little to show, in steps.
constexpr int WearOfAnExit = 8, WearOfASwipe = 4, WearOfTheStage = 6, WearOfABanner = 90;
constexpr int WearOfASignIn = 16, WearOfNoFavourite = 30;

Wanderer* walking = nullptr;

double secondsNow() {
  return Clock::now() / 1000;
}

bool isPastTutorial() {
  return UserData::viewer()->flags.get(FlagId::COMPLETE_OPENING_TUTORIAL);
}

bool isExit(const QString& name) {
  static const QRegularExpression exit("back|close|cancel|home|return|btnNo\\b",
                                       QRegularExpression::CaseInsensitiveOption);
  return name.contains(exit);
}

QString withoutDigits(QString text) {
  return text.removeIf([](QChar letter) { return letter.isDigit(); });
}

QString sourceOf(const QString& path) {
  QFile file(path);
  return file.open(QIODevice::ReadOnly) ? QString::fromUtf8(file.readAll()) : QString();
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
  for (auto [what, names] : {std::pair("Scenes", SceneClasses::all()), {"Views", views}}) {
    for (const QString& name : sourceOf(file).split('\n')) names.remove(name);
    QStringList list = names.values();
    list.sort();
    std::printf("%s never reached: %s\n", what,
                qUtf8Printable(list.isEmpty() ? "none" : list.join(' ')));
  }
}

void Wanderer::wanderAs(const QString& name, Start start, const Walk& how) {
  constexpr QSize Screens[] = {{960, 640}, {1024, 768}, {1408, 640}};
  dice_.seed(how.seed);
  QSize screen = Screens[below(3)];
  // The game knows the shape of that phone by its name.
  driver.resize(start.device.system.contains("iPhone14") ? QSize(1385, 640) : screen);
  PracticeAds::setOutcome(PracticeAds::Outcome::Reward);
  start.seed = how.seed;
  start.ads = true;
  launchAs(name, start);
  walk(how);
}

void Wanderer::walk(const Walk& how) {
  walk_ = how;
  walking = this;
  if constexpr (__has_feature(address_sanitizer)) {  // a debugger's program has none
    __sanitizer_set_death_callback(&Wanderer::tellOfCrash);
  }
  std::signal(SIGABRT, [](int) { tellOfCrash(); });
  dice_.seed(how.seed);
  favourite_ = QRegularExpression(how.favourite, QRegularExpression::CaseInsensitiveOption);
  calm_ = oneIn(3) ? 1 : 5;
  // A loading screen may come and go within one step.
  Director::sigCompleteSceneTransition.add(watcher_.get(), [this] {
    if (Ref<Scene> scene = Director::runningScene()) noteClass(*scene);
  });
  errorsBefore_ = errorsAtDoor();
  began_ = lastNews_ = secondsNow();
  differsSince_.reset();
  met_.clear();
  // Hours that are skipped move the beginning along.
  while (secondsNow() < began_ + walk_.time.count()) step();
  finish();
  std::printf("Seed %u: %d steps, %d different things touched, sum of the steps %04x\n", how.seed,
              int(steps_.size()), explorer_.tried(), qChecksum(steps_.join(' ').toUtf8()));
}

/// What looks wrong at the last moment gets the time in which it would count as wrong.
void Wanderer::finish() {
  walk_.eventful = false;
  endTrouble();
  answerAds();
  for (double end = secondsNow(); lastNews_ <= end || differsSince_;) step();
  skip(Seconds(ClosedScenesGoWithin));
  settle();
  noteScene();
  checkDoor();
  checkClosedScenes();
}

void Wanderer::step() {
  if (troubleEnds_ && secondsNow() >= *troubleEnds_) endTrouble();
  answerAds();
  std::vector<Choice> choices = look();
  bool opensBrowser = std::exchange(address_, Device::lastAddress()) != Device::lastAddress();
  bool mayStray = walk_.eventful && !isSeekingWayOut() && !differsSince_;
  if (auto* box = qobject_cast<QDialog*>(QApplication::activeModalWidget())) {
    note("close the device's message box");
    box->reject();
  } else if (mayStray && opensBrowser) {
    visitBrowser();
  } else if (mayStray && !troubleEnds_ && oneIn(50 * calm_)) {
    makeTrouble();
  } else if (mayStray && oneIn(60 * calm_)) {
    leaveForAWhile();
  } else if (mayStray && oneIn(60 * calm_)) {
    playElsewhere();
  } else if (mayStray && meetSurprise()) {
  } else if (Driver::canType() && oneIn(2)) {
    typeOddText();
  } else if (oneIn(40 * calm_)) {
    note("press the back key");
    explorer_.loseTrack();
    pressBack();
  } else {
    follow(choose(std::move(choices), mayStray));
  }
  // Now and then faster than any window opens.
  pass(Seconds(oneIn(5 * calm_) ? 0 : 0.3 + 0.1 * below(6)));
  // Mostly he lets a screen come in before he looks at it.
  if (Director::runningScene() != scene_.get() && !oneIn(5 * calm_)) pass(0.6s);
  checkDoor();
  checkWayOut();
  checkClosedScenes();
  checkTouches();
  checkRecord();
}

void Wanderer::noteScene() {
  Ref<Scene> scene = Director::runningScene();
  if (scene.get() == scene_.get()) return;
  scene_ = scene;
  seenHere_.clear();
  triesHere_.clear();
  lastNews_ = secondsNow();
  if (!scene) return;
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

QString Wanderer::sceneName() const {
  return scene_ ? scene_.lock()->className() : "no scene";
}

/// The stage comes last.
std::vector<Wanderer::Choice> Wanderer::look() {
  static const QRegularExpression countdown(
      R"(\d:\d\d:\d\d|(あと|残り|のこり)\D{0,4}\d+(時間|分|:))");
  noteScene();
  qsizetype known = seenHere_.size();
  std::vector<Choice> choices, rows;
  QHash<QString, int> alike;
  Node* button = nullptr;  // the last one, until its label has come
  bool isList = false, hasCountdown = false;
  Sight sight;
  for (const Sight::Seen& seen : sight.all()) {
    noteClass(*seen.node);
    if (auto* text = dynamic_cast<Text*>(seen.node)) {
      QString words = withoutDigits(text->text());  // a clock that ticks is no news
      seenHere_ << words;
      hasCountdown = hasCountdown || text->text().contains(countdown);
      if (!button || !button->holds(text) || words.isEmpty()) continue;
      QString label = " " + words.left(12).simplified();
      if (!isList) {
        choices.back().option.name += label;
        button = nullptr;
      } else if (auto place = Sight::reach(seen)) {
        rows.push_back({choices.back().option, *place});
        rows.back().option.name += label;
      }
    } else if (auto place = Sight::isButton(seen.node) ? Sight::reach(seen) : std::nullopt) {
      button = seen.node;
      // It hears the taps on all its rows.
      isList = !dynamic_cast<HasTouchArea*>(button) && seen.bounds().height() > 160;
      choices.push_back(buttonChoice(*button, *place, alike));
      // What has a name of its own stays the same under another label.
      if (button->name().startsWith("btn") || button->className() == "StageTextField") {
        button = nullptr;
      }
    }
  }
  choices.insert(choices.end(), rows.begin(), rows.end());
  addGestures(choices, hasCountdown);
  if (seenHere_.size() > known) lastNews_ = secondsNow();
  return choices;
}

Wanderer::Choice Wanderer::buttonChoice(Node& button, QPointF place, QHash<QString, int>& alike) {
  // Each waits half a minute for a browser.
  static const QRegularExpression signIn("QuorbiHeader/btnLogin|LoginMethodsView/btn");
  static const QRegularExpression submits("^btn(Search|Edit|Send)$");
  QString path = button.path(), name = path.section('/', -4), own = path.section('/', -1);
  if (int before = alike[name]++) name += " " + QString::number(before + 1);
  seenHere_ << name;
  int wear = isExit(own) ? WearOfAnExit : path.contains(signIn) ? WearOfASignIn : 0;
  // The banner and the bar are the same on every screen; a message box is what has opened it.
  if (path.contains("practiceBanner") || Director::selfAdLayer()->holds(&button)) {
    wear = WearOfABanner;
  } else if (Director::dialogLayerSprite()->holds(&button)) {
    name = opener_ + " > " + own;
  } else if (!path.contains("globalTab") && own != "btnAddKMoney") {
    name.prepend(sceneName() + ": ");
    QSet<QString>& scenes = scenesWith_[path.section('/', -2)];
    scenes << sceneName();
    if (wear == 0 && !own.startsWith("cell")) wear = std::min(3 * (int(scenes.size()) - 1), 11);
  }
  QString kind = withoutDigits(name).trimmed();
  if (own.contains(submits)) name += " with " + typed_.left(4);
  return {{name, kind, wear}, place};
}

void Wanderer::addGestures(std::vector<Choice>& choices, bool hasCountdown) {
  const QString scene = sceneName();
  auto add = [&](const QString& what, int wear, Choice choice) {
    choice.option = {scene + ": " + what, scene + ": " + what.section(' ', 0, 1), wear};
    choices.push_back(choice);
  };
  // Rows may lie beyond the edge. The last one names the page.
  auto isLow = [&](const Choice& one) {
    return one.place.y() > 400 && one.option.name.startsWith(scene) && !isExit(one.option.name);
  };
  if (auto low = std::find_if(choices.rbegin(), choices.rend(), isLow); low != choices.rend()) {
    add("up from " + low->option.name.section('/', -1), WearOfASwipe,
        {.place = low->place, .deed = Choice::Swipe, .by = {0, -300}});
    add("to the left", WearOfAnExit, {.place = {560, 320}, .deed = Choice::Swipe, .by = {-400, 0}});
  }
  for (const QRectF& view : Driver::nativeViews()) {
    QPointF within(view.width() * (1 + below(99)) / 100, view.height() * (1 + below(99)) / 100);
    add("a native view", 0, {.place = view.topLeft() + within});
  }
  if (hasCountdown && walk_.eventful) add("the countdown", WearOfASwipe, {.deed = Choice::Wait});
  // In a room it opens the menu, and what it does depends on the mode.
  auto room = Director::runningScene().as<RoomBaseScene>();
  if (room && room->currentMode()) {
    add("the stage in " + room->currentMode()->asObject().className(), 0, {.place = anywhere()});
    choices.back().option.kind = choices.back().option.name;
  } else {
    add("the stage", WearOfTheStage, {.place = anywhere()});
  }
}

void Wanderer::addDetours(std::vector<Choice>& choices) {
  Ref<Scene> scene = Director::runningScene();
  bool isAtEase = scene && &scene->classInfo() == &classOf<MyRoomScene>() &&
                  Director::numStackScenes() == 0 && TouchManager::enableTouchArea() &&
                  !Director::isShowingTamveloDialog() && isPastTutorial();
  // No window lies over the room when one could leave it.
  if (!isAtEase || !Driver::nativeViews().empty() || !canTap("btnEtc")) return;
  knowsDetours_ = true;
  choices.push_back({.option = {"start anew", "start anew"}, .deed = Choice::Restart});
  for (const Detour* detour : Detour::all()) {
    QString name = "the detour " + detour->name;
    choices.push_back({.option = {name, name}, .deed = Choice::Stray, .detour = detour});
  }
  // In which order files are linked must not change a walk.
  std::ranges::sort(choices, {}, [](const Choice& one) { return one.option.name; });
}

QPointF Wanderer::anywhere() {
  QRect screen = Stage::get().screen().visible().toRect();
  int x = screen.x() + below(screen.width());
  return QPointF(x, below(screen.height()));
}

bool Wanderer::isSeekingWayOut() const {
  return secondsNow() > lastNews_ + SeeksWayOutAfter;
}

Wanderer::Choice Wanderer::choose(std::vector<Choice> choices, bool mayStray) {
  if (isSeekingWayOut()) {
    explorer_.loseTrack();
    return wayOut(choices);
  }
  // While something loads or somebody talks, the last choice is still on its way.
  auto isButton = [](const Choice& one) { return one.option.wear != WearOfABanner; };
  if (std::ranges::count_if(choices, isButton) == 1) return choices.back();

  if (mayStray) addDetours(choices);
  std::vector<Explorer::Option> options;
  for (const Choice& one : choices) {
    options.push_back(one.option);
    if (!one.option.name.contains(favourite_)) options.back().wear += WearOfNoFavourite;
  }
  explorer_.arrive(options);
  int chosen = oneIn(10) ? explorer_.anySeldomTaken() : explorer_.best();
  // Some things give way only to him who goes on and on; and most ways begin at home.
  bool goesHome = !knowsDetours_ && mayStray && isPastTutorial() && oneIn(3), starts = oneIn(2);
  insistence_ = std::max(insistence_ - 1, 0);
  for (int i = 0; i < std::ssize(options); ++i) {
    const QString& name = options[i].name;
    bool leadsHome =
        (goesHome && name.contains("btnHome")) || (starts && name.endsWith("/btnStartApp"));
    if (insistence_ ? name == insistsOn_ : leadsHome) chosen = i;
  }
  const QString& name = options[chosen].name;
  bool isFavourite = !walk_.favourite.isEmpty() && name.contains(favourite_);
  if (!insistence_ && choices[chosen].deed == Choice::Touch && name.startsWith(sceneName()) &&
      !isExit(name) && oneIn(isFavourite ? 12 : 30)) {
    insistsOn_ = name;
    insistence_ = 2 + below(24);
  }
  explorer_.take(chosen);
  if (!Director::isShowingTamveloDialog()) opener_ = choices[chosen].option.kind;
  return choices[chosen];
}

const Wanderer::Choice& Wanderer::wayOut(const std::vector<Choice>& choices) {
  const Choice* best = nullptr;
  int least = INT_MAX;
  for (const Choice& choice : choices) {
    if (choice.deed == Choice::Wait) continue;
    const QString& name = choice.option.name;
    int tries = triesHere_.value(name);
    // What was tried seldom usually wins; what never was always does, and an exit first. Who turned
    // pages back as often as on would never see the last, which may have the exit.
    int wear = isExit(name) ? tries : name.contains("btnRight") ? 2 * tries : 4 * tries;
    int lot = wear * (1 + below(100)) * 200 + below(100) + (isExit(name) ? 0 : 100);
    if (lot < least) std::tie(best, least) = std::pair(&choice, lot);
  }
  ++triesHere_[best->option.name];
  return *best;
}

void Wanderer::follow(const Choice& choice) {
  switch (choice.deed) {
    case Choice::Touch:
      return touch(choice);
    case Choice::Swipe:
      note("swipe " + choice.option.name);
      return driver.drag(choice.place, choice.place + choice.by, 0.6);
    case Choice::Wait:
      return letPass(9 * 3600, false);
    case Choice::Restart:
      note("start the game anew");
      return relaunch();
    case Choice::Stray:
      note("take " + choice.option.name);
      Guard::run("detour", choice.detour->open);
  }
}

void Wanderer::touch(const Choice& choice) {
  QString what = QStringLiteral("%1 at %2,%3")
                     .arg(choice.option.name.section(": ", -1))
                     .arg(int(choice.place.x()))
                     .arg(int(choice.place.y()));
  // An exit that he has only dragged would count as tried, and the place as a dead end.
  bool mustTap = isSeekingWayOut() && isExit(choice.option.name);
  if (oneIn(choice.option.name.contains("the stage") ? 5 : 10 * calm_) && !mustTap) {
    QPointF to = anywhere();
    note(QStringLiteral("drag %1 to %2,%3").arg(what).arg(to.x()).arg(to.y()));
    if (!Driver::dragNative(choice.place, to)) driver.drag(choice.place, to, 0.1 + 0.1 * below(5));
    return;
  }
  bool twice = oneIn(12) && !PracticeAdPanel::isOpen();  // it would take one, and go by itself
  note((twice ? "tap twice " : "tap ") + what);
  twice ? tapTwice(choice.place) : tapAt(choice.place);
}

/// The second tap must not hit what has come up under his finger.
void Wanderer::tapTwice(QPointF place) {
  Ref<Node> meant(Sight::buttonAt(place));
  tapAt(place);
  pass(Seconds(0.01 * below(24)));
  Ref<Node> button(Sight::buttonAt(place));
  bool isHit = false;
  auto ear = make<Object>();
  auto hear = [&] { isHit = true; };
  if (button && button != meant) {
    TouchArea* area = Sight::areaOf(button.get());
    area ? area->sigDown.add(ear.get(), hear) : button->sigPointerDown().add(ear.get(), hear);
  }
  tapAt(place);
  ear->dispose();
  if (isHit) giveUp("The second tap of a quick finger has hit " + button->path());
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
  // What a search finds and a form accepts takes him further.
  const QString text = oneIn(4) ? "みなと" : texts[below(std::size(texts))];
  typed_ = text.simplified();
  bool enters = oneIn(2);
  note("type \"" + text.left(30).replace('\n', "\\n") + (enters ? "\" and Enter" : "\""));
  type(enters ? text + '\n' : text);
}

/// Mostly he signs in where a page asks for it.
void Wanderer::visitBrowser() {
  if (!address_.startsWith(standIn.url("/auth/")) || oneIn(4)) return letPass(5, true);
  note("sign in with the browser");
  Stage::get().setInFront(false);
  auto reply = Futures::urlRequest2(HttpRequest::form(address_, {{"id", "pomu"}}));
  waitFor([&] { return reply.core()->isCompleted(); }, 3s);
  Stage::get().setInFront(true);
}

void Wanderer::leaveForAWhile() {
  constexpr int Lengths[] = {2, 60, 10 * 60, 3600, 5 * 3600, 26 * 3600, 9 * 24 * 3600};
  int seconds = Lengths[below(std::size(Lengths))];
  int how = below(4);
  explorer_.loseTrack();
  if (how > 0 || troubleEnds_) return letPass(seconds, how != 1);
  note("start the game anew");
  relaunch();
}

/// This device hears of it when it next looks: at once when he comes back to it.
void Wanderer::playElsewhere() {
  static const QString deeds[] = {"work startWork2 [2]",
                                  "work cancelWork []",
                                  "travel startMileTravel [1, null, null]",
                                  "travel cancelTravel []",
                                  "atelier startMakeItem [16001]",
                                  "atelier cancelMakeItem []",
                                  "userData eat [0]",
                                  "userData freeTolmi []",
                                  "userData useFushigi [30002, false]",
                                  "userData equip2 [{'itemInfoId': 4000}]",
                                  "userData updateUserName ['ゆうき']",
                                  "userData removeFriend ['yui']",
                                  "userData addBlacklist ['sora']",
                                  "deco deleteLayout [false, -1, 0]"};
  const QString& deed = deeds[below(std::size(deeds))];
  note("on another device: " + deed);
  playedElsewhere_ = Clock::now();
  try {
    player.call("tamvelo/" + deed.section(' ', 0, 1), deed.section(' ', 2));
  } catch (const std::exception&) {  // he may not, or the server is in trouble
  }
  if (oneIn(2)) letPass(5, true);
}

void Wanderer::letPass(int seconds, bool isAway) {
  note((isAway ? "go away for " : "let pass ") + QString::number(seconds) + " s");
  isAway ? away(Seconds(seconds)) : skip(Seconds(seconds));
  began_ += seconds;
  lastNews_ += seconds;
  watch_.forget();
  // What ends with frames hasn't had any.
  for (Met& met : met_) met.lastUsed += seconds;
}

void Wanderer::makeTrouble() {
  const char* const targets[] = {"", "", "tamvelo/", "/cdn"};
  QString what = targets[below(std::size(targets))];
  auto refuse = [&] {
    // As it would after something that another device or the day has changed.
    QJsonObject no{{"jsonrpc", "2.0"},
                   {"error", QJsonObject{{"code", 10000 + below(61)}, {"message", "だめです。"}}}};
    standIn.trouble({{"status", 200}, {"body", QString(QJsonDocument(no).toJson())}}, what);
  };
  const struct {
    const char* name;
    std::function<void()> make;
  } kinds[] = {
      {"is slow", [&] { standIn.slow(3, what); }},
      {"is very slow", [&] { standIn.slow(SlowestReply, what); }},
      {"lets answers overtake one another", [&] { standIn.slowUnevenly(40, what); }},
      {"fails", [&] { standIn.fail(503, what); }},
      {"refuses all", refuse},
      {"cuts its replies", [&] { standIn.cut(10, what); }},
      {"hangs up", [&] { standIn.drop(what); }},
      {"talks nonsense", [&] { standIn.talkNonsense(what); }},
  };
  const auto& kind = kinds[below(std::size(kinds))];
  note(QStringLiteral("the server %1 for \"%2\"").arg(kind.name, what));
  kind.make();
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

/// Field by field, but for what changes as time goes by or shows to others alone. The order of
/// people says nothing.
QString Wanderer::differences() {
  static const QSet<QString> passes{"hungry",
                                    "clean",
                                    "fatigue",
                                    "accessed",
                                    "strokePower",
                                    "nextStrokePowerRecovery",
                                    "talkPoint",
                                    "socialNames",
                                    "availableRewardVideo",
                                    "lastRewardVideoAvailable"};
  auto fieldsOf = [](UserData& record) {
    record.dailyWorkCounters.getOrCreate(0);
    record.flags.compact();
    QJsonObject fields = Json::fields(record).toObject();
    fields.remove("kmoneyTravelDate");    // so does the game with a paid outing
    fields.remove("notificationConfig");  // a switch keeps its place where the phone says no
    // On a later day the server may have begun with an empty card, which the next start shows.
    QJsonObject cards;
    for (const Ref<LoginStamp>& card : record.loginStamps) {
      if (!card->firstLogin()) cards[QString::number(card->loginCampaignId)] = card->days;
    }
    fields["loginStamps"] = cards;
    // A new level doesn't tell of jobs whose season is still to come; the next start does.
    QJsonObject ranks = fields["workRanks"].toObject();
    for (const QString& id : ranks.keys()) {
      Ref<WorkInfo> job = Master::getWorkInfoById(id.toInt());
      if (job && job->getStartDate() > GameClock::now()) ranks.remove(id);
    }
    fields["workRanks"] = ranks;
    // What is left of a job that was broken off says nothing, nor does an outing that is over.
    for (auto [deed, id] : {std::pair("work", "workInfoId"), std::pair("travel", "travelInfoId")}) {
      if (fields[deed].toObject()[id] == 0) fields[deed] = QJsonValue();
    }
    for (const char* people : {"friendIds", "blacklistIds", "favoUserIds"}) {
      QStringList ids = fields[people].toVariant().toStringList();
      ids.sort();
      fields[people] = QJsonArray::fromStringList(ids);
    }
    QJsonObject things = fields["items"].toObject();
    for (const QString& id : things.keys()) {
      if (things[id][1] == 0 && things[id][2].isNull()) things.remove(id);  // only asked for
    }
    fields["items"] = things;
    // Counts of the day also note when they were last read, and a new day may have begun.
    DailyCounter* freeDraws = record.bottaShopFreeCounter ? &*record.bottaShopFreeCounter : nullptr;
    for (auto [name, count] : {std::pair("bottaShopFreeCounter", freeDraws),
                               {"bottaShopKmoneyCounter", &record.bottaShopKmoneyCounter},
                               {"bottaShopTolmiCounter", &record.bottaShopTolmiCounter},
                               {"strokeMileCounter", &record.strokeMileCounter}}) {
      if (count) fields[name] = count->get();
    }
    QJsonArray jobs = fields["dailyWorkCounters"].toObject()["counters"].toArray();
    while (!jobs.isEmpty() && jobs.last() == 0) jobs.removeLast();
    fields["dailyWorkCounters"] = jobs;
    QJsonObject donations = fields["museumDonations"].toObject();
    for (const QString& id : donations.keys()) {
      if (donations[id].toObject()["num"] == 0) donations.remove(id);
    }
    fields["museumDonations"] = donations;
    return fields;
  };
  auto theirs = Json::read<Ref<UserData>>(player.call("tamvelo/userData getSelf"));
  // Who has accepted his request is his friend here once he has opened the letter that says so.
  UserData& ours = *UserData::viewer();
  auto letters = Json::read<Messages>(player.call("tamvelo/message getMessages", "[null, 100]"));
  for (const Ref<Message>& letter : letters) {
    if (letter->type != Message::TYPE_REQUEST_RESULT || ours.isFriend(letter->from)) continue;
    std::erase(theirs->friendIds, letter->from);
  }
  int friends = FlagId::HAVE_2_MORE_FRIENDS;  // comes with the second of them
  theirs->flags.set(friends, ours.flags.get(friends));
  const QJsonObject here = fieldsOf(ours), there = fieldsOf(*theirs);
  QStringList found;
  for (const QString& field : here.keys()) {
    if (passes.contains(field) || here[field] == there[field]) continue;
    // A first name that was refused stays until the next start.
    if (field.endsWith("Name") && there[field] == "") continue;
    auto text = [](const QJsonValue& value) {
      QString list = QJsonDocument(QJsonArray{value}).toJson(QJsonDocument::Compact);
      return list.mid(1).chopped(1).left(300);
    };
    found << QStringLiteral("%1 %2, not %3").arg(field, text(here[field]), text(there[field]));
  }
  return found.join("; ");
}

void Wanderer::checkRecord() {
  if (troubleEnds_ || secondsNow() < lastCompared_ + ComparesEvery) return;
  lastCompared_ = secondsNow();
  QStringList twice = standIn.doneTwice();
  twice.removeAll("account disconnect");  // does no harm
  if (!twice.isEmpty()) {
    giveUp("The server has carried out one call twice: " + twice.join(", "));
  }
  const UserData& self = *UserData::viewer();
  // After a lost answer the game learns how things stand once the server can be reached.
  bool canAgree = Network::callsUnderWay() == 0 && self.id == player.id() &&
                  !UserDataService::deeds->missedAnswer && self.asked > playedElsewhere_;
  QString differs = canAgree ? differences() : QString();
  if (differs.isEmpty()) {
    differsSince_.reset();
  } else if (!differsSince_) {
    differsSince_ = secondsNow();
  } else if (secondsNow() >= *differsSince_ + MayDifferFor) {
    giveUp("The game has another record than the server: " + differs);
  }
}

void Wanderer::note(const QString& step) {
  Ref<Scene> scene = Director::runningScene();
  steps_ << QStringLiteral("  %1 s, %2: %3")
                .arg(secondsNow() - began_, 6, 'f', 1)
                .arg(scene ? scene->className() : "no scene", step);
  static const bool tellsAll = qEnvironmentVariableIsSet("WANDER_SEED");
  if (tellsAll) std::fprintf(stderr, "%s\n", qUtf8Printable(steps_.last()));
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
