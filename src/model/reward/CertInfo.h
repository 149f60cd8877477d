#pragma once

#include "model/Item.h"

class UserData;
class WorkInfo;

/// A certificate: something to achieve, and what the player gets for it. The server decides when he
/// has; the conditions are here to list it and to show how far he is. Each is a map with a "type".
class CertInfo : public Object {
 public:
  static constexpr int ID_NO_WORK = 0;

  int id = 0;  // its bit in `UserData::certs`
  QString name, iconName, swfName;
  QString achieveExplain;
  Value appearCondition;   // to be listed
  Value achieveCondition;  // to be achieved
  std::vector<Ref<Item>> bonus;
  int kingPoint = 0;
  QDateTime startDate, endDate;
  int unlockWorkInfoId = ID_NO_WORK;
  QString script;  // played after it was awarded
  QString bonusExplain;
  FIELDS(id, name, iconName, swfName, achieveExplain, appearCondition, achieveCondition, bonus,
         kingPoint, startDate, endDate, unlockWorkInfoId, script, bonusExplain)

  bool isAppear(const UserData& userData, const QDateTime& date) const;
  bool isDuring(const QDateTime& date) const { return startDate <= date && date < endDate; }
  bool isDuring() const;
  /// Only there for 60 days or less.
  bool isLimited() const;

  Ref<WorkInfo> unlockWorkInfo() const;

  QString getAchiveExplain() const;
  /// What makes it appear, for the player to read; no text for conditions that aren't told.
  QString getApeearConditionText() const;

  bool isAchieveCondition(const char* type) const;

 private:
  bool meetsAppearCondition(const UserData& userData) const;
};

class CertInfoManager : public Object {
 public:
  using List = std::vector<Ref<CertInfo>>;

  std::map<int, Ref<CertInfo>> certInfoMap;
  int version = 0;
  FIELDS(certInfoMap, version)

  bool readJson(const QJsonValue& json);

  Ref<CertInfo> getById(int id) const;
  List allCertInfos() const;
  List findAppearCertInfo(const UserData& userData, const QDateTime& date,
                          bool unAchievedOnly = true, bool ignoreIsAppear = false) const;
  List findRoomContestCertInfo(int roomContestId) const;
  List findWorkCountCertInfo(int workId) const;
  /// Those on now that would open a job which the player doesn't have.
  List findLockedWorkCertInfo(const UserData& userData) const;
};
