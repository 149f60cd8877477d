#pragma once

#include "model/Duration.h"
#include "model/ItemAndWeight.h"

class UserData;
class V2018GuestInfo;

/// A place to go on an outing: what it costs, when it is open, and the souvenirs there.
class TravelInfo : public Object {
 public:
  static constexpr int ID_NO_TRAVEL = 0;
  static constexpr int ID_V2018_TRAVEL = 21;  // that of the valentine event

  using Gifts = std::vector<ItemAndWeight>;

  int id = 0;
  QString name, background, script, explain;
  QString mp3;  // load it by `musicPath`
  int travelMin = 0;
  int needMile = 0, needTravelLevel = 0, addTravelExp = 0, subFatigue = 0;
  Durations durations;
  Gifts giftRate;
  QDateTime eventGiftStartDate, eventGiftEndDate;  // when other souvenirs are on sale
  Gifts eventGiftRate;
  bool cancelable = false;
  FIELDS(id, name, background, script, mp3, explain, travelMin, needMile, needTravelLevel,
         addTravelExp, subFatigue, durations, giftRate, eventGiftStartDate, eventGiftEndDate,
         eventGiftRate, cancelable)

  bool readJson(const QJsonValue& json);
  /// The order of all tables of souvenirs, for `std::sort`: likely ones first.
  static bool compareWeightDesc(const ItemAndWeight& a, const ItemAndWeight& b);

  bool isInEventGift() const;
  const Gifts& getCurrentGiftRate() const;
  /// The same, but at the valentine event's place as the player's level there has it.
  Gifts calcGiftRate() const;
  const ItemAndWeight* getGiftWeight(int itemId) const;

  bool isAvailable(const UserData& userData, const QDateTime& date) const;
  /// It opens within a day.
  bool isSoonAvailable(const UserData& userData, const QDateTime& date) const;
  bool isLimited() const { return durations.isLimited(); }
  QDateTime getStartDate() const { return durations.getStartDate(); }
  QDateTime getEndDate() const { return durations.getEndDate(); }

  /// On the content server.
  QString scriptPath() const;
};

class TravelInfoManager : public Object {
 public:
  using List = std::vector<Ref<TravelInfo>>;

  int version = 0;
  std::map<int, Ref<TravelInfo>> travelInfoMap;
  FIELDS(version, travelInfoMap)

  bool readJson(const QJsonValue& json);

  Ref<TravelInfo> getById(int id) const;
  List findAvailableTravelInfo(const UserData& userData, const QDateTime& date) const;
  List findAvailableOrSoonTravelInfo(const UserData& userData, const QDateTime& date) const;
  List findAvailableOrSoonLimitedTravelInfo(const UserData& userData, const QDateTime& date) const;
  List findTravelByItemInfoMaterial(const ItemInfo& material) const;
  /// All but the valentine event's, the newest first.
  List getAllTravelInfos() const;
};

/// The outing that the creature is on.
struct Travel {
  int travelInfoId = TravelInfo::ID_NO_TRAVEL;
  QDateTime endDate;
  int giftBagSize = 0;
  std::vector<int> giftCandidates;
  QString friend1, friend2;
  int v2018GuestId = 0;
  bool freeTravel = false;
  FIELDS(travelInfoId, endDate, giftBagSize, giftCandidates, friend1, friend2, v2018GuestId,
         freeTravel)

  Ref<TravelInfo> travelInfo() const;
  bool isEnd() const;
  /// Without those that the catalogue doesn't know.
  std::vector<Ref<ItemInfo>> giftCandidateItems() const;
  /// Whom the creature meets at the valentine event; null anywhere else.
  Ref<V2018GuestInfo> v2018GuestInfo() const;
};
