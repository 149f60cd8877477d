/*
 * Answers what the atelier asks of a recipe: time, level, dates, unlocking, uses and materials.
 * Questions without a `UserData` argument are answered for the viewer.
 */
#include "model/itemInfo/ItemInfoRecipe.h"

#include "model/ItemInfoManager.h"
#include "model/itemInfo/NeedLevel.h"
#include "model/player/UserData.h"

bool ItemInfoRecipe::isRecipe(int id) {
  // Both ranges include their ends: 19999 is a recipe, 20000 isn't. `ID_NO_RECIPE` counts as one
  // too.
  return (id >= ID_NO_RECIPE && id <= 19999) || (id >= 35000 && id <= 49999);
}

int ItemInfoRecipe::reduceNeedMin() const {
  for (const Ref<ReduceMakeTime>& reduced : UserData::viewer()->allReduceMakeTime()) {
    // The first shorter time in the list is taken.
    if (reduced->itemInfoId == makeItemId && reduced->needMin < needMin) return reduced->needMin;
  }
  return needMin;
}

Ref<ItemInfo> ItemInfoRecipe::makeItemInfo() const {
  return ItemInfoManager::current()->getItemInfo(makeItemId);
}

int ItemInfoRecipe::needLevel() const {
  return needLevelOf(makeItemInfo()).value_or(0);
}

QDateTime ItemInfoRecipe::makeItemReleaseDate() const {
  Ref<ItemInfo> made = makeItemInfo();
  if (made && made->releaseDate.isValid()) return made->releaseDate;
  return QDateTime(QDate(1970, 2, 1), QTime(0, 0));
}

bool ItemInfoRecipe::isDuring(const QDateTime& date) const {
  bool tooEarly = startDate.isValid() && date < startDate;
  // The start belongs to the period, the end doesn't; a missing date leaves that side open.
  bool tooLate = endDate.isValid() && date >= endDate;
  return !tooEarly && !tooLate;
}

bool ItemInfoRecipe::isLimited() const {
  constexpr qint64 YearMs = 365 * 86'400'000LL;
  // Exactly 365 days is no longer limited.
  return startDate.isValid() && endDate.isValid() && startDate.msecsTo(endDate) < YearMs;
}

bool ItemInfoRecipe::isUnlocked() const {
  return isUnlocked(*UserData::viewer());
}

bool ItemInfoRecipe::isUnlocked(const UserData& userData) const {
  return (unlockLevel >= 1 && unlockLevel <= userData.atelierLevel) || userData.countItem(id) > 0;
}

bool ItemInfoRecipe::isOverAvailableTimes() const {
  return checkOverAvailableTimes(*UserData::viewer());
}

bool ItemInfoRecipe::checkOverAvailableTimes(const UserData& userData) const {
  return availableTimes > 0 && userData.makeItem.getRecipeUseCount(*this) >= availableTimes;
}

double ItemInfoRecipe::collectScore() const {
  double needed = 0, there = 0;
  for (const Ref<Item>& item : needItems) {
    needed += item->num;
    // Surplus of one thing can't make up for another: needing 4 and 6 and having 10 and 3 gives (4
    // + 3) * 100 / 10 = 70.
    there += std::min(item->num, UserData::viewer()->countItem(item->itemInfoId));
  }
  return needed > 0 ? there * 100 / needed : 100;
}
