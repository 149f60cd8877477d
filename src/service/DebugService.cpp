/*
 * Sends developers' commands to the server and carries the answers into the game's own state.
 * Requests go through `cheat`, which lets them out in development mode alone. What comes back is
 * then applied to the player's record, the party, the work or the date, so the game follows
 * without loading anew, save where a method only passes the answer on. Opening the admin page
 * makes no request, so it checks the mode itself.
 */
#include "service/DebugService.h"

#include <QUrl>

#include "async/Futures.h"
#include "model/DebugConfig.h"
#include "platform/device/Device.h"
#include "quorbi/Quorbi.h"
#include "service/DateService.h"
#include "service/PartyService.h"
#include "service/activity/WorkService.h"

// Both ways out give a `RemoteCall`, so callers can chain `apply` without asking about the mode
// themselves.
template <class Shape, class... Args>
RemoteCall<ReplyOf<Shape>> DebugService::cheat(const QString& method, const Args&... args) {
  if (DebugConfig::isDevelopment) return call<Shape>(method, args...);
  return {Futures::error<ReplyOf<Shape>>(Error("開発モードでのみ使えます。")), this};
}

DebugService::Changes DebugService::addProperty(const QString& property, int num) {
  return cheat<Ref<ChangeValues>>("addProperty", property, num);
}

DebugService::Changes DebugService::addItem(int itemInfoId, int num, bool ifNotHave) {
  if (ifNotHave) {
    // Wanting 5 and having 3 asks for 2. Having 5 or more succeeds at once with empty changes, and
    // the server isn't called.
    num -= player().countItem(itemInfoId);
    if (num <= 0) return Futures::success(make<ChangeValues>());
  }
  return cheat<Ref<ChangeValues>>("addItem", itemInfoId, num).apply(applyChanges);
}

DebugService::Changes DebugService::addSlotTicket(int ticketNum) {
  return cheat<Ref<ChangeValues>>("addSlotTicket", ticketNum).apply(applyChanges);
}

DebugService::Changes DebugService::addLevel(int level) {
  return cheat<Ref<ChangeValues>>("addLevel", level).apply(applyChanges);
}

DebugService::Changes DebugService::setTalkPoint(int point) {
  return cheat<Ref<ChangeValues>>("setTalkPoint", point).apply(applyChanges);
}

DebugService::Changes DebugService::updateHideAdExpire(const QDateTime& date) {
  return cheat<Ref<ChangeValues>>("updateDate", QString("hideAdExpire"), date.toMSecsSinceEpoch())
      .apply(applyChanges);
}

Future<Equipments> DebugService::randomEquipments() {
  return cheat<Equipments>("randomEquipments").apply([](const Equipments& equipments) {
    player().equipments = equipments;
  });
}

Future<Work> DebugService::endWork() {
  return cheat<Work>("endWork").apply([](const Work& work) {
    player().work = work;
    // Comes after the record has its new work, so the scheduler isn't set by the old one.
    $work().updateWorkEndScheduler();
  });
}

Future<Value> DebugService::getCerts() {
  return cheat<Value>("getCerts");
}

Future<> DebugService::clearCerts(const std::vector<int>& ids) {
  // The ids are copied, since the caller's vector may be gone when the answer comes.
  return cheat("clearCerts", ids).apply([ids] {
    for (int id : ids) player().certs.set(id, false);
  });
}

Future<> DebugService::createVisitorHistories() {
  return cheat("createVisitorHistories");
}

Future<> DebugService::setDate(const QDateTime& debugDate, qint64 addMillis) {
  // Reckoned once, so the server and the game are set to the same instant. A negative `addMillis`
  // goes back.
  const QDateTime date = debugDate.addMSecs(addMillis);
  return cheat("setDate", date.toMSecsSinceEpoch()).apply([date] { $date().setDate(date); });
}

Future<QDateTime> DebugService::addDate(int hour, int min) {
  return cheat<QDateTime>("addDate", hour, min).apply([](const QDateTime& date) {
    if (date.isValid()) $date().setDate(date);
  });
}

Future<> DebugService::resetDate() {
  return cheat("resetDate");
}

Future<Ref<RoomSlot>> DebugService::changeRoomSlot(const QString& method) {
  return cheat<Ref<RoomSlot>>(method).apply([](const Ref<RoomSlot>& slot) {
    // Party data may not be loaded when the answer comes; the slot is then dropped.
    if ($party().data()) $party().data()->slot = slot;
  });
}

Future<Ref<PartyData>> DebugService::deletePartyData() {
  return cheat<Ref<PartyData>>("deletePartyData").apply([](const Ref<PartyData>& data) {
    $party().setData(data);
  });
}

Future<> DebugService::deletePartyEventData(int partyEventId) {
  return cheat("deletePartyEventData", partyEventId).apply([partyEventId] {
    if (!$party().data()) return;
    // With 12 only the entry under key 12 goes; with -1 the test holds for each entry and the map
    // is emptied.
    std::erase_if($party().data()->events, [partyEventId](const auto& event) {
      return partyEventId == -1 || event.first == partyEventId;
    });
  });
}

bool DebugService::navigateToAdmin() const {
  // The mode is tested first, so outside development no browser opens and the result is false.
  return DebugConfig::isDevelopment &&
         Device::openAddress(Quorbi::appSpotUrl() + "tamvelo/#/userData/" +
                             QUrl::toPercentEncoding(player().id));
}
