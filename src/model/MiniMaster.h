#pragma once

#include "model/player/PersonalityInfo.h"
#include "model/reward/KingBonus.h"
#include "model/shop/BottaItems.h"

/// The small tables: characters, king bonuses, and what the material shop draws from.
class MiniMaster : public Object {
 public:
  std::map<QString, Ref<PersonalityInfo>> personalities;
  std::vector<Ref<KingBonus>> kingBonusList;  // by rising points
  std::vector<Ref<BottaItems>> bottaItems;
  std::vector<int> bottaShopPrices;  // of the first, second … draw of a day; then the last one
  int version = 0;
  FIELDS(personalities, kingBonusList, bottaItems, bottaShopPrices, version)

  bool readJson(const QJsonValue& json);

  Ref<PersonalityInfo> getByName(const QString& name) const;
  /// The draw of the day so many days later. Without a date it's from the device's present one.
  Ref<BottaItems> getBottaItems(const QDateTime& date = {}, int addDays = 0) const;
};
