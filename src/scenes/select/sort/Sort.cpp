/*
 * Defines the sorts, registers them by id and carries them out. To sort a list, it is first put in
 * order of item id, so that catalogue entries are found and keys computed while moving through
 * memory in one direction. The keys are then turned into integers whose order matches that of the
 * numbers, and sorted byte by byte, first by tie-break and then by main key. The elements
 * themselves move only at the end, once the rule has accepted every one of them.
 */
#include "scenes/select/sort/Sort.h"

#include <bit>
#include <numeric>

#include "helper/party/PartyEventUtil.h"
#include "model/Master.h"
#include "model/guest/PartyEventInfo.h"
#include "scenes/select/sort/SortRun.h"

namespace {

using Keys = SortFunctions;

// Made on first use, because the constants below register themselves while statics are still being
// initialised.
std::map<QString, Ref<Sort>>& sortsById() {
  static auto* sorts = new PerProgram<std::map<QString, Ref<Sort>>>;
  return *sorts;
}

Ref<Sort> known(const Ref<Sort>& sort) {
  sortsById().emplace(sort->id, sort);
  return sort;
}

Ref<Sort> known(const QString& id, const QString& displayText, SortRule rule, QString data = {}) {
  return known(make<Sort>(id, displayText, std::move(rule), std::move(data)));
}

// Turns a rule round by negating its main key: 3 and 5 become -3 and -5, so 5 comes first. The
// rule's tie-break is dropped, which leaves equal elements in the order of the list.
SortRule highest(SortKey (*rule)(const Sortee&, SortRun&)) {
  return [rule](const Sortee& element, SortRun& run) { return SortKey{-rule(element, run).first}; };
}

/// Bits that stand in the order of their numbers.
std::uint64_t orderedBits(double number) {
  // A reversed rule makes -0.0 out of 0; adding 0.0 turns it into +0.0, so that both get the same
  // bits.
  auto bits = std::bit_cast<std::uint64_t>(number + 0.0);  // there is one zero
  // Negative numbers grow in their bits as they fall in value, so all their bits are flipped; the
  // others get the top bit and land above them. Thus -2 gives 0x3FFF…, -1 gives 0x400F… and 1
  // gives 0xBFF0….
  return bits >> 63 ? ~bits : bits | 1ULL << 63;
}

/// Stably, by those bytes of the key in which any two differ, from the lowest. A sort that compares
/// takes three times as long for a full wardrobe.
template <class T>
void sortByBytes(std::vector<T>& all, auto keyOf) {
  // Marks each bit in which some key departs from the first one. When none does, as with an empty
  // list or a single element, there is neither a buffer nor a pass.
  std::uint64_t differing = 0;
  for (const T& each : all) differing |= keyOf(each) ^ keyOf(all.front());
  std::vector<T> sorted(differing ? all.size() : 0);
  while (differing) {
    // The eight bits start at the lowest one that differs, not at a byte boundary. Keys 256 and
    // 768 differ only in bit 9, so a single pass sorts them.
    int shift = std::countr_zero(differing);
    differing &= ~(0xFFULL << shift);
    std::array<unsigned, 256> starts{};
    for (const T& each : all) ++starts[keyOf(each) >> shift & 0xFF];
    // Turns counts into first positions: counts of 2, 0, 3 become 0, 2, 2.
    std::exclusive_scan(starts.begin(), starts.end(), starts.begin(), 0u);
    // Going through them in their present order keeps equal bytes in the order that the earlier
    // passes gave them.
    for (const T& each : all) sorted[starts[keyOf(each) >> shift & 0xFF]++] = each;
    all.swap(sorted);
  }
}

/// Looking things up in the catalogue's own order is several times as fast as jumping about in it.
std::vector<Sortee> byItemId(const ValueList& elements) {
  std::vector<Sortee> order;
  order.reserve(elements.size());
  std::vector<const Object*> objects;
  inBatches(std::span(elements), [&](std::span<const Value> batch) {
    objects.clear();
    // This loop only gathers pointers and asks for the memory; the casts wait for the next loop,
    // when the whole batch has been requested. The list keeps the objects alive meanwhile.
    for (const Value& element : batch) {
      objects.push_back(element.isObject() ? element.toObject<Object>().get() : nullptr);
      if (objects.back()) __builtin_prefetch(objects.back() + 1);  // where an item's own fields are
    }
    for (const Object* object : objects) {
      // The last field is the place in the original list. What is not an Item has id 0, and what
      // is not an ItemInfo either has no entry.
      auto* item = dynamic_cast<const Item*>(object);
      order.push_back({item, item ? nullptr : dynamic_cast<const ItemInfo*>(object),
                       item ? item->itemInfoId : 0, unsigned(order.size())});
    }
  });
  sortByBytes(order, [](const Sortee& each) { return std::uint64_t(unsigned(each.itemId)); });
  return order;
}

// Walks the catalogue alongside the elements, which must already be in order of item id. With a
// catalogue of 1, 2, 5, 9 and items 1, 5, 7, 9, the walk meets 1, looks up 5 after stepping onto
// 2, finds nothing for 7 and looks up 9 afresh. Item 7 keeps a null entry.
void findEntries(std::span<Sortee> byItemId) {
  const auto& catalogue = Master::itemInfoManager()->itemInfoMap;
  auto at = catalogue.begin();
  for (Sortee& each : byItemId) {
    // An element that is itself a catalogue entry already has it.
    if (!each.item) continue;
    if (at != catalogue.end() && at->first < each.itemId) ++at;
    if (at == catalogue.end() || at->first != each.itemId) at = catalogue.find(each.itemId);
    if (at != catalogue.end()) each.entry = at->second.get();
  }
}

/// What most rules will read, link by link.
void fetchSortees(std::span<const Sortee> batch) {
  for (const Sortee& each : batch) {
    if (each.item) __builtin_prefetch(&each.item->num);
    if (!each.entry) continue;
    __builtin_prefetch(each.entry);
    __builtin_prefetch(&each.entry->id);
    __builtin_prefetch(&each.entry->paramMap);
  }
  // A loop of its own, since begin() reads the map that the loop above has only just requested.
  for (const Sortee& each : batch) {
    if (!each.entry || each.entry->paramMap.empty()) continue;
    __builtin_prefetch(&*each.entry->paramMap.begin());
  }
}

}  // namespace

// Here and below, an ascending sort uses the key function as it is, and a descending one wraps it
// in highest().
const Ref<Sort> Sort::RANK_DESCENT = known("RANK_DESCENT", "ランクが高い", highest(Keys::rank));
const Ref<Sort> Sort::RANK_ASCENT = known("RANK_ASCENT", "ランクが低い", Keys::rank);
const Ref<Sort> Sort::RELASE_DATE_DESCENT =
    known("RELASE_DATE_DESCENT", "発売日が新しい", highest(Keys::recipeReleaseDate));
const Ref<Sort> Sort::RELASE_DATE_ASCENT =
    known("RELASE_DATE_ASCENT", "発売日が古い", Keys::recipeReleaseDate);
const Ref<Sort> Sort::INFO_LEVEL_DESCENT =
    known("INFO_LEVEL_DESCENT", "必要レベルが高い", highest(Keys::entryNeedLevel));
const Ref<Sort> Sort::INFO_LEVEL_ASCENT =
    known("INFO_LEVEL_ASCENT", "必要レベルが低い", Keys::entryNeedLevel);
const Ref<Sort> Sort::ITM_ID_DESCENT =
    known("ITM_ID_DESCENT", "発売日が新しい", highest(Keys::releaseDateOrItemId));
const Ref<Sort> Sort::ITM_ID_ASCENT =
    known("ITM_ID_ASCENT", "発売日が古い", Keys::releaseDateOrItemId);
const Ref<Sort> Sort::ID_DESCENT = known("ID_DESCENT", "発売日が新しい", highest(Keys::id));
const Ref<Sort> Sort::ID_ASCENT = known("ID_ASCENT", "発売日が古い", Keys::id);
const Ref<Sort> Sort::HAS_NUM_DESCENT =
    known("HAS_NUM_DESCENT", "所持数が多い", highest(Keys::num));
const Ref<Sort> Sort::HAS_NUM_ASCENT = known("HAS_NUM_ASCENT", "所持数が少ない", Keys::num);
const Ref<Sort> Sort::LEVEL_DESCENT =
    known("LEVEL_DESCENT", "必要レベルが高い", highest(Keys::needLevel));
const Ref<Sort> Sort::LEVEL_ASCENT = known("LEVEL_ASCENT", "必要レベルが低い", Keys::needLevel);
const Ref<Sort> Sort::GOT_NEW = known("GOT_NEW", "入手日が新しい", highest(Keys::getTime));
const Ref<Sort> Sort::GOT_OLD = known("GOT_OLD", "入手日が古い", Keys::getTime);
const Ref<Sort> Sort::RARERITY_DESCENT =
    known("RARERITY_DESCENT", "レア度が高い", highest(Keys::rare));
const Ref<Sort> Sort::RARERITY_ASCENT = known("RARERITY_ASCENT", "レア度が低い", Keys::rare);
const Ref<Sort> Sort::ATELIER_LEVEL_DESCENT =
    known("ATELIER_LEVEL_DESCENT", "工房レベルが高い", highest(Keys::unlockLevel));
const Ref<Sort> Sort::ATELIER_LEVEL_ASCENT =
    known("ATELIER_LEVEL_ASCENT", "工房レベルが低い", Keys::unlockLevel);
const Ref<Sort> Sort::NEED_MIN_DESCENT =
    known("NEED_MIN_DESCENT", "製造時間が長い", highest(Keys::needMin));
const Ref<Sort> Sort::NEED_MIN_ASCENT = known("NEED_MIN_ASCENT", "製造時間が短い", Keys::needMin);
// These two are named the wrong way round, and devices have stored them so.
const Ref<Sort> Sort::COLLECT_SCORE_ASCENT =
    known("COLLECT_SCORE_ASCENT", "材料が集まってる", highest(Keys::collectScore));
const Ref<Sort> Sort::COLLECT_SCORE_DESCENT =
    known("COLLECT_SCORE_DESCENT", "材料が集まってない", Keys::collectScore);
// For these the last argument is both the parameter that the rule reads and the sort's data.
const Ref<Sort> Sort::V2018_VALENTINE =
    known(Sort::ofParam("V2018_VALENTINE", "バレンタインらしい", "バレンタイン"));
const Ref<Sort> Sort::V2018_SIMPLE =
    known(Sort::ofParam("V2018_SIMPLE", "シンプルが高い", "シンプル"));
const Ref<Sort> Sort::V2018_JAPAN = known(Sort::ofParam("V2018_JAPAN", "和風が高い", "和風"));
const Ref<Sort> Sort::V2018_COOL = known(Sort::ofParam("V2018_COOL", "クールが高い", "クール"));
const Ref<Sort> Sort::V2018_CUTE = known(Sort::ofParam("V2018_CUTE", "キュートが高い", "キュート"));
const Ref<Sort> Sort::V2018_DELICIOUS =
    known(Sort::ofParam("V2018_DELICIOUS", "デリシャスが高い", "デリシャス"));
const Ref<Sort> Sort::V2018_ANTIQUE =
    known(Sort::ofParam("V2018_ANTIQUE", "アンティークが高い", "アンティーク"));
const Ref<Sort> Sort::V2018_NATURAL =
    known(Sort::ofParam("V2018_NATURAL", "ナチュラルが高い", "ナチュラル"));
const Ref<Sort> Sort::V2018_ANIMAL =
    known(Sort::ofParam("V2018_ANIMAL", "アニマルが高い", "アニマル"));
const Ref<Sort> Sort::V2018_BRILLIANT =
    known(Sort::ofParam("V2018_BRILLIANT", "ブリリアントが高い", "ブリリアント"));
const Ref<Sort> Sort::V2018_INTELI =
    known(Sort::ofParam("V2018_INTELI", "インテリが高い", "インテリ"));

// Does not register the sort: get() can find it only after it has gone through known().
Ref<Sort> Sort::ofParam(const QString& id, const QString& displayText, const QString& key) {
  return make<Sort>(id, displayText, Keys::createParamSoftFunc(key), key);
}

bool Sort::doSort(ValueList& elements, bool byReleaseDate) const {
  struct Place {
    std::uint64_t first, tieBreak;
    size_t index;
  };
  std::vector<Sortee> order = byItemId(elements);
  findEntries(order);
  SortRun run{.elements = order, .byReleaseDate = byReleaseDate};
  std::vector<Place> places(order.size());
  try {
    inBatches(run.elements, [&](std::span<const Sortee> batch) {
      fetchSortees(batch);
      for (const Sortee& each : batch) {
        SortKey key = rule_(each, run);
        // Stored under the original index, so places is back in the order of the list, though the
        // rule ran in order of item id. The stable sorts below rely on this to leave equal
        // elements as they were.
        places[each.index] = {orderedBits(key.first), orderedBits(key.tieBreak), each.index};
      }
    });
  } catch (const Unsortable&) {
    // No element has been moved yet, so the list is still whole.
    return false;
  }
  // The lesser key goes first, as the second sort keeps its order among equals. Pairs of main key
  // and tie-break (1,9), (1,2), (0,5) become (1,2), (0,5), (1,9) and then (0,5), (1,2), (1,9).
  sortByBytes(places, [](const Place& place) { return place.tieBreak; });
  sortByBytes(places, [](const Place& place) { return place.first; });
  ValueList sorted;
  sorted.reserve(elements.size());
  // Each index occurs once, so no element is taken after it was moved away.
  for (const Place& place : places) sorted.push_back(std::move(elements[place.index]));
  elements = std::move(sorted);
  return true;
}

Ref<Sort> Sort::get(const QString& id) {
  auto found = sortsById().find(id);
  return found == sortsById().end() ? nullptr : found->second;
}

const Sort::List& Sort::getEventItemSorts(const Ref<PartyEventInfo>& event) {
  static auto* byEvent = new PerProgram<std::map<int, List>>;
  // An event with no valid parameters keeps its empty list and is not asked again. Entries of a
  // std::map stay put when others are added, so the returned reference outlasts calls for other
  // events.
  auto [entry, isNew] = byEvent->try_emplace(event->id);
  if (isNew) {
    for (const QString& key : PartyEventUtil::getValidParameters(event)) {
      entry->second.push_back(known(ofParam("PARTY_PARAM_" + key, key + "が高い", key)));
    }
  }
  return entry->second;
}

const Sort::List& Sort::getPartyEventItemSceneSorts(const Ref<PartyEventInfo>& event) {
  static auto* byEvent = new PerProgram<std::map<int, List>>;
  // Creates an empty list for a new event id, which is filled just below; later calls for that
  // event return the same sorts.
  List& sorts = (*byEvent)[event->id];
  if (sorts.empty()) {
    const QString& key = event->param;
    sorts = {known("PARTY_ITEM_OSUSUME", "おすすめ順", Keys::createEventItemOsusumeSortFunc(event)),
             known(ofParam("PARTY_ITEM_DESCENT_" + key, key + "が高い", key)),
             known("PARTY_ITEM_ASCENT_" + key, key + "が低い", Keys::createParamSoftFuncAscent(key),
                   key)};
  }
  return sorts;
}
