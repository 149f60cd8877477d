/*
 * Works out what a job pays and costs, which jobs a player can take, and how far he has risen in
 * each. WorkInfo holds the fixed data of the tables, WorkRank the player's count, and Work the job
 * under way; the latter two keep only an id and look the job up through Master when asked.
 * Campaign effects are applied at each call and never written back, so the stored values stay
 * those of the table. Ranks start at 1 while the lists of needed counts start at 0, which matters
 * wherever one indexes the other.
 */
#include "model/activity/Work.h"

#include "model/Master.h"
#include "model/WireList.h"
#include "model/itemInfo/ItemInfoMaterial.h"
#include "model/player/UserData.h"
#include "zel/time/GameClock.h"

namespace {

/// The part that a campaign leaves of it, or makes it, rounded up.
int scaled(int value, int percent) {
  // Dividing by 100.0 keeps the fraction that ceil needs: 5 at 50 percent is 2.5 and becomes 3.
  // The product before it is an int and has to fit one.
  return static_cast<int>(std::ceil(value * percent / 100.0));
}

// Results come in order of rising id, as the map has them.
template <class Test>
std::vector<Ref<WorkInfo>> select(const WorkInfoManager& table, Test test) {
  std::vector<Ref<WorkInfo>> found;
  for (const auto& [id, work] : table.workInfoMap) {
    if (test(*work)) found.push_back(work);
  }
  return found;
}

}  // namespace

int WorkInfo::calcSalary(int rank) const {
  int pay = static_cast<int>(salary * (1 + (rank - 1) * upRate));
  // Integer division drops the last digit, so pay is a multiple of 10. A salary of 1050 with
  // upRate 0.25 gives 1312.5 at rank 2, cut to 1312 and then to 1310.
  return pay / 10 * 10;
}

int WorkInfo::getAddFatigue() const {
  Ref<Campaign> campaign = Master::getCurrentCampaign();
  // Only a positive value is scaled. A job that adds nothing, or has a negative value, keeps it
  // under any campaign.
  return campaign && addFatigue > 0 ? scaled(addFatigue, campaign->workFatigue) : addFatigue;
}

int WorkInfo::getMile() const {
  Ref<Campaign> campaign = Master::getCurrentCampaign();
  return campaign ? scaled(bonusMile, campaign->workMile) : bonusMile;
}

int WorkInfo::getCoopMile() const {
  Ref<Campaign> campaign = Master::getCurrentCampaign();
  return campaign ? scaled(coopMile, campaign->workMile) : coopMile;
}

bool WorkInfo::isAvailable(const UserData& userData, const QDateTime& date) const {
  // The player needs a rank record for the job that is marked available; having no record counts
  // as locked, whatever his level.
  Ref<WorkRank> rank = userData.getWorkRank(*this);
  return rank && rank->available && id != ID_NO_WORK && needLevel <= userData.level &&
         isDuring(date);
}

bool WorkInfo::isSoonAvailable(const UserData& userData, const QDateTime&) const {
  return id != ID_NO_WORK && needLevel <= userData.level && durations.isSoon();
}

int WorkInfo::dailyCounter() const {
  // A job without a limit reports 0 however often it was done, and the counters aren't touched for
  // it.
  return dailyLimit == NO_DAILY_LIMIT ? 0 : UserData::viewer()->dailyWorkCounters.getOrCreate(id);
}

std::vector<Ref<ItemInfoMaterial>> WorkInfo::getMaterialItems() const {
  std::vector<Ref<ItemInfoMaterial>> items;
  for (int material : materials) {
    // Ids that don't lead to a material are left out, so the result can be shorter than materials
    // and its places needn't match.
    if (auto item = Master::getItemInfoById(material).as<ItemInfoMaterial>()) items.push_back(item);
  }
  return items;
}

QString WorkInfo::infoPage() const {
  const QString pages = "tamvelo_info/detail/";
  // The name is tested before the id range, so a job that meets both gets this page.
  // infoButtonLabel tests in the same order, which keeps label and page together.
  if (isKobitoWork()) return pages + "200805kobito.html";
  return isTatsujinWork() ? pages + "151126tatsujin.html" : QString();
}

QString WorkInfo::infoButtonLabel() const {
  if (isKobitoWork()) return "こびとバイトとは？";
  return isTatsujinWork() ? "達人バイトとは？" : QString();
}

bool WorkInfoManager::readJson(const QJsonValue& json) {
  if (!json.isObject()) return false;
  QJsonObject table = json.toObject();
  // Has to come before readFields, which looks for the records under the name of the map field.
  table["workInfoMap"] = keyedBy("id", table["workInfoList"]);
  return Json::readFields(table, *this);
}

Ref<WorkInfo> WorkInfoManager::getById(int id) const {
  auto found = workInfoMap.find(id);
  return found == workInfoMap.end() ? nullptr : found->second;
}

std::vector<Ref<WorkInfo>> WorkInfoManager::findAvailableWorkInfo(const UserData& userData,
                                                                  const QDateTime& date) const {
  return select(*this, [&](const WorkInfo& work) { return work.isAvailable(userData, date); });
}

std::vector<Ref<WorkInfo>> WorkInfoManager::findAvailableOrSoonWorkInfo(
    const UserData& userData, const QDateTime& date) const {
  return select(*this, [&](const WorkInfo& work) {
    return work.isAvailable(userData, date) || work.isSoonAvailable(userData, date);
  });
}

std::vector<Ref<WorkInfo>> WorkInfoManager::findWorkByItemInfoMaterial(
    const ItemInfo& material) const {
  return select(*this, [&](const WorkInfo& work) {
    return std::find(work.materials.begin(), work.materials.end(), material.id) !=
           work.materials.end();
  });
}

Ref<WorkInfo> WorkRank::workInfo() const {
  return Master::getWorkInfoById(workInfoId);
}

std::vector<int> WorkRank::neededCounts() const {
  Ref<WorkInfo> work = workInfo();
  // Returns a copy, since there may be no job to refer to.
  return work ? work->rankUpNeedCounts : std::vector<int>();
}

// The last threshold that the count reaches decides. With needed counts 0, 5 and 20, a count of 7
// gives rank 2. An empty list, or a count below them all, gives rank 1.
int WorkRank::getRank() const {
  const std::vector<int> needed = neededCounts();
  int rank = 1;
  for (int i = 0; i < std::ssize(needed); ++i) {
    if (needed[i] <= count) rank = i + 1;
  }
  return rank;
}

int WorkRank::nextRankNeedCount() const {
  const std::vector<int> needed = neededCounts();
  int rank = getRank();
  // The rank counts from 1, so as an index it already points at the next rank's threshold. With 0,
  // 5 and 20 and a count of 7, rank 2 reads 20 and leaves 13. At rank 3 there is no further entry,
  // hence 0.
  return rank < std::ssize(needed) ? needed[rank] - count : 0;
}

Ref<WorkInfo> Work::workInfo() const {
  return Master::getWorkInfoById(workInfoId);
}

bool Work::isKobitoWork() const {
  Ref<WorkInfo> job = workInfo();
  return job && job->isKobitoWork();
}

bool Work::isEnd() const {
  // The first test keeps a job without an end date from counting as finished, since an invalid
  // date is earlier than any valid one.
  return endDate.isValid() && endDate <= GameClock::now();
}

int Work::rewardTolmi() const {
  // Multiplies in 64 bits before dividing, so large pay doesn't overflow and small percentages
  // aren't lost. Fractions are dropped: 155 at 50 percent gives 77.
  return static_cast<int>(static_cast<qint64>(rewardTolmiBase) * rewardTolmiRate / 100);
}

Ref<ItemInfo> WorkBonusWeight::itemInfo() const {
  return isNoBonus() ? nullptr : Master::getItemInfoById(itemInfoId);
}

QString WorkBonusWeight::toString() const {
  // The id for no bonus names no item, so it is caught before an item is created from it. The
  // result has the form name:weight, such as なし:30.
  return (isNoBonus() ? "なし" : Item::create(itemInfoId, 1)->name()) + ":" +
         QString::number(weight);
}
