/*
 * Turns short strings of words into taps and walks through the game with them. go splits the
 * steps, step picks an action by the first character, and after each word things settle and stop
 * is called. way ends every walk with goHome, so the next one starts from the player's room at
 * rest.
 */
#include "tour/GrandTour.h"

#include "platform/time/Clock.h"
#include "scenes/home/FreeMode.h"
#include "scenes/home/MyRoomScene.h"
#include "support/SceneClasses.h"
#include "util/TransitSceneUtil.h"

GrandTour::GrandTour() : ear_(make<Object>()) {}

// The listener that begin adds captures this, so it hangs on ear_, which goes with the tour.
GrandTour::~GrandTour() {
  ear_->dispose();
}

QStringList GrandTour::missed() const {
  QStringList names = (SceneClasses::all() - reached_).values();
  names.sort();
  return names;
}

QString GrandTour::whereabouts() {
  Ref<Scene> scene = Director::runningScene();
  if (!scene) return "nowhere";
  auto room = scene.as<RoomBaseScene>();
  if (!room || !room->currentMode()) return scene->className();
  return scene->className() + "/" + room->currentMode()->asObject().className();
}

void GrandTour::go(const QString& steps) {
  for (const QString& word : steps.split(' ', Qt::SkipEmptyParts)) {
    step(word);
    pass(0.3s);
    settle();
    stop();
  }
}

void GrandTour::step(const QString& word) {
  QString rest = word.mid(1);
  switch (word[0].unicode()) {
    case '<':
      return close();
    case '?':
      if (canTap(rest)) tap(rest);
      return;
    case '~':
      return readOnUntil([&] { return canTap(rest); });
    case '@':
      return tapAt({rest.section(',', 0, 0).toDouble(), rest.section(',', 1).toDouble()});
    case '=':
      return type(rest.replace("⏎", "\n"));
    case '+':
      return skip(rest.toInt() * 1min);
  }
  // For btnBanner#1 the name is btnBanner and the index 1.
  Target target = word.section('#', 0, 0);
  if (word.contains('#')) target.index = word.section('#', 1).toInt();
  scrollTo(target);
  tap(target);
}

void GrandTour::scrollTo(const Target& target) {
  // Gives a screen 3 seconds to come before dragging. Then up to six drags go upwards, from 340 to
  // 130, and six more downwards, from 340 to 550, in case the target lies the other way.
  if (waitFor([&] { return canTap(target); }, 3s)) return;
  for (int drags = 0; drags < 12 && !canTap(target); ++drags) {
    driver.drag({400, 340}, {400, drags < 6 ? 130. : 550.}, 0.8);
    settle();
  }
}

void GrandTour::readOnUntil(const std::function<bool()>& isOver) {
  constexpr QPointF Wall(480, 60), FirstAnswer(200, 585);
  // Each round waits up to half a second for the goal before it taps again, and 400 taps without
  // reaching it end the tour.
  for (int taps = 0; !waitFor(isOver, 0.5s); ++taps) {
    if (taps == 400) fail("Reading on doesn't get there");
    auto buttons = {"OK", "btnOk", "btnNo", "btnCancel", "closeBtn"};
    auto button = std::ranges::find_if(buttons, [&](const char* name) { return canTap(name); });
    if (button != buttons.end()) {
      tapAt(placeOf(*button));
    } else {
      // Every fourth tap, the 4th, 8th and so on, tries an answer in case a question is open; with
      // btnHome in reach it stays on the wall.
      tapAt(taps % 4 == 3 && !canTap("btnHome") ? FirstAnswer : Wall);
    }
  }
}

void GrandTour::close() {
  const char* found = nullptr;
  auto isThere = [&] {
    for (const char* name : {"closeBtn", "btnClose", "btnReturn", "もどる", "btnCancel"}) {
      // The assignment gives a pointer that isn't null, so this is true and leaves the name in
      // found for the tap below.
      if (canTap(name)) return bool(found = name);
    }
    return false;
  };
  if (!waitFor(isThere, 5s)) fail("Nothing closes this screen");
  tap(found);
}

void GrandTour::jump(std::function<void()> open) {
  // Opened through the clock rather than called here; afterwards it passes, settles and stops just
  // as go does after a word.
  Clock::next(ear_.get(), std::move(open));
  pass(0.3s);
  settle();
  stop();
}

void GrandTour::way(const QString& steps) {
  way([&] { go(steps); });
}

void GrandTour::way(const std::function<void()>& walk) {
  walk();
  goHome();
}

void GrandTour::goHome() {
  auto isAtRest = [] {
    auto room = Director::runningScene().as<MyRoomScene>();
    return room && room->currentMode().as<FreeMode>();
  };
  if (!isAtRest()) jump(TransitSceneUtil::transitHome);
  // A certificate or a popup takes a moment to come.
  auto isFree = [&] { return isAtRest() && canTap("btnEtc"); };
  // Ends only once the room has stayed free for 1.5 seconds; if something comes up within that
  // time, reading on begins again.
  do readOnUntil(isFree);
  while (waitFor(std::not_fn(isFree), 1.5s));
}
