/*
 * Judges and describes certificates by their conditions, which stay as loose values from the
 * server and are read through small helpers that put up with missing or mistyped entries. A
 * certificate checks its period and its condition for being listed against the player's record,
 * and makes texts from the conditions. The manager turns the server's list into a map by id, and
 * its searches all filter that map with one shared function. Whether something is achieved isn't
 * worked out here; it is read from the player's certificate bits.
 */
#include "model/reward/CertInfo.h"

#include "model/Master.h"
#include "model/WireList.h"
#include "model/player/UserData.h"
#include "zel/time/GameClock.h"

namespace {

// Without a readable type this is empty and so matches none of the known conditions.
QString typeOf(const Value& condition) {
  Value type = condition["type"];
  return type.isText() ? type.toText() : QString();
}

// A missing number reads as 0, so a condition without `needLevel` asks for level 0.
int intIn(const Value& condition, const char* key) {
  Value number = condition[key];
  return number.isNumber() ? number.toInt() : 0;
}

std::vector<int> intsIn(const Value& condition, const char* key) {
  std::vector<int> numbers;
  Value list = condition[key];
  if (!list.isList()) return numbers;
  for (const Value& number : list.toList()) {
    if (number.isNumber()) numbers.push_back(number.toInt());
  }
  return numbers;
}

}  // namespace

bool CertInfo::isAppear(const UserData& userData, const QDateTime& date) const {
  return isDuring(date) && meetsAppearCondition(userData);
}

// The level needed is itself enough: `needLevel` 5 is met at 5. A list without numbers is met as
// well, since nothing in it is off.
bool CertInfo::meetsAppearCondition(const UserData& userData) const {
  const QString type = typeOf(appearCondition);
  auto areOn = [&](const BitSet& bits, const char* numbers) {
    const std::vector<int> needed = intsIn(appearCondition, numbers);
    return std::all_of(needed.begin(), needed.end(), [&](int bit) { return bits.get(bit); });
  };
  int needLevel = intIn(appearCondition, "needLevel");
  if (type == "ConditionFlags") return areOn(userData.flags, "flags");
  if (type == "ConditionCerts") return areOn(userData.certs, "certIds");
  if (type == "ConditionShopLevel") return needLevel <= userData.shopLevel;
  if (type == "ConditionAtelierLevel") {
    return userData.enableAtelier() && needLevel <= userData.atelierLevel;
  }
  // A missing or unknown type holds nothing back.
  return true;
}

bool CertInfo::isDuring() const {
  return isDuring(GameClock::now());
}

// Both ends must be set. From 1 March, an end on 30 April is exactly 60 days later and still
// counts; 1 May doesn't.
bool CertInfo::isLimited() const {
  return startDate.isValid() && endDate.isValid() && startDate.addDays(60) >= endDate;
}

Ref<WorkInfo> CertInfo::unlockWorkInfo() const {
  return unlockWorkInfoId == ID_NO_WORK ? nullptr : Master::getWorkInfoById(unlockWorkInfoId);
}

// A text from the server comes first; one is made up just for the condition of making items, and
// otherwise the empty text is returned.
QString CertInfo::getAchiveExplain() const {
  if (!achieveExplain.isEmpty() || !isAchieveCondition("ConditionMakeItems")) return achieveExplain;
  Value items = achieveCondition["makeItems"];
  if (!items.isMap() || items.toMap().empty()) return achieveExplain;
  // The keys are item ids as text, so an item is created merely to get its name. When several are
  // asked for, the first one is named and the counts are left out.
  const auto& [id, count] = *items.toMap().begin();
  const QString name = Item::create(id.toInt(), 1)->name();
  if (items.toMap().size() > 1) return name + "などを決められた数以上 製造する";
  return name + "を" + count.toString() + "個 製造する";
}

QString CertInfo::getApeearConditionText() const {
  const QString type = typeOf(appearCondition);
  const QString level = QString::number(intIn(appearCondition, "needLevel"));
  if (type == "ConditionShopLevel") return "ショップレベルを" + level + "以上にする";
  if (type == "ConditionAtelierLevel") return "工房レベルを" + level + "以上にする";
  if (type != "ConditionCerts") return {};
  QStringList names;
  for (int id : intsIn(appearCondition, "certIds")) {
    // Ids that the master data doesn't know are left out of the sentence.
    if (Ref<CertInfo> cert = Master::getCertInfoById(id)) names << cert->name;
  }
  return names.join("、") + "の賞状を達成する";
}

bool CertInfo::isAchieveCondition(const char* type) const {
  return typeOf(achieveCondition) == type;
}

// The fields are read by their names, so the list is first put into the table as `certInfoMap`,
// keyed by each entry's id. Anything but an object is refused before a field is touched.
bool CertInfoManager::readJson(const QJsonValue& json) {
  if (!json.isObject()) return false;
  QJsonObject table = json.toObject();
  table["certInfoMap"] = keyedBy("id", table["certInfoList"]);
  return Json::readFields(table, *this);
}

Ref<CertInfo> CertInfoManager::getById(int id) const {
  auto found = certInfoMap.find(id);
  return found == certInfoMap.end() ? nullptr : found->second;
}

namespace {

// The map is ordered, so each result comes in ascending id. Entries are dereferenced unchecked and
// must not be null.
template <class Test>
CertInfoManager::List select(const CertInfoManager& table, Test test) {
  CertInfoManager::List found;
  for (const auto& [id, cert] : table.certInfoMap) {
    if (test(*cert)) found.push_back(cert);
  }
  return found;
}

}  // namespace

CertInfoManager::List CertInfoManager::allCertInfos() const {
  return select(*this, [](const CertInfo&) { return true; });
}

// `ignoreIsAppear` lifts both the period and the condition for being listed, while
// `unAchievedOnly` still applies.
CertInfoManager::List CertInfoManager::findAppearCertInfo(const UserData& userData,
                                                          const QDateTime& date,
                                                          bool unAchievedOnly,
                                                          bool ignoreIsAppear) const {
  return select(*this, [&](const CertInfo& cert) {
    return !(unAchievedOnly && userData.certs.get(cert.id)) &&
           (ignoreIsAppear || cert.isAppear(userData, date));
  });
}

// Both uploading a photo and having it liked belong to a contest. The type is checked first, as
// other conditions have no contest number and would read as 0.
CertInfoManager::List CertInfoManager::findRoomContestCertInfo(int roomContestId) const {
  return select(*this, [&](const CertInfo& cert) {
    return (cert.isAchieveCondition("ConditionPhotoUpload") ||
            cert.isAchieveCondition("ConditionPhotoLiked")) &&
           intIn(cert.achieveCondition, "contestId") == roomContestId;
  });
}

CertInfoManager::List CertInfoManager::findWorkCountCertInfo(int workId) const {
  return select(*this, [&](const CertInfo& cert) {
    return cert.isAchieveCondition("ConditionWork") &&
           intIn(cert.achieveCondition, "workInfoId") == workId;
  });
}

CertInfoManager::List CertInfoManager::findLockedWorkCertInfo(const UserData& userData) const {
  // Taken once, so that all are judged at the same moment.
  QDateTime now = GameClock::now();
  return select(*this, [&](const CertInfo& cert) {
    if (!cert.isDuring(now)) return false;
    Ref<WorkInfo> work = cert.unlockWorkInfo();
    // Jobs that are soon to be available are left out too, as is a certificate that opens no job.
    return work && !work->isAvailable(userData, now) && !work->isSoonAvailable(userData, now);
  });
}
