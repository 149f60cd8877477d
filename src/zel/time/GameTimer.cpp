/*
 * Keeps the game time up to which periodic calls have been served, and the time of the first
 * start, in a settings file. Each advance takes the span from the last time to now and hands it to
 * the registered entries, which work out how often they are due. Calls should be added before
 * start: it catches up at once, and an entry added later gets nothing for the time already passed.
 */
#include "zel/time/GameTimer.h"

#include <QSettings>
#include <QStandardPaths>

#include "platform/base/Guard.h"
#include "platform/stage/Stage.h"
#include "zel/util/Notice.h"

namespace {

QSettings store() {
  QString folder = QStandardPaths::writableLocation(QStandardPaths::AppDataLocation);
  return {folder + "/game_time.ini", QSettings::IniFormat};
}

QDateTime read(const QSettings& settings, const char* field) {
  bool good = false;
  // A missing or unreadable value gives an invalid date, which setUp takes for a first start
  // unless the file itself failed.
  qint64 ms = settings.value(field).toLongLong(&good);
  return good ? QDateTime::fromMSecsSinceEpoch(ms) : QDateTime();
}

}  // namespace

GameTimer& GameTimer::instance() {
  static Ref<GameTimer> timer = make<GameTimer>();
  return *timer;
}

void GameTimer::setUp() {
  Object::setUp();
  auto settings = store();
  lastTime_ = read(settings, "lastTime");
  firstTime_ = read(settings, "firstTime");
  if (settings.status() != QSettings::NoError) {
    // With invalid times advance does nothing, so the timer stands still and the file isn't
    // overwritten until clear sets new ones.
    lastTime_ = firstTime_ = {};
    Notice::alert("エラー", "時間の読み込みに失敗しました " + settings.fileName());
  } else if (!lastTime_.isValid() || !firstTime_.isValid()) {
    clear();
  }
}

void GameTimer::save() const {
  auto settings = store();
  settings.setValue("lastTime", lastTime_.toMSecsSinceEpoch());
  settings.setValue("firstTime", firstTime_.toMSecsSinceEpoch());
}

void GameTimer::start() {
  advance();
  Stage::get().sigUpdate.add(this, &GameTimer::advance);
}

void GameTimer::clear() {
  lastTime_ = firstTime_ = GameClock::now();
}

void GameTimer::add(const QString& id, int seconds, std::function<void(int)> func) {
  if (seconds < 1) throw std::invalid_argument("a period needs at least a second");
  // Puts the call into its phase: 130 seconds after the first start, a period of 60 has 10 behind
  // it and is due in 50. A period of 0 would make fmod yield NaN, hence the check above.
  double sinceFirst = firstTime_.msecsTo(lastTime_) / 1000.0;
  functions_[id] =
      std::make_shared<IntervalAndFunc>(IntervalAndFunc{.interval = double(seconds),
                                                        .func = std::move(func),
                                                        .pass = std::fmod(sinceFirst, seconds)});
}

void GameTimer::setLimitedInterval(const QString& id, const Period& period, int seconds) {
  if (seconds < 1) throw std::invalid_argument("a period needs at least a second");
  // Throws for an unknown id, so the call has to be added first. Adding the same id again makes a
  // new entry without the window.
  IntervalAndFunc& entry = *functions_.at(id);
  entry.limitedPeriod = period;
  entry.limitedInterval = seconds;
  QDateTime now = GameClock::now();
  if (!lastTime_.isValid() || now < lastTime_) return;
  if (auto overlap = period.getOverlapPeriod({lastTime_, now})) {
    entry.limitedPass = std::fmod(overlap->getMills() / 1000.0, seconds);
  }
}

double GameTimer::getRemainTime(const QString& id) const {
  const IntervalAndFunc& entry = *functions_.at(id);
  if (entry.limitedPeriod && entry.limitedPeriod->isDuring()) {
    return entry.limitedInterval - entry.limitedPass;
  }
  return entry.interval - entry.pass;
}

void GameTimer::advance() {
  QDateTime now = GameClock::now();
  if (!lastTime_.isValid() || now <= lastTime_) return;
  // lastTime_ moves on before any call is made, so a call that advances the timer again doesn't
  // get the same span twice.
  Period passed(std::exchange(lastTime_, now), now);
  bool fired = false;
  // The copy shares the entries, so one that is removed during the loop stays alive and still has
  // its turn.
  auto functions = functions_;  // a call may add and remove some
  for (auto& [id, entry] : functions) {
    fired |= !Guard::run("timer", [&] { fired |= entry->tick(passed); });
  }
  int second = now.time().second();
  // Dispatches once however many seconds went by. The initial -1 equals no second, so the first
  // advance that moves the time dispatches too.
  if (second != std::exchange(lastSecond_, second)) sigChangeSecond.dispatch();
  // Time without a call needn't be saved: the next start goes through it again from the stored
  // time.
  if (fired) save();
}
