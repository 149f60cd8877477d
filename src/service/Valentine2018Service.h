#pragma once

#include "model/v2018/V2018.h"
#include "model/v2018/V2018RoomStatus.h"
#include "service/AbstractService.h"

/// The valentine event: the player furnishes a party room, and guests come to it by what it holds.
///
/// The game runs `init` whenever the player's record has come, and doesn't wait for it. So the
/// event may be known to be on while `master` and `data` are still null; a screen that needs them
/// waits for an `init` of its own.
class Valentine2018Service : public AbstractService {
 public:
  QString name() const override { return "valentine2018"; }

  /// Fetches the period, the master and the player's data. False, and without the latter two, when
  /// the event is over; without `isInPeriod` they are fetched all the same.
  Future<bool> init(bool isInPeriod = true);

  /// Brings whether the event is on; true, without a call, once the period is known.
  Future<bool> getEventPeriod();
  Future<Ref<V2018Master>> loadMaster();  // once
  Future<Ref<V2018>> getData();
  Future<Ref<V2018>> getOtherData(const QString& userId);

  const QDateTime& startDate() const { return startDate_; }
  const QDateTime& endDate() const { return endDate_; }
  bool isDuring() const;
  const Ref<V2018Master>& master() const { return master_; }
  const Ref<V2018>& data() const { return *data_; }
  /// The row of the player's level; null until master and data have come.
  Ref<V2018LevelInfo> currentLevelInfo() const;

  // The party room.

  Future<> setEquipments(const Equipments& equipments,
                         const std::optional<DecoLayout>& decoLayout = {});
  Future<> setDecoLayout(const DecoLayout& layout);
  /// Without the master there are neither combinations nor guests.
  Ref<V2018RoomStatus> calcRoomStatus(const Equipments& equipments,
                                      const DecoLayout& decoLayout) const;

 protected:
  AnyFuture catchUpToo() override { return data() ? getData() : AnyFuture(); }

 private:
  bool knowsPeriod() const { return startDate_.isValid() && endDate_.isValid(); }

  QDateTime startDate_, endDate_;  // for all players
  Ref<V2018Master> master_;        // for all players
  PerPlayer<Ref<V2018>> data_;
};
