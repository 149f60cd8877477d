/*
 * Turns an element of a list into a `SortKey` that can be compared by numbers alone. The plain
 * rules read one number from the item, its entry or its recipe; the parameter and event rules are
 * closures that also use the `SortRun`, which keeps tie breaks and recipes found once for the
 * whole sorting. A missing item or entry ends a rule with `Unsortable`. The event rule goes from
 * `scoreInEvent` through `makingsOf` to `recommendScore`, and its scores outlive the run in
 * `partyItemReccomendScore`.
 */
#include "scenes/select/sort/SortFunctions.h"

#include "helper/party/PartyEventUtil.h"
#include "helper/party/PartyHelper.h"
#include "helper/party/PartyTutorialStatus.h"
#include "model/Master.h"
#include "model/guest/PartyEventInfo.h"
#include "model/itemInfo/equipment/ItemInfoDeco.h"
#include "model/player/UserData.h"
#include "scenes/select/sort/SortRun.h"
#include "zel/time/GameClock.h"

namespace {

template <class T>
const T& required(const T* found) {
  if (!found) throw Unsortable();
  return *found;
}

// A null entry and one that isn't a recipe end alike, as the cast gives null for both.
const ItemInfoRecipe& sortedRecipe(const Sortee& element) {
  return required(dynamic_cast<const ItemInfoRecipe*>(element.entry));
}

SortKey keyOf(auto number) {
  return {static_cast<double>(number)};
}

// The id counts as milliseconds and so parts entries of one date: ids 7 and 12 get keys 5 apart.
// The sum is made in 64 bits, and a double still holds it exactly.
SortKey datedKey(const QDateTime& date, int id) {
  return keyOf((date.isValid() ? date.toMSecsSinceEpoch() : 0) + id);
}

// An empty result means that the item lacks the parameter, which isn't the same as having it with
// 0. Indexes outside the master's names are passed over.
std::optional<int> paramValue(const ItemInfo& info, const QString& key) {
  const std::vector<QString>& names = Master::itemInfoManager()->paramNames;
  for (const auto& [index, value] : info.paramMap) {
    if (index >= 0 && index < std::ssize(names) && names[index] == key) return value;
  }
  return std::nullopt;
}

// For a party level of 20, a needed level of 5 gives -5 and one of 30 gives 999,999,970, so usable
// things come first and then the higher level. The result is shared by all items with the same
// parameter indexes, which holds only while the needed level depends on nothing else of the item.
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
  return [key, direction](const Sortee& element, SortRun& run) {
    const ItemInfo& info = required(element.entry);
    double tieBreak = levelTieBreak(info, run);
    std::optional<int> value = paramValue(info, key);
    // With direction -1 a value of 30 becomes -30, so that high values lead. The tie break of an
    // item without the parameter isn't turned, and its first number is the largest there is in
    // both directions.
    return value ? SortKey{direction * *value, -direction * tieBreak}
                 : SortKey{std::numeric_limits<double>::max(), tieBreak};
  };
}

/// What `isUnlocked` and `collectScore` will read, link by link.
void fetchRecipes(std::span<const ItemInfoRecipe* const> recipes) {
  // Only hints to the processor, so no result depends on them. The second loop reads the lists
  // that the first one asked for; in a single loop it would wait for each of them.
  const auto& owned = UserData::viewer()->items;
  for (const ItemInfoRecipe* recipe : recipes) {
    __builtin_prefetch(recipe->needItems.data());
    auto found = owned.find(recipe->id);
    if (found != owned.end()) __builtin_prefetch(&found->second->num);
  }
  for (const ItemInfoRecipe* recipe : recipes) {
    for (const Ref<Item>& needed : recipe->needItems) __builtin_prefetch(&needed->num);
  }
}

/// Asking the master would go through all recipes for each item.
IdTable<SortRun::Making> makingsOf(std::span<const Sortee> elements) {
  IdTable<SortRun::Making> makings;
  // Marking the wanted ids first lets one pass over the recipes serve all elements.
  for (const Sortee& element : elements) makings[element.itemId].isAsked = true;
  QDateTime now = GameClock::now();
  std::vector<const ItemInfoRecipe*> asked;
  inBatches(std::span(Master::findAllRecipe()), [&](auto recipes) {
    for (const Ref<ItemInfoRecipe>& recipe : recipes) {
      __builtin_prefetch(recipe.get());
      __builtin_prefetch(&recipe->id);
      __builtin_prefetch(&recipe->makeItemId);
      __builtin_prefetch(&recipe->endDate);
    }
    asked.clear();
    for (const Ref<ItemInfoRecipe>& recipe : recipes) {
      if (makings[recipe->makeItemId].isAsked) asked.push_back(recipe.get());
    }
    fetchRecipes(asked);
    for (const ItemInfoRecipe* recipe : asked) {
      SortRun::Making& making = makings[recipe->makeItemId];
      // The first usable recipe in the master's order stays, and later ones for the same item are
      // skipped before the dearer tests.
      if (making.recipeId != 0 || !recipe->isUnlocked() || !recipe->isDuring(now)) continue;
      making.recipeId = recipe->id;
      making.collectScore = recipe->collectScore();
    }
  });
  return makings;
}

int scoreInEvent(const Sortee& element, const PartyEventInfo& event, SortRun& run) {
  const ItemInfo& info = required(element.entry);
  // The first element to get here pays for the whole list; the others of this run find the table
  // filled.
  if (!run.makings) run.makings = makingsOf(run.elements);
  // What he can't make now counts like a recipe for which he has collected nothing.
  const SortRun::Making& making = (*run.makings)[element.itemId];
  // Without the test for 0, a `tutorialItem` of 0 would match items that have no recipe. The score
  // beats the best from `recommendScore`, 20 million plus the value, as long as values stay below
  // 10 million.
  if (making.recipeId != 0 && making.recipeId == event.tutorialItem &&
      PartyTutorialStatus::beforeStartMakeTutorialItem()) {
    return 30'000'000;
  }
  // `element.item` can't be null here, since the event rule has already read its `itemInfoId`.
  return SortFunctions::recommendScore(
      {.collectScore = making.collectScore,
       .value = paramValue(info, event.param).value_or(0),
       .isOwned = element.item->num != 0,
       .isDeco = dynamic_cast<const ItemInfoDeco*>(&info) != nullptr,
       .isRecommended = PartyEventUtil::checkRecommend(info.id)});
}

}  // namespace

SortKey SortFunctions::rank(const Sortee& element, SortRun&) {
  return keyOf(required(element.entry).unlockShopLevel);
}

SortKey SortFunctions::num(const Sortee& element, SortRun&) {
  return keyOf(required(element.item).num);
}

SortKey SortFunctions::needLevel(const Sortee& element, SortRun&) {
  return keyOf(required(element.item).needLevel());
}

SortKey SortFunctions::getTime(const Sortee& element, SortRun&) {
  return keyOf(required(element.item).getTime());
}

// The two orders need different things: without `byReleaseDate` an item is enough, with it there
// must be an entry.
SortKey SortFunctions::releaseDateOrItemId(const Sortee& element, SortRun& run) {
  if (!run.byReleaseDate) return keyOf(required(element.item).itemInfoId);
  const ItemInfo& info = required(element.entry);
  return datedKey(info.releaseDate, info.id);
}

SortKey SortFunctions::id(const Sortee& element, SortRun&) {
  return keyOf(required(element.entry).id);
}

SortKey SortFunctions::rare(const Sortee& element, SortRun&) {
  return keyOf(required(element.entry).rare);
}

SortKey SortFunctions::recipeReleaseDate(const Sortee& element, SortRun&) {
  const ItemInfoRecipe& recipe = sortedRecipe(element);
  return datedKey(recipe.makeItemReleaseDate(), recipe.id);
}

SortKey SortFunctions::entryNeedLevel(const Sortee& element, SortRun&) {
  return keyOf(sortedRecipe(element).needLevel());
}

SortKey SortFunctions::unlockLevel(const Sortee& element, SortRun&) {
  return keyOf(sortedRecipe(element).unlockLevel);
}

SortKey SortFunctions::needMin(const Sortee& element, SortRun&) {
  return keyOf(sortedRecipe(element).needMin);
}

// NaN compares false with everything, which would break the order that sorting relies on, so it
// counts as 0.
SortKey SortFunctions::collectScore(const Sortee& element, SortRun&) {
  double score = sortedRecipe(element).collectScore();
  return {std::isnan(score) ? 0 : score};
}

SortRule SortFunctions::createParamSoftFunc(const QString& key) {
  return paramRule(key, -1);
}

SortRule SortFunctions::createParamSoftFuncAscent(const QString& key) {
  return paramRule(key, 1);
}

SortRule SortFunctions::createEventItemOsusumeSortFunc(const Ref<PartyEventInfo>& event) {
  return [event](const Sortee& element, SortRun& run) {
    // The score is kept under the item id alone, without the event, so the table has to be emptied
    // before another event's rule uses it. If `scoreInEvent` throws, the slot stays empty and the
    // next sorting tries again. The value isn't kept but read each time.
    std::optional<int>& score = partyItemReccomendScore[required(element.item).itemInfoId];
    if (!score) score = scoreInEvent(element, *event, run);
    int value = paramValue(required(element.entry), event->param).value_or(0);
    return SortKey{-double(*score), -double(value)};
  };
}

// Millions carry the grade, and the value decides within it. A new, recommended item with a
// collect score of 85.9 and a value of 120 gets 8 million + 10 million + 120 = 18,000,120; if
// owned and a deco, 13,000,120.
int SortFunctions::recommendScore(const Prospect& item) {
  constexpr int Million = 1'000'000;
  struct Grade {
    int from, ifNew, ifDeco;
  };
  // Below 80 only what he hasn't got yet counts as within reach.
  constexpr Grade Grades[] = {{100, 10, 7}, {90, 9, 5}, {80, 8, 3}, {70, 6, 0}, {60, 4, 0}};
  int collected = static_cast<int>(item.collectScore);
  int worth = item.value + (item.isRecommended ? 10 * Million : 0);
  // The grades must run from high to low, as the first one reached decides. An owned item at 65
  // passes through the last two without a result, since their `ifDeco` is 0, and ends with a plain
  // 65, recommended or not.
  for (const Grade& grade : Grades) {
    if (collected < grade.from) continue;
    if (!item.isOwned) return grade.ifNew * Million + worth;
    if (grade.ifDeco > 0) return (item.isDeco ? grade.ifDeco * Million : 0) + worth;
  }
  if (item.isOwned) return collected;
  return 2 * Million + collected + (item.isRecommended ? worth : 0);
}
