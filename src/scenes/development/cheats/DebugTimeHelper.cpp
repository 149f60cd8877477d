/*
 * Measures how far a server call has moved the game's clock, adds that span to a running stock,
 * pays a bonus out of the stock and then restarts the game. Both public methods merely start their
 * call; followMove waits for it and does the rest. News of the payment travels on as a string, in
 * which empty means that there is nothing to tell.
 */
#include "scenes/development/cheats/DebugTimeHelper.h"

#include "async/Futures.h"
#include "helper/system/ReinitializeHelper.h"
#include "platform/base/App.h"
#include "platform/device/Device.h"
#include "scenes/party/room/ChoicedPartyReward.h"
#include "service/DebugService.h"
#include "service/Services.h"
#include "ui/toast/Toast.h"
#include "util/DisplayErrorUtil.h"
#include "util/DisplayStringUtil.h"
#include "zel/display/LoadingIconWithDark.h"
#include "zel/time/GameClock.h"
#include "zel/util/OsUtil.h"

namespace {

constexpr qint64 BonusMillis = 24 * 60 * 60 * 1000;
qint64 stock = 0;  // skipped and not yet paid for; it outlasts the boots

/// Brings what there is to say of it.
Future<QString> payForSkippedDay(bool noKmoneyBonus) {
  // One move pays for one day at most, and what is left waits for the next: a skip of 72 hours
  // pays once and leaves 48 hours in stock.
  if (noKmoneyBonus || stock < BonusMillis) return Futures::success(QString());
  return $debug()
      .addKmoney(10)
      .chain(app(),
             [] {
               // Taken off only once the payment has succeeded, so that a failed one is tried
               // again at the next move. The failure becomes a message below, and the restart
               // still goes ahead.
               stock -= BonusMillis;
               return QString("10Kマネー追加！");
             })
      .recover(app(), [] { return QString("Kマネーの追加に失敗しました"); });
}

void rebootAt(const QDateTime& now, const QString& bonusNews) {
  LoadingIconWithDark::hide();
  ReinitializeHelper::restart();
  ChoicedPartyReward::instance().dispose();
  if (!bonusNews.isEmpty()) Toast::show(bonusNews, 3);
  QString time = DisplayStringUtil::date_MDHMM(now);
  Toast::show(time, 15);
  if (OsUtil::isEmulator()) Device::setClipboard(time);
}

/// The call is under way, and hasn't moved the game's clock yet.
Future<QDateTime> followMove(const AnyFuture& call, bool noKmoneyBonus) {
  LoadingIconWithDark::show(90);
  QDateTime before = GameClock::now();
  return call.chain(app(), [] { return Futures::delayed(0.1); })
      .chain(app(),
             [=] {
               QDateTime now = GameClock::now();
               // Counts what the clock really did, not what was asked for, and a move backwards
               // lowers it. A skip of 30 hours pays for 24 and leaves 6; going back 10 hours then
               // makes it minus 4.
               stock += before.msecsTo(now);
               return payForSkippedDay(noKmoneyBonus).chain(app(), [now](const QString& news) {
                 rebootAt(now, news);
                 return now;
               });
             })
      .onError(app(), [](const Error& error) {
        // A failed call never gets to rebootAt, which otherwise takes the busy screen away.
        LoadingIconWithDark::hide();
        DisplayErrorUtil::show(error);
      });
}

}  // namespace

Future<QDateTime> DebugTimeHelper::addDate(int addHour, int addMin, bool noKmoneyBonus) {
  return followMove($debug().addDate(addHour, addMin), noKmoneyBonus);
}

Future<QDateTime> DebugTimeHelper::setDate(const QDateTime& date, int addMillis,
                                           bool noKmoneyBonus) {
  return followMove($debug().setDate(date, addMillis), noKmoneyBonus);
}
