#include "helper/reward/CertUtil.h"

#include "model/Master.h"

int CertUtil::getRestCount(const CertInfo& cert) {
  bool isCount = cert.isAchieveCondition("ConditionWork");
  if (!isCount && !cert.isAchieveCondition("ConditionMaxWorkRank")) return -1;
  auto work = Master::getWorkInfoById(cert.achieveCondition["workInfoId"].toInt());
  Ref<WorkRank> rank = work ? UserData::viewer()->getWorkRank(*work) : nullptr;
  int done = rank ? rank->count : 0;
  if (isCount) return cert.achieveCondition["needCount"].toInt() - done;
  if (!work || work->rankUpNeedCounts.empty()) return 0;
  return std::max(work->rankUpNeedCounts.back() - done, 0);
}

std::vector<Ref<Item>> CertUtil::getNeedItem(const CertInfo& cert) {
  std::vector<Ref<Item>> items;
  Value needed = cert.achieveCondition["needItems"];
  if (cert.isAchieveCondition("ConditionCollectItems") && needed.isMap()) {
    for (const auto& [id, num] : needed.toMap())
      items.push_back(Item::create(id.toInt(), num.toInt()));
  } else if (cert.isAchieveCondition("ConditionCollectItemKind") && needed.isList()) {
    for (const Value& id : needed.toList()) items.push_back(Item::create(id.toInt(), 1));
  }
  std::ranges::sort(items, {}, [](const auto& item) { return QString::number(item->itemInfoId); });
  return items;
}
