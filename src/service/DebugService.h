#pragma once

#include "service/AbstractService.h"

class PartyData;
class RoomSlot;

/// Cheats: what developers change on the server to try things out. Outside development mode every
/// one fails without a call, and a server answers them only when it was started for development.
class DebugService : public AbstractService {
 public:
  QString name() const override { return "debug"; }

  // The player's record shows these only when it has been loaded anew.
  Changes addTolmi(int tolmi) { return addProperty("tolmi", tolmi); }
  Changes addKmoney(int kmoney) { return addProperty("kmoney", kmoney); }
  Changes addMile(int mile) { return addProperty("mile", mile); }
  Changes addFriendPoint(int point) { return addProperty("friendPoint", point); }

  /// With `ifNotHave`, only as many as the player lacks to have that number.
  Changes addItem(int itemInfoId, int num, bool ifNotHave = false);
  Changes addSlotTicket(int ticketNum);
  Changes addLevel(int level);
  Changes setTalkPoint(int point = 3);
  Changes updateHideAdExpire(const QDateTime& date);
  Future<Equipments> randomEquipments();
  Future<Work> endWork();

  Future<Value> getCerts();
  Future<> clearCerts(const std::vector<int>& ids);
  Future<> createVisitorHistories();

  // The server's date. The game's follows it, but for `resetDate`.
  Future<> setDate(const QDateTime& debugDate, qint64 addMillis = 0);
  Future<QDateTime> addDate(int hour, int min);
  Future<> resetDate();

  Future<Ref<RoomSlot>> leaveGuest() { return changeRoomSlot("leaveGuest"); }
  Future<Ref<RoomSlot>> cleanRoom() { return changeRoomSlot("cleanRoom"); }
  Future<Ref<PartyData>> deletePartyData();
  /// -1 for those of all events.
  Future<> deletePartyEventData(int partyEventId = -1);

  /// Opens the server's page on the player in the browser. False when it didn't.
  bool navigateToAdmin() const;

 private:
  template <class Shape = void, class... Args>
  RemoteCall<ReplyOf<Shape>> cheat(const QString& method, const Args&... args);
  Changes addProperty(const QString& property, int num);
  Future<Ref<RoomSlot>> changeRoomSlot(const QString& method);
};
