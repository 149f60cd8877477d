/*
 * Keeps the event's period, master and player data as the server gives them, and answers from
 * these whether the event is on and what the party room is worth. `init` gets the period first,
 * then the master and the data side by side. Period and master serve all players and aren't asked
 * for again while they are known; each `getData` replaces the data. Changes to the room go to the
 * server first, and into the data once it has accepted them.
 */
#include "service/Valentine2018Service.h"

#include <QJsonObject>

#include "async/Futures.h"
#include "async/HttpResult.h"
#include "quorbi/model/JsonRpcError.h"
#include "zel/time/GameClock.h"

namespace {

/// That is how a server answers from which the event has been taken.
bool isEventWithdrawn(const Error& error) {
  // An internal error without an HTTP reply of status 500 in its data is an ordinary failure, and
  // makes `init` fail.
  if (error.code != JsonRpcError::INTERNAL_ERROR || !error.data.isObject()) return false;
  auto reply = error.data.toObject<Object>().as<HttpResult>();
  return reply && reply->status() == 500;
}

}  // namespace

Future<bool> Valentine2018Service::init(bool isInPeriod) {
  // With the dates gone `knowsPeriod` is false, so `getEventPeriod` asks the server again.
  if (endDate_ < GameClock::now()) startDate_ = endDate_ = {};  // there may be a new one since
  Completer<bool> started;
  auto load = [=, this] {
    // The start isn't looked at: an event that is yet to begin gets its master and data too.
    if (isInPeriod && endDate_ < GameClock::now()) return started.complete(false);
    started.wrap(Futures::parallel(loadMaster(), getData()).chain(this, [] { return true; }));
  };
  getEventPeriod().then(this, load, [=, this](const Error& error) {
    if (!isEventWithdrawn(error)) return started.completeError(error);
    // Both dates are valid, so the period counts as known, but they lie some two seconds after the
    // epoch, so `isDuring` is false. The next `init` finds them past and asks anew.
    startDate_ = QDateTime::fromMSecsSinceEpoch(2100, Qt::UTC);
    endDate_ = startDate_.addMSecs(1);
    started.complete(false);
  });
  return started.future();
}

Future<bool> Valentine2018Service::getEventPeriod() {
  if (knowsPeriod()) return Futures::success(true);
  return ask<std::tuple<QDateTime, QDateTime>>("getEventPeriod")
      .apply([this](const QDateTime& start, const QDateTime& end) {
        startDate_ = start;
        endDate_ = end;
        return isDuring();
      });
}

Future<Ref<V2018Master>> Valentine2018Service::loadMaster() {
  if (master_) return Futures::success(master_);
  return ask<Ref<V2018Master>>("getMaster").apply([this](const Ref<V2018Master>& master) {
    master_ = master;
  });
}

Future<Ref<V2018>> Valentine2018Service::getData() {
  return upToDate([this] { return ask<Ref<V2018>>("getData"); })
      .apply([this](const Ref<V2018>& data) {
        if (*data_)
          data->lastTravelResult = (*data_)->lastTravelResult;  // the server tells it once
        *data_ = data;
      });
}

Future<Ref<V2018>> Valentine2018Service::getOtherData(const QString& userId) {
  return ask<Ref<V2018>>("getOtherData", userId);
}

bool Valentine2018Service::isDuring() const {
  // The end itself is outside: from 10:00 to 12:00, 11:59 is in and 12:00 isn't.
  return knowsPeriod() && startDate_ <= GameClock::now() && GameClock::now() < endDate_;
}

Ref<V2018LevelInfo> Valentine2018Service::currentLevelInfo() const {
  return master_ && data() ? master_->getLevelInfo(data()->level) : nullptr;
}

Future<> Valentine2018Service::setEquipments(const Equipments& equipments,
                                             const std::optional<DecoLayout>& decoLayout) {
  QJsonObject furniture{{"cdId", equipments.cdId},
                        {"wallId", equipments.wallId},
                        {"floorId", equipments.floorId},
                        {"objId", equipments.objId},
                        {"tableId", equipments.tableId}};
  return call("setEquipments", furniture, decoLayout).apply([=, this] {
    // Without data there is no copy to bring in line.
    if (!data()) return;
    data()->equipments = equipments;
    if (decoLayout) data()->decoLayout = *decoLayout;
  });
}

Future<> Valentine2018Service::setDecoLayout(const DecoLayout& layout) {
  return call("setDecoLayout", layout).apply([=, this] {
    if (data()) data()->decoLayout = layout;
  });
}

Ref<V2018RoomStatus> Valentine2018Service::calcRoomStatus(const Equipments& equipments,
                                                          const DecoLayout& decoLayout) const {
  Ref<V2018Master> master = master_ ? master_ : make<V2018Master>();
  return V2018RoomStatus::calc(*master, equipments, decoLayout);
}
