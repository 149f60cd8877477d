#include "scenes/select/sort/SortFunctions.h"

#include "helper/party/PartyEventUtil.h"
#include "helper/party/PartyHelper.h"
#include "helper/party/PartyTutorialStatus.h"
#include "model/Master.h"
#include "model/guest/PartyEventInfo.h"
#include "model/itemInfo/equipment/ItemInfoDeco.h"
#include "scenes/select/ItemSelectableScene.h"
#include "zel/time/GameClock.h"

namespace {

template <class T>
Ref<T> required(Ref<T> found) {
  if (!found) throw Unsortable();
  return found;
}

Ref<Item> sortedItem(const Value& element) {
  return required(elementAs<Item>(element));
}

Ref<ItemInfo> entryOf(const Item& item, SortRun& run) {
  const auto& catalogue = Master::itemInfoManager()->itemInfoMap;
  auto at = run.bookmark.value_or(catalogue.begin());
  if (at != catalogue.end() && at->first < item.itemInfoId) ++at;
  if (at == catalogue.end() || at->first != item.itemInfoId) at = catalogue.find(item.itemInfoId);
  if (at == catalogue.end()) throw Unsortable();
  run.bookmark = at;
  return required(at->second);
}

Ref<ItemInfo> sortedEntry(const Value& element, SortRun& run) {
  auto item = elementAs<Item>(element);
  return item ? entryOf(*item, run) : required(elementAs<ItemInfo>(element));
}

Ref<ItemInfoRecipe> sortedRecipe(const Value& element, SortRun& run) {
  return required(sortedEntry(element, run).as<ItemInfoRecipe>());
}

SortKey keyOf(auto number) {
  return {static_cast<double>(number)};
}

SortKey datedKey(const QDateTime& date, int id) {
  return keyOf((date.isValid() ? date.toMSecsSinceEpoch() : 0) + id);
}

std::optional<int> paramValue(const ItemInfo& info, const QString& key) {
  const std::vector<QString>& names = Master::itemInfoManager()->paramNames;
  for (const auto& [index, value] : info.paramMap) {
    if (index >= 0 && index < std::ssize(names) && names[index] == key) return value;
  }
  return std::nullopt;
}

double levelTieBreak(const ItemInfo& info, SortRun& run) {
  std::u16string params;
  for (const auto& [index, value] : info.paramMap) params += static_cast<char16_t>(index);
  auto [known, isNew] = run.levelTieBreaks.try_emplace(params);
  if (isNew) {
    constexpr double NotUsable = 1e9;
    int level = PartyEventUtil::getNeedEventLevelForUseItem(info);
    known->second = (level <= PartyHelper::currentPartyLevel() ? 0 : NotUsable) - level;
  }
  return known->second;
}

SortRule paramRule(const QString& key, double direction) {
  return [key, direction](const Value& element, SortRun& run) {
    Ref<ItemInfo> info = sortedEntry(element, run);
    double tieBreak = levelTieBreak(*info, run);
    std::optional<int> value = paramValue(*info, key);
    return value ? SortKey{direction * *value, -direction * tieBreak}
                 : SortKey{std::numeric_limits<double>::max(), tieBreak};
  };
}

/// Asking the master would go through all recipes for each item.
const ItemInfoRecipe* recipeFor(int itemId, SortRun& run) {
  if (run.recipes.empty()) {
    QDateTime now = GameClock::now();
    run.recipes.reserve(Master::findAllRecipe().size());
    SortFunctions::partyItemReccomendScore.reserve(Master::findAllRecipe().size());
    for (const Ref<ItemInfoRecipe>& recipe : Master::findAllRecipe()) {
      if (!recipe->isUnlocked() || !recipe->isDuring(now)) continue;
      const ItemInfoRecipe*& first = run.recipes[recipe->makeItemId];
      if (!first) first = recipe.get();
    }
  }
  const ItemInfoRecipe* found = run.recipes.value(itemId);
  if (!found) throw Unsortable();
  return found;
}

int scoreInEvent(const Item& item, const PartyEventInfo& event, SortRun& run) {
  Ref<ItemInfo> info = entryOf(item, run);
  const ItemInfoRecipe* recipe = recipeFor(info->id, run);
  if (recipe->id == event.tutorialItem && PartyTutorialStatus::beforeStartMakeTutorialItem()) {
    return 30'000'000;
  }
  return SortFunctions::recommendScore({.collectScore = recipe->collectScore(),
                                        .value = paramValue(*info, event.param).value_or(0),
                                        .isOwned = item.num != 0,
                                        .isDeco = bool(info.as<ItemInfoDeco>()),
                                        .isRecommended = PartyEventUtil::checkRecommend(info->id)});
}

}  // namespace

SortKey SortFunctions::rank(const Value& element, SortRun& run) {
  return keyOf(sortedEntry(element, run)->unlockShopLevel);
}

SortKey SortFunctions::num(const Value& element, SortRun&) {
  return keyOf(sortedItem(element)->num);
}

SortKey SortFunctions::needLevel(const Value& element, SortRun&) {
  return keyOf(sortedItem(element)->needLevel());
}

SortKey SortFunctions::getTime(const Value& element, SortRun&) {
  return keyOf(sortedItem(element)->getTime());
}

SortKey SortFunctions::releaseDateOrItemId(const Value& element, SortRun& run) {
  if (!run.byReleaseDate) return keyOf(sortedItem(element)->itemInfoId);
  Ref<ItemInfo> info = sortedEntry(element, run);
  return datedKey(info->releaseDate, info->id);
}

SortKey SortFunctions::id(const Value& element, SortRun& run) {
  return keyOf(sortedEntry(element, run)->id);
}

SortKey SortFunctions::rare(const Value& element, SortRun& run) {
  return keyOf(sortedEntry(element, run)->rare);
}

SortKey SortFunctions::recipeReleaseDate(const Value& element, SortRun& run) {
  Ref<ItemInfoRecipe> recipe = sortedRecipe(element, run);
  return datedKey(recipe->makeItemReleaseDate(), recipe->id);
}

SortKey SortFunctions::entryNeedLevel(const Value& element, SortRun& run) {
  return keyOf(sortedRecipe(element, run)->needLevel());
}

SortKey SortFunctions::unlockLevel(const Value& element, SortRun& run) {
  return keyOf(sortedRecipe(element, run)->unlockLevel);
}

SortKey SortFunctions::needMin(const Value& element, SortRun& run) {
  return keyOf(sortedRecipe(element, run)->needMin);
}

SortKey SortFunctions::collectScore(const Value& element, SortRun& run) {
  double score = sortedRecipe(element, run)->collectScore();
  return {std::isnan(score) ? 0 : score};
}

SortRule SortFunctions::createParamSoftFunc(const QString& key) {
  return paramRule(key, -1);
}

SortRule SortFunctions::createParamSoftFuncAscent(const QString& key) {
  return paramRule(key, 1);
}

SortRule SortFunctions::createEventItemOsusumeSortFunc(const Ref<PartyEventInfo>& event) {
  return [event](const Value& element, SortRun& run) {
    Ref<Item> item = sortedItem(element);
    auto known = partyItemReccomendScore.find(item->itemInfoId);
    if (known == partyItemReccomendScore.end()) {
      known = partyItemReccomendScore.insert(item->itemInfoId, scoreInEvent(*item, *event, run));
    }
    return keyOf(-*known);
  };
}

int SortFunctions::recommendScore(const Prospect& item) {
  constexpr int Million = 1'000'000;
  struct Grade {
    int from, ifNew, ifDeco;
  };
  // Below 80 only what he hasn't got yet counts as within reach.
  constexpr Grade Grades[] = {{100, 10, 7}, {90, 9, 5}, {80, 8, 3}, {70, 6, 0}, {60, 4, 0}};
  int collected = static_cast<int>(item.collectScore);
  int worth = item.value + (item.isRecommended ? 10 * Million : 0);
  for (const Grade& grade : Grades) {
    if (collected < grade.from) continue;
    if (!item.isOwned) return grade.ifNew * Million + worth;
    if (grade.ifDeco > 0) return (item.isDeco ? grade.ifDeco * Million : 0) + worth;
  }
  if (item.isOwned) return collected;
  return 2 * Million + collected + (item.isRecommended ? worth : 0);
}
