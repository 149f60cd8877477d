#pragma once

#include "model/Item.h"

class MuseumScript;
class UserData;

/// What the player has given to the museum of one material.
class MuseumDonation : public Object {
 public:
  int itemInfoId = 0;
  int num = 0;
  std::vector<int> receivedBonus;  // the steps whose reward he has
  int decoPlaceNum = 0;            // how many of it may stand in his room
  FIELDS(itemInfoId, num, receivedBonus, decoPlaceNum)

  Ref<ItemInfo> itemInfo() const;
};

/// One step of the museum's thanks for a material: so many given, this reward.
class MuseumBonus : public Object {
 public:
  int id = 0;
  int num = 0;
  Ref<Item> bonus;
  int placableNum = 0;  // where the reward is room for one more in the player's room
  FIELDS(id, num, bonus, placableNum)

  /// One more of the material may stand in the player's room.
  bool isMaterialDecoBonus() const;
  /// The reward is a case to show materials in.
  bool isMaterialCaseBonus() const;
  /// What lists call the reward, as one for that material.
  QString createDisplayText(const ItemInfo& material) const;
};

/// A story that the museum tells about materials.
class MuseumScript : public Object {
 public:
  int id = 0;
  QString script;
  QString displayName;
  QDateTime startDate, endDate;
  int needNormalDonation = 0;
  std::vector<Ref<Item>> needItems;
  FIELDS(id, script, displayName, startDate, endDate, needNormalDonation, needItems)

  bool isDuring(const QDateTime& date) const { return startDate <= date && date < endDate; }
  /// He has given what it takes, and hasn't seen it yet.
  bool isViewable(const UserData& userData, const QDateTime& date) const;
  /// On the content server.
  QString scriptPath() const;
};

/// A story that the player has seen.
struct MuseumViewedScript {
  int id = 0;
  std::vector<int> itemIds;  // the materials that appeared in it
  QDateTime viewed;
  FIELDS(id, itemIds, viewed)

  std::vector<Ref<ItemInfo>> itemInfoList() const;
  Ref<MuseumScript> script() const;
};
